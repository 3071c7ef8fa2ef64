import { getDocs, onSnapshot, runTransaction, setDoc, type QuerySnapshot } from 'firebase/firestore';
import { ItemBean, itemOf, type ItemDocument } from '../../model/item';
import type { CollectionPath } from '../catalogue';
import type { Backend } from '../connect';
import { collectionRef, documentRef } from '../references';
import { changedFields, withChanges } from './changes';

type Place = CollectionPath<ItemDocument>;
type ItemId = Pick<ItemDocument, 'objectId'>;

export interface ItemChange {
  type: 'added' | 'modified' | 'removed';
  item: ItemDocument;
}

/**
 * Everything that reads and writes items: in rooms, bags, containers and stocks. A save writes what changed since the
 * item was last seen here, over whatever others have changed meanwhile, and never brings back a removed item.
 */
export class ItemStore {
  private readonly seen = new Map<string, ItemDocument>();
  /** Items that others removed from a place this page watches. */
  private readonly gone = new Set<string>();

  constructor(private readonly backend: Backend) {}

  async list(place: Place): Promise<ItemDocument[]> {
    const found = await getDocs(collectionRef(this.backend, place));
    return found.docs.map((document) => this.remember(place, document.id, document.data()));
  }

  /** Reports what is there, and every change. Gives the way to stop. */
  watch(place: Place, changed: (changes: ItemChange[]) => void, failed?: (error: Error) => void): () => void {
    const report = (snapshot: QuerySnapshot<ItemDocument>) => {
      changed(
        snapshot.docChanges().map(({ type, doc }) => {
          if (type === 'removed') this.lose(place, doc.data());
          else this.remember(place, doc.id, doc.data());
          return { type, item: doc.data() };
        }),
      );
    };
    return onSnapshot(collectionRef(this.backend, place), report, failed);
  }

  /** Adds an item that this page has not met in the place, else saves it. False when others have removed it. */
  async put(place: Place, item: ItemBean | ItemDocument): Promise<boolean> {
    const id = key(place, item);
    if (this.seen.has(id) || this.gone.has(id)) return this.save(place, item);
    await this.add(place, item);
    return true;
  }

  /** Puts an item into a place, whether it was there before or not. */
  async add(place: Place, item: ItemBean | ItemDocument): Promise<ItemDocument> {
    const document = documentOf(item);
    await setDoc(this.at(place, document), document);
    return this.remember(place, idOf(document), document);
  }

  /** Writes what the caller changed. False when somebody has removed the item meanwhile. */
  async save(place: Place, item: ItemBean | ItemDocument): Promise<boolean> {
    const document = documentOf(item);
    const before = this.seen.get(key(place, document));
    const changes = before ? changedFields(before, { ...before, ...document }) : document;
    return Object.keys(changes).length === 0 || this.change(place, document, changes);
  }

  /** Changes single fields; undefined takes a field away. False when the item is gone. */
  async change(place: Place, item: ItemId, changes: Partial<ItemDocument>): Promise<boolean> {
    const changed = await runTransaction(this.backend.documents, async (transaction) => {
      const reference = this.at(place, item);
      const fresh = (await transaction.get(reference)).data();
      if (!fresh) return undefined;
      const next = withChanges(documentOf(itemOf(fresh)), changes);
      transaction.set(reference, next);
      return next;
    });
    if (changed) this.remember(place, idOf(item), changed);
    else this.seen.delete(key(place, item));
    return changed !== undefined;
  }

  async remove(place: Place, item: ItemId): Promise<boolean> {
    return (await this.take(place, item, () => undefined)) !== undefined;
  }

  /** Takes one unit; the last one takes the item with it. Gives the item as it was, or undefined when it is gone. */
  async takeOne(place: Place, item: ItemId): Promise<ItemDocument | undefined> {
    return this.take(place, item, (fresh) => {
      const quantity = Number(fresh.quantity) || 1;
      return quantity > 1 ? { ...fresh, quantity: quantity - 1 } : undefined;
    });
  }

  /**
   * Moves an item as one step: of two people who reach for it, one gets it. Gives the item in its new place, or
   * undefined when somebody was faster.
   */
  async move(
    from: Place,
    to: Place,
    item: ItemId,
    changes: Partial<ItemDocument> = {},
  ): Promise<ItemDocument | undefined> {
    this.seen.delete(key(from, item));
    const moved = await runTransaction(this.backend.documents, async (transaction) => {
      const fresh = (await transaction.get(this.at(from, item))).data();
      if (!fresh) return undefined;
      const next = withChanges(documentOf(itemOf(fresh)), changes);
      transaction.set(this.at(to, next), next);
      transaction.delete(this.at(from, item));
      return next;
    });
    return moved && this.remember(to, idOf(moved), moved);
  }

  private async take(
    place: Place,
    item: ItemId,
    left: (fresh: ItemDocument) => ItemDocument | undefined,
  ): Promise<ItemDocument | undefined> {
    const reference = this.at(place, item);
    this.seen.delete(key(place, item));
    const { fresh, rest } = await runTransaction(this.backend.documents, async (transaction) => {
      const fresh = (await transaction.get(reference)).data();
      const rest = fresh && left(fresh);
      if (rest) transaction.set(reference, rest);
      else if (fresh) transaction.delete(reference);
      return { fresh, rest };
    });
    if (rest) this.remember(place, idOf(item), rest);
    return fresh;
  }

  /** An item this page took away itself is no longer among those seen, and may come back. */
  private lose(place: Place, item: ItemId): void {
    if (this.seen.delete(key(place, item))) this.gone.add(key(place, item));
  }

  private at(place: Place, item: ItemId) {
    return documentRef(this.backend, place.at(idOf(item)));
  }

  /** Keeps what the store holds, in the form in which items are written. */
  private remember(place: Place, id: string, document: ItemDocument): ItemDocument {
    const item = { ...document, objectId: document.objectId || id };
    this.gone.delete(key(place, item));
    this.seen.set(key(place, item), structuredClone(documentOf(itemOf(item))));
    return item;
  }
}

function documentOf(item: ItemBean | ItemDocument): ItemDocument {
  return withChanges(item instanceof ItemBean ? item.storedForm() : item, {});
}

function idOf({ objectId }: ItemId): string {
  return String(objectId);
}

function key(place: Place, item: ItemId): string {
  return `${place.path}/${idOf(item)}`;
}
