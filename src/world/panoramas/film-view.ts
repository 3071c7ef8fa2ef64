import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { PanoramaPhoto } from './panorama-photo';
import type { Panoramas } from './panoramas';

/** Whoever looks after the room sees a film as it was made, flat and whole: Alt and a click show it and put it away. */
export function viewFilm({ pointer, room, visit }: Client, panoramas: Panoramas): End {
  let film: HTMLVideoElement | undefined;
  const putAway = () => {
    film?.remove();
    film?.classList.remove('filmView');
    film = undefined;
  };
  const show = (element: HTMLVideoElement | undefined) => {
    if (!element) return;
    film = element;
    element.classList.add('filmView');
    document.body.append(element);
  };
  const unregister = pointer.add<PanoramaPhoto>('handles', {
    find: ({ altKey }) => {
      const { current } = panoramas;
      return altKey && room.mayEdit && current?.record.video ? current : undefined;
    },
    click({ surface }) {
      const before = film;
      putAway();
      // Out of the page a film stops: it still is what surrounds the user.
      if (before) void before.play().catch(() => undefined);
      else show(surface.media);
    },
  });
  const left = visit.on('space', putAway);
  return () => {
    putAway();
    unregister();
    visit.off(left);
  };
}
