/*
 * Describes the trade feature to the host: the modal names with what each takes, and dynamic
 * imports that put off loading the two dialogs and the world part until their load functions are
 * called.
 */
import type { Feature } from '../host/feature';
import type { Takes } from '../services/takes';
import type { Nothing } from '../kit/openers/screens';

/**
 * Merged into Screens for type checking only; nothing of it exists at run time.
 */
declare module '../kit/openers/screens' {
  interface Screens {
    tradeModal: Takes<'friendOnEvent'>;
    tradeModalClick: Partial<Takes<'friendOnEvent'>>;
    vendorModal: Nothing;
    /** Loads the vendor and shows `vendorModal` by itself. */
    vendorModalClick: Takes<'npc'>;
  }
}

/** Trading with each other, and with vendors. */
export const trade: Feature = {
  dialogs: [
    {
      modals: ['tradeModal'],
      reload: 'tradeModalClick',
      load: async () => (await import('./trade-modal.component')).TradeModalComponent,
    },
    {
      modals: ['vendorModal'],
      buttons: ['vendorModalClick'],
      load: async () => (await import('./vendor-modal.component')).VendorModalComponent,
    },
  ],
  world: { notices: { user: ['trade'] }, load: () => import('./world') },
};
