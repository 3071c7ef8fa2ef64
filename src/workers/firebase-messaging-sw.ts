import { initializeApp, type FirebaseOptions } from 'firebase/app';
import { getMessaging } from 'firebase/messaging/sw';
import type { RoomRecord } from '../model/room';
import { cacheVideos, fileFor, isFile, renew } from './videos/video-cache';

/** The parts of a service worker's surroundings that this one uses; the pages' own types don't know them. */
interface WorkerScope {
  registration: ServiceWorkerRegistration;
  clients: {
    matchAll(options: { type: 'window'; includeUncontrolled: true }): Promise<PageClient[]>;
    openWindow(address: string): Promise<unknown>;
  };
  skipWaiting(): Promise<void>;
  addEventListener(kind: 'install', listener: (event: WorkerEvent) => void): void;
  addEventListener(kind: 'fetch', listener: (event: FetchEvent) => void): void;
  addEventListener(
    kind: 'message',
    listener: (event: WorkerEvent & { data: LocalMessage | CacheRequest }) => void,
  ): void;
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
interface FetchEvent extends WorkerEvent {
  request: Request;
  respondWith(answer: Promise<Response>): void;
}
/** A page that opens a room with panoramas asks to keep their videos. */
interface CacheRequest {
  type: 'cacheVideos';
  room: Pick<RoomRecord, 'backgroundPhoto'>;
}
interface LocalMessage {
  title: string;
  body: string;
  tag: string;
}

const scope = self as unknown as WorkerScope;
const pages = () => scope.clients.matchAll({ type: 'window', includeUncontrolled: true });

/** The hosted platform's; none where the platform runs on one machine. */
const settings = JSON.parse(
  new URL(self.location.href).searchParams.get('config') ?? 'null',
) as FirebaseOptions | null;

// A page has room for one such worker, so this one also keeps videos.
scope.addEventListener('install', (event) => event.waitUntil(scope.skipWaiting()));
scope.addEventListener('fetch', (event) => {
  const { request } = event;
  if (!isFile(request)) return;
  event.respondWith(fileFor(request));
  event.waitUntil(renew(request).catch(() => undefined));
});
scope.addEventListener('message', (event) => {
  const { data } = event;
  if ('type' in data) event.waitUntil(cacheVideos(data.room).catch(() => undefined));
  else if (!settings) event.waitUntil(show(data));
});

/**
 * Shows the push messages that arrive while nobody looks at the site. Hosted, the SDK does all of it; a platform
 * on one machine has no push service, so its open pages hand over what they receive unseen.
 */
if (settings) getMessaging(initializeApp(settings));
else {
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
