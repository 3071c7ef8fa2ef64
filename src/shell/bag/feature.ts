import type { Feature } from '../host/feature';
import type { Takes } from '../services/takes';

declare module '../kit/openers/screens' {
  interface Screens {
    /** Without an `object` it is the user’s own bag. */
    containerModal: Takes<'object'>;
    containerModalClick: Partial<Takes<'object'>>;
    /** A list of a task board, by the object’s `objectId`. */
    containerModalTrello: Takes<'object'>;
    containerModalTrelloClick: Partial<Takes<'object'>>;
    /** The object brings its `itens` along. */
    memorycontainerModal: Takes<'object'>;
    memorycontainerModalClick: Partial<Takes<'object'>>;
    paintModal: Takes<'selectedItem'>;
    paintModalClick: Partial<Takes<'selectedItem'>>;
  }
}

/** The bag, and the containers that stand in rooms. */
export const bag: Feature = {
  world: { answers: ['container'], load: () => import('./world') },
  notBuilt: ['addToContainer', 'shareItemToUsers'],
};
