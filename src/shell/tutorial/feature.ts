import type { Feature } from '../host/feature';

const isNew = (): boolean => {
  try {
    return localStorage.getItem('tutorial') === null;
  } catch {
    // Whoever keeps nothing would see it in every room.
    return false;
  }
};

/** The first steps of whoever is here for the first time on this device. */
export const tutorial: Feature = {
  overWorld: {
    load: async () => (await import('./tutorial.component')).TutorialComponent,
    when: ({ state, view }) => !view.alone() && (state.tutorial || isNew()),
  },
};
