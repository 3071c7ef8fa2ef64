/*
 * Registers the dialog and the world message of the duck game, both behind dynamic imports, so
 * that loading this module pulls in neither.
 */
import type { Feature } from '../host/feature';
import type { Nothing } from '../kit/openers/screens';

/**
 * The key has to match the name in `modals` below.
 */
declare module '../kit/openers/screens' {
  interface Screens {
    mouseFollowModal: Nothing;
  }
}

/** Small games that are played beside the world. */
export const games: Feature = {
  dialogs: [
    {
      modals: ['mouseFollowModal'],
      load: async () => (await import('./mouse-follow.component')).MouseFollowModal,
    },
  ],
  world: { answers: ['mouseFollow'], load: () => import('./world') },
};
