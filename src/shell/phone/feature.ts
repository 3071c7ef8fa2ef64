import type { Feature } from '../host/feature';
import type { Takes } from '../services/takes';

declare module '../kit/openers/screens' {
  interface Screens {
    cellChatReload: Takes<'talkTo'>;
  }
}

/** The phone: contacts, chats and notices. */
export const phone: Feature = {
  world: { notices: { user: ['newCellMessage'] }, load: () => import('./world') },
};
