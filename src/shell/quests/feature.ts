import type { Feature } from '../host/feature';

declare module '../kit/openers/screens' {
  interface Screens {
    'checklist-screen-reload': { param: { group: string; id: string } };
  }
}

/** Quests: given, tested and ticked off. */
export const quests: Feature = {
  notBuilt: ['writ', 'itemWrit'],
};
