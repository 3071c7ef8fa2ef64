import { getMessaging, getToken, isSupported, onMessage as onHostedMessage } from 'firebase/messaging';
import { connectBackend, type Backend } from './connect';
import { registerSiteWorker } from './site-worker';
import { reportTo } from './stores/report';
import { followEntries, setValue } from './values';

/** A push message that reached an open page. */
export interface PushMessage {
  title: string;
  body: string;
  /** Who says so; none where the platform does. */
  sender?: string;
}

const localToken = (uid: string) => `${uid}:local`;

/** The token under which this browser's messages arrive. Ask for the permission to show notifications first. */
export async function requestToken(): Promise<string> {
  const backend = await connectBackend();
  const serviceWorkerRegistration = await registerSiteWorker(backend);
  if (!backend.config.local) {
    const { vapidKey } = backend.config.main;
    return getToken(getMessaging(backend.app), { serviceWorkerRegistration, ...(vapidKey && { vapidKey }) });
  }
  await backend.auth.authStateReady();
  const uid = backend.auth.currentUser?.uid;
  if (!uid) throw new Error('Only people who have signed in receive messages.');
  return localToken(uid);
}

let end = () => {};

/**
 * Calls back for every message that arrives while the page is looked at. Each world that is entered asks for that: the
 * latest who has asked hears it alone, or the page would say everything as often as one has come in somewhere.
 */
export async function onMessage(callback: (message: PushMessage) => void): Promise<void> {
  const backend = await connectBackend();
  const begun = await (backend.config.local ? listenLocally : listenHosted)(backend, callback);
  end();
  end = begun;
}

type Listen = (backend: Backend, callback: (message: PushMessage) => void) => Promise<() => void>;

const listenHosted: Listen = async ({ app }, callback) => {
  if (!(await isSupported())) return () => {};
  return onHostedMessage(getMessaging(app), ({ notification, data }) => {
    callback({
      title: notification?.title ?? data?.title ?? '',
      body: notification?.body ?? data?.body ?? '',
    });
  });
};

const listenLocally: Listen = async (backend, callback) => {
  await backend.auth.authStateReady();
  const uid = backend.auth.currentUser?.uid;
  if (!uid) return () => {};
  const place = { path: `push/${localToken(uid).replace(':', '/')}` };
  const hear = ({ title, body, sender }: PushMessage, key: string) => {
    setValue(backend, { path: `${place.path}/${key}` }, null).catch((error: unknown) =>
      console.warn('A message may come once more.', error),
    );
    if (document.visibilityState === 'visible') callback({ title, body, sender });
    else void showByWorker({ title: sender ? `${sender}: ${title}` : title, body, tag: key });
  };
  return followEntries(backend, place, hear, reportTo(backend, 'Messages don’t arrive any more.'));
};

/** Nobody looks at this page: the worker knows whether somebody looks at another one. */
async function showByWorker(message: PushMessage & { tag: string }): Promise<void> {
  const registration = await navigator.serviceWorker?.getRegistration();
  registration?.active?.postMessage(message);
}
