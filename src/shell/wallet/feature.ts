/*
 * Declares the wallet's dialogs and toolbar entries to the shell, and the parameters with which
 * its screens are opened. A dialog's component is imported inside `load`, so its code is fetched
 * when that runs and not along with this list. Where a `reload` is named, the component registers
 * an opener of the same name and receives its parameter there, so the two names have to stay
 * equal.
 */
import type { Feature } from '../host/feature';
import type { MapPoint } from '../../model/map-point';
import type { Nothing } from '../kit/openers/screens';
import type { Filling } from '../services/filling';

interface Purse {
  /**
   * Everything is optional: the wallet's history opens the dialog with no parameter at all.
   */
  param?: Partial<Filling> & { missing?: number };
}

interface Plot {
  param: { kind: 'purchase'; terrain: MapPoint };
}

declare module '../kit/openers/screens' {
  interface Screens {
    /** Fills the user's own wallet, or that of `param`. */
    cardModal: Purse;
    cardModalClick: Purse;
    transactionHistoryModal: Nothing;
    /** The user's own places, and plots for sale. */
    placesModal: Nothing;
    payTerrainModal: Plot;
    /**
     * Here `param` may be absent, unlike when the dialog is opened, which is why the component
     * checks for a plot before using it.
     */
    payTerrainModalClick: Partial<Plot>;
  }
}

/** The platform’s currency, and what is bought with it. */
export const wallet: Feature = {
  dialogs: [
    {
      modals: ['cardModal'],
      reload: 'cardModalClick',
      load: async () => (await import('./card-modal.component')).CardModalComponent,
    },
    {
      modals: ['transactionHistoryModal'],
      load: async () =>
        (await import('./transaction-history-modal.component')).TransactionHistoryModalComponent,
    },
    {
      modals: ['placesModal'],
      load: async () => (await import('./places-modal.component')).PlacesModalComponent,
    },
    {
      modals: ['payTerrainModal'],
      reload: 'payTerrainModalClick',
      load: async () => (await import('./pay-terrain-modal.component')).PayTerrainModalComponent,
    },
  ],
  tool: [
    {
      icon: 'wallet',
      text: 'WALLET',
      opens: 'transactionHistoryModal',
      isFar: true,
      anywhere: true,
      // `void` drops the promise, so the tool doesn't wait for the dialog.
      use: ({ open }) => void open.open('transactionHistoryModal'),
    },
    {
      icon: 'home',
      text: 'BAR_PLACES',
      opens: 'placesModal',
      isFar: true,
      use: ({ open }) => void open.open('placesModal'),
    },
  ],
};
