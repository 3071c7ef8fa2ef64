import type { Feature } from '../host/feature';
import type { Nothing } from '../kit/openers/screens';

declare module '../kit/openers/screens' {
  interface Screens {
    dresserModal: Nothing;
    dresserModalClick: Nothing;
  }
}

/** The figure that others see, and what it wears. */
export const avatar: Feature = {
  world: {
    answers: ['dresser', 'equipReadyPlayer', 'equipUser', 'selectAvatar'],
    load: () => import('./world'),
  },
};
