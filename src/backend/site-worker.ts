import type { Backend } from './connect';

/**
 * Starts the site's one service worker, which shows push messages and keeps videos. It needs the settings before its
 * first event, so they travel in its address.
 */
export function registerSiteWorker({ config }: Pick<Backend, 'config'>): Promise<ServiceWorkerRegistration> {
  const settings = encodeURIComponent(JSON.stringify(config.local ? null : config.main));
  return navigator.serviceWorker.register(`/firebase-messaging-sw.js?config=${settings}`, { type: 'module' });
}
