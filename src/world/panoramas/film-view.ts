import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { PanoramaPhoto } from './panorama-photo';
import type { Panoramas } from './panoramas';

/** Whoever looks after the room sees a film as it was made, flat and whole: Alt and a click show it and put it away. */
export function viewFilm({ pointer, room, visit }: Client, panoramas: Panoramas): End {
  let film: HTMLVideoElement | undefined;
  const putAway = () => {
    film?.remove();
    film = undefined;
  };
  const unregister = pointer.add<PanoramaPhoto>('handles', {
    find: ({ altKey }) => {
      const { current } = panoramas;
      return altKey && room.mayEdit && current?.record.video ? current : undefined;
    },
    click({ surface: { media } }) {
      if (!media) return;
      // Taken out of the page a film stops, and it still is what surrounds the user: it is only hidden.
      media.hidden = media === film && !media.hidden;
      if (media === film) return;
      putAway();
      film = media;
      media.className = 'filmView';
      document.body.append(media);
    },
  });
  const left = visit.on('space', putAway);
  return () => {
    putAway();
    unregister();
    visit.off(left);
  };
}
