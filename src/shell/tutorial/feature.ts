import { deviceStorage } from '../../backend/storage';
import type { Feature } from '../host/feature';

const isNew = (): boolean => {
  try {
    return deviceStorage.getItem('tutorial') === null;
  } catch {
    // Whoever keeps nothing would see it in every room.
    return false;
  }
};

/** The first steps of whoever is here for the first time on this device, once the questions at the door are answered. */
export const tutorial: Feature = {
  overWorld: {
    load: async () => (await import('./tutorial.component')).TutorialComponent,
    when: ({ state, talk, view }) =>
      !view.alone() && !view.fullScreen.asks() && (state.tutorial || (talk.decided() && isNew())),
  },
};
