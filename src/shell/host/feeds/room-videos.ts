/*
 * When a panorama of the visited room has a video, registers the service worker, waits until it is
 * ready and sends it the panoramas to cache. Browsers without service workers are passed over;
 * failures only warn.
 */
import { registerSiteWorker } from '../../../backend/site-worker';
import { connectedBackend } from '../../services/backend';
import { duringVisits } from '../core/visit';

/** Has the videos of the room's panoramas kept in the browser. */
duringVisits(({ room: { backgroundPhoto } }) => {
  if (!backgroundPhoto?.some(({ video }) => video) || !('serviceWorker' in navigator)) return;
  registerSiteWorker(connectedBackend())
    .then(() => navigator.serviceWorker.ready)
    .then(({ active }) => active?.postMessage({ type: 'cacheVideos', room: { backgroundPhoto } }))
    .catch((error: unknown) => console.warn('The videos of this room are not kept.', error));
});
