import type { Feature } from '../host/feature';
import type { Nothing } from '../kit/openers/screens';

declare module '../kit/openers/screens' {
  interface Screens {
    /** All quests of the user, with their checklists. */
    questLog: Nothing;
  }
}

/** Quests: given, tested and ticked off. */
export const quests: Feature = {
  dialogs: [
    { modals: ['questLog'], load: async () => (await import('./quest-log.component')).QuestLogComponent },
  ],
  world: { answers: ['writ', 'itemWrit'], load: () => import('./world') },
  overWorld: {
    load: async () => (await import('./quest-tracker.component')).QuestTrackerComponent,
  },
};
