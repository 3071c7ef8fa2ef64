/*
 * Describes the profile's dialog to the host: its screen, its button and how its component is
 * loaded. load() connects the page before it imports the component, which works with the user's
 * record.
 */
import type { Feature } from '../host/feature';
import type { Nothing } from '../kit/openers/screens';

declare module '../kit/openers/screens' {
  interface Screens {
    profileModal: Nothing;
    redrawProfile: Nothing;
  }
}

/** The user’s own profile. */
export const profile: Feature = {
  dialogs: [
    {
      modals: ['profileModal'],
      buttons: ['redrawProfile'],
      load: async () => {
        // Pages outside of worlds open it too.
        await (await import('../services/backend')).connectPage();
        return (await import('./profile-modal.component')).ProfileModalComponent;
      },
    },
  ],
};
