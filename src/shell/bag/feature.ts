import type { ItemDocument } from '../../model/item';
import type { Feature } from '../host/feature';
import type { Takes, TakesThing } from '../services/takes';

interface Gift {
  param?: { give: ItemDocument };
}

interface Chest {
  /** Brings its `itens` along. */
  object: ItemDocument & { itens?: ItemDocument[] };
}

interface Painted {
  selectedItem: ItemDocument | null;
}

declare module '../kit/openers/screens' {
  interface Screens {
    /** Without an `object` it is the user’s own bag. A thing to `give` is offered to who is there at once. */
    containerModal: TakesThing & Gift;
    containerModalClick: Partial<TakesThing> & Gift;
    /** A list of a task board, by the object’s `objectId`. */
    containerModalTrello: TakesThing;
    containerModalTrelloClick: Partial<TakesThing>;
    memorycontainerModal: Chest;
    memorycontainerModalClick: Partial<Chest>;
    /** Asks what to give somebody out of the bag, and hands it over. */
    handOverClick: Takes<'friendOnEvent'>;
    /** Shows everybody what the user wears by now. */
    dressUp: Takes<never>;
    paintModal: Painted;
    paintModalClick: Partial<Painted>;
  }
}

/** The bag, and the containers that stand in rooms. */
export const bag: Feature = {
  dialogs: [
    {
      modals: ['containerModal'],
      reload: 'containerModalClick',
      load: async () => (await import('./bag-modal.component')).BagModalComponent,
    },
    {
      modals: ['memorycontainerModal'],
      reload: 'memorycontainerModalClick',
      load: async () => (await import('./chest-modal.component')).ChestModalComponent,
    },
    {
      buttons: ['handOverClick'],
      load: async () => (await import('./hand-over.component')).HandOverComponent,
    },
    {
      buttons: ['dressUp'],
      load: async () => (await import('./dress-up.component')).DressUpComponent,
    },
    {
      modals: ['paintModal'],
      reload: 'paintModalClick',
      load: async () => (await import('./paint-modal.component')).PaintModalComponent,
    },
    {
      modals: ['containerModalTrello'],
      reload: 'containerModalTrelloClick',
      load: async () => (await import('./board-modal.component')).BoardModalComponent,
    },
  ],
  world: {
    answers: ['container', 'addToContainer', 'shareItemToUsers'],
    notices: { user: ['gift'] },
    load: () => import('./world'),
  },
  tool: {
    icon: 'bag',
    text: 'BAR_BAG',
    opens: 'containerModal',
    hiddenBy: 'noBag',
    anywhere: true,
    use: ({ open }) => void open.open('containerModal', { object: null }),
  },
};
