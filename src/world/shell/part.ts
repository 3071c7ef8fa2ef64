import type { WorldPart } from '../client/part';
import { takeForwards } from './forwards';
import { takeRequestsAboutOthers } from './others';

/** Requests of the shell that no other part carries out. */
export const shellPart: WorldPart = {
  name: 'shell',
  install(client) {
    takeRequestsAboutOthers(client);
    takeForwards(client);
  },
};
