import { initializeApp, type FirebaseOptions } from 'firebase/app';
import { getMessaging } from 'firebase/messaging/sw';

/** The parts of a service worker's surroundings that this one uses; the pages' own types don't know them. */
interface WorkerScope {
  registration: ServiceWorkerRegistration;
  clients: {
    matchAll(options: { type: 'window'; includeUncontrolled: true }): Promise<PageClient[]>;
    openWindow(address: string): Promise<unknown>;
  };
  addEventListener(kind: 'message', listener: (event: WorkerEvent & { data: LocalMessage }) => void): void;
  addEventListener(
    kind: 'notificationclick',
    listener: (event: WorkerEvent & { notification: Notification }) => void,
  ): void;
}
interface PageClient {
  visibilityState: DocumentVisibilityState;
  focus(): Promise<unknown>;
}
interface WorkerEvent {
  waitUntil(work: Promise<unknown>): void;
}
interface LocalMessage {
  title: string;
  body: string;
  tag: string;
}

const scope = self as unknown as WorkerScope;
const pages = () => scope.clients.matchAll({ type: 'window', includeUncontrolled: true });

/**
 * Shows the push messages that arrive while nobody looks at the site. Hosted, the SDK does all of it; a platform
 * on one machine has no push service, so its open pages hand over what they receive unseen.
 */
const settings = JSON.parse(
  new URL(self.location.href).searchParams.get('config') ?? 'null',
) as FirebaseOptions | null;
if (settings) getMessaging(initializeApp(settings));
else {
  scope.addEventListener('message', (event) => event.waitUntil(show(event.data)));
  scope.addEventListener('notificationclick', (event) => {
    event.notification.close();
    event.waitUntil(pages().then(([page]) => (page ? page.focus() : scope.clients.openWindow('/'))));
  });
}

async function show({ title, body, tag }: LocalMessage): Promise<void> {
  const seen = (await pages()).some(({ visibilityState }) => visibilityState === 'visible');
  if (!seen && Notification.permission === 'granted')
    await scope.registration.showNotification(title, { body, tag });
}
