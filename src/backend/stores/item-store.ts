import {
  getDocs,
  onSnapshot,
  query,
  runTransaction,
  setDoc,
  type QueryConstraint,
  type QuerySnapshot,
  type Transaction,
} from 'firebase/firestore';
import { triggersOf } from '../../model/actions';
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
  /** Items that others removed: no save brings them back. */
  private readonly gone = new Set<string>();

  constructor(private readonly backend: Backend) {}

  async list(place: Place, ...which: QueryConstraint[]): Promise<ItemDocument[]> {
    const found = await getDocs(query(collectionRef(this.backend, place), ...which));
    return found.docs.map((document) => this.remember(place, document.id, document.data()));
  }

  /** Reports what is there, and every change. Gives the way to stop. */
  watch(place: Place, changed: (changes: ItemChange[]) => void, failed?: (error: Error) => void): () => void {
    const report = (snapshot: QuerySnapshot<ItemDocument>) => {
      changed(
        snapshot.docChanges().map(({ type, doc }) => ({
          type,
          item:
            type === 'removed'
              ? this.lose(place, doc.id, doc.data())
              : this.remember(place, doc.id, doc.data()),
        })),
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
      const { tokenId } = fresh;
      const next = withChanges({ ...upToDate(idOf(item), fresh), tokenId }, changes);
      transaction.set(reference, next);
      return next;
    });
    if (changed) this.remember(place, idOf(item), changed);
    else this.miss(key(place, item));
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
    const moved = await this.reach(from, item, (transaction, fresh) => {
      const next = withChanges(upToDate(idOf(item), fresh), changes);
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
    const taken = await this.reach(place, item, (transaction, fresh) => {
      const rest = left(fresh);
      if (rest) transaction.set(this.at(place, item), rest);
      else transaction.delete(this.at(place, item));
      return { fresh, rest };
    });
    if (taken?.rest) this.remember(place, idOf(item), taken.rest);
    return taken?.fresh;
  }

  /**
   * Does something with an item that may take it away. Meanwhile it is not among those seen, so that its removal
   * counts as this page's own and it may come back.
   */
  private async reach<T>(
    place: Place,
    item: ItemId,
    act: (transaction: Transaction, fresh: ItemDocument) => T,
  ): Promise<T | undefined> {
    const id = key(place, item);
    const before = this.seen.get(id);
    this.seen.delete(id);
    try {
      const result = await runTransaction(this.backend.documents, async (transaction) => {
        const fresh = (await transaction.get(this.at(place, item))).data();
        return fresh && act(transaction, fresh);
      });
      if (result === undefined) this.miss(id);
      return result;
    } catch (error) {
      if (before) this.seen.set(id, before);
      throw error;
    }
  }

  private lose(place: Place, objectId: string, document: ItemDocument): ItemDocument {
    const id = key(place, { objectId });
    if (this.seen.has(id)) this.miss(id);
    return { ...document, objectId };
  }

  /** Somebody else has removed it. */
  private miss(id: string): void {
    this.seen.delete(id);
    this.gone.add(id);
  }

  private at(place: Place, item: ItemId) {
    return documentRef(this.backend, place.at(idOf(item)));
  }

  /**
   * Keeps what the store holds, in the form in which items are written. An item without a token is read with a new one
   * each time: the first stays with it here, so that it never looks changed.
   */
  private remember(place: Place, objectId: string, document: ItemDocument): ItemDocument {
    const id = key(place, { objectId });
    const tokenId = document.tokenId || this.seen.get(id)?.tokenId;
    const seen = upToDate(objectId, { ...document, tokenId });
    this.gone.delete(id);
    this.seen.set(id, structuredClone(seen));
    return { ...document, objectId, tokenId: seen.tokenId };
  }
}

/** A stored document in today's form. What it is filed under is its id, whatever it says itself. */
function upToDate(objectId: string, document: ItemDocument): ItemDocument {
  return documentOf(itemOf({ ...document, objectId }));
}

/** What is written of an item. Copies of older documents are still about, with single actions in place of lists. */
function documentOf(item: ItemBean | ItemDocument): ItemDocument {
  if (item instanceof ItemBean) return withChanges(item.storedForm(), {});
  const { action, closeAction, closeParam: _, ...document } = item;
  return withChanges(document, {
    ...((action || closeAction) && { triggers: triggersOf(item) }),
    ...(document.version && { version: 4 }),
  });
}

function idOf({ objectId }: ItemId): string {
  return String(objectId);
}

function key(place: Place, item: ItemId): string {
  return `${place.path}/${idOf(item)}`;
}
