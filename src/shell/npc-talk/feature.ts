import type { Feature } from '../host/feature';
import type { Takes } from '../services/takes';
import type { Nothing } from '../kit/openers/screens';

declare module '../kit/openers/screens' {
  interface Screens {
    npcModal: Nothing;
    /** Refuses when the character’s `distance` is too great, else shows `npcModal` by itself. */
    npcReload: Takes<'npc'>;
  }
}

/** Talking to the characters of a room. */
export const npcTalk: Feature = {
  dialogs: [
    {
      modals: ['npcModal'],
      buttons: ['npcReload'],
      load: async () => (await import('./npc-modal.component')).NpcModalComponent,
    },
  ],
  world: { answers: ['npcTalk', 'vendorTalk', 'npcChoice'], load: () => import('./world') },
};
