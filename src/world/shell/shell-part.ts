import { safeUrl } from '../../model/safe-url';
import type { WorldPart } from '../client/part';
import { takeForwards } from './forwards';
import { takeRequestsAboutOthers } from './others';
import { takeThings } from './things';

/** Requests of the shell that no other part carries out. */
export const shellPart: WorldPart = {
  name: 'shell',
  install(client) {
    takeRequestsAboutOthers(client);
    takeForwards(client);
    takeThings(client);
    client.inbox.take('objectEdit', ({ editing }, { object }) => (editing.object = object));
    // What a quest has to say in the world.
    client.inbox.take('openPanel', ({ notices }, { param: { text, image, video } }) => {
      void notices.tell({ title: '', text, image: safeUrl(image), video: safeUrl(video) });
    });
  },
};
