import { onChildAdded, ref, remove } from 'firebase/database';
import { getMessaging, getToken, isSupported, onMessage as onHostedMessage } from 'firebase/messaging';
import { connectBackend, type Backend } from './connect';
import { registerSiteWorker } from './site-worker';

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

/** Calls back for every message that arrives while the page is looked at. */
export async function onMessage(callback: (message: PushMessage) => void): Promise<void> {
  const backend = await connectBackend();
  if (backend.config.local) return listenLocally(backend, callback);
  if (!(await isSupported())) return;
  onHostedMessage(getMessaging(backend.app), ({ notification, data }) => {
    callback({
      title: notification?.title ?? data?.title ?? '',
      body: notification?.body ?? data?.body ?? '',
    });
  });
}

async function listenLocally(
  { auth, realtime }: Backend,
  callback: (message: PushMessage) => void,
): Promise<void> {
  await auth.authStateReady();
  const uid = auth.currentUser?.uid;
  if (!uid) return;
  onChildAdded(ref(realtime, `push/${localToken(uid).replace(':', '/')}`), (entry) => {
    const { title, body, sender } = entry.val() as PushMessage;
    void remove(entry.ref);
    if (document.visibilityState === 'visible') callback({ title, body, sender });
    else void showByWorker({ title: sender ? `${sender}: ${title}` : title, body, tag: entry.key });
  });
}

/** Nobody looks at this page: the worker knows whether somebody looks at another one. */
async function showByWorker(message: PushMessage & { tag: string | null }): Promise<void> {
  const registration = await navigator.serviceWorker?.getRegistration();
  registration?.active?.postMessage(message);
}
