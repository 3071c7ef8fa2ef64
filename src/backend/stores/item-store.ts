import { ItemBean, itemOf, type ItemDocument } from '../../model/item';
import { copyOf, merge, sameValue } from '../../model/merge';
import { adopt, originOf, withOrigin } from '../../model/origin';
import { asStored, type CollectionPath } from '../../catalogue';
import { inOneStep, watchFound, type Documents, type KnownList, type Step } from '../step';
import { collectionRef, documentRef } from '../references';
import { asRead } from '../as-read';
import { UnknownCopy, writeChanges, type RecordStore } from './record-store';
import type { Selection } from './selection';

type Place = CollectionPath<ItemDocument>;
type ItemId = Pick<ItemDocument, 'objectId'>;
type AnyItem = ItemBean | ItemDocument;

export interface ItemChange {
  type: 'added' | 'modified' | 'removed';
  item: ItemDocument;
}

/**
 * Everything that reads and writes items: in rooms, bags, containers and stocks. A save writes what its caller changed
 * since reading the item, over whatever others have changed meanwhile, and never brings back a removed item.
 */
export class ItemStore {
  /** Items that this page has met. When one is missing later, others have removed it. */
  private readonly met = new Set<string>();
  /** Items that this page took away itself: out of a bag they may come back. */
  private readonly taken = new Set<string>();
  private readonly watched = new Map<string, Map<string, ItemDocument>>();

  constructor(
    private readonly backend: Documents,
    private readonly records: RecordStore,
  ) {}

  async list(place: Place, which?: Selection<ItemDocument>): Promise<ItemDocument[]> {
    return (await this.records.list(place, which)).map((document) => this.meet(document));
  }

  /** Reports what is there, and every change. Gives the way to stop. */
  watch(place: Place, changed: (changes: ItemChange[]) => void, failed?: (error: Error) => void): () => void {
    const present = new Map<string, ItemDocument>();
    const take = (snapshot: KnownList<ItemDocument>, isAnew: boolean) => {
      const changes = snapshot.docChanges().map(({ type, doc }): ItemChange => {
        const item = asRead(doc.data()!);
        if (type === 'removed') return { type, item };
        return { type: present.has(idOf(item)) ? 'modified' : 'added', item: this.meet(item) };
      });
      if (isAnew && !snapshot.metadata.fromCache) changes.push(...goneFrom(present, snapshot, changes));
      for (const { type, item } of changes) {
        if (type === 'removed') present.delete(idOf(item));
        else present.set(idOf(item), item);
      }
      // What comes from memory alone may be a part of it.
      if (!snapshot.metadata.fromCache) this.watched.set(place.path, present);
      changed(changes);
    };
    const stop = watchFound(this.backend, place, collectionRef(this.backend, place), take, failed);
    return () => {
      stop();
      if (this.watched.get(place.path) === present) this.watched.delete(place.path);
    };
  }

  /** Copies of what is there at this moment; undefined while nobody watches the place. */
  present(place: Place): ItemDocument[] | undefined {
    const present = this.watched.get(place.path);
    return present && [...present.values()].map((item) => copyOf(asRead(item)));
  }

  /** Adds a new item, or saves one that was read here. False when others have removed it. */
  async put(place: Place, item: AnyItem): Promise<boolean> {
    if (isRead(place, item)) return this.save(place, item);
    const document = documentOf(item);
    const at = this.at(place, item);
    const isTaken = this.taken.has(at.path);
    const stored = await this.records.edit<ItemDocument>(at, (fresh) => {
      if (fresh) throw new UnknownCopy(at);
      return this.met.has(at.path) && !isTaken ? undefined : document;
    });
    if (stored) this.meet(this.know(place, item, stored));
    return stored !== undefined;
  }

  /** Puts an item into a place, whether it was there before or not. */
  async add(place: Place, item: AnyItem): Promise<ItemDocument> {
    const document = documentOf(item);
    await this.records.put(this.at(place, item), document);
    this.know(place, item, document);
    return this.meet(document);
  }

  /**
   * Writes what the caller changed since reading the item; a field that the caller took away goes. False when somebody
   * has removed the item meanwhile.
   */
  async save(place: Place, item: AnyItem): Promise<boolean> {
    const at = this.at(place, item);
    const origin = originOf(item);
    if (!origin || !isRead(place, item)) throw new UnknownCopy(at);
    const was = { ...origin.fields() } as ItemDocument;
    const before = documentOf(item instanceof ItemBean ? itemOf(was) : was);
    const mine = documentOf(item);
    if (sameValue(before, mine)) return true;
    const saved = await this.records.edit<ItemDocument>(at, (fresh) => fresh && merge(before, mine, fresh));
    // What the caller holds now: others' changes are not among them, and no later save takes those back.
    if (saved) this.know(place, item, mine);
    return saved !== undefined;
  }

  /** Changes single fields; undefined takes a field away. False when the item is gone. */
  async change(place: Place, item: ItemId, changes: Partial<ItemDocument>): Promise<boolean> {
    const changed = await this.records.edit<ItemDocument>(
      this.at(place, item),
      (fresh) => fresh && copyOf({ ...fresh, ...changes }),
    );
    return changed !== undefined;
  }

  /** Takes a change of single fields back, but for those that others have changed since. False when the item is gone. */
  async takeBack(
    place: Place,
    item: ItemId,
    { before, after }: Record<'before' | 'after', Partial<ItemDocument>>,
  ): Promise<boolean> {
    const changed = await this.records.edit<ItemDocument>(
      this.at(place, item),
      (fresh) => fresh && copyOf(merge<ItemDocument>(after, before, fresh, 'theirs')),
    );
    return changed !== undefined;
  }

  /**
   * Takes a copy that came another way, as from the world page: what its holder changes from now on can be saved.
   */
  adopt<T extends AnyItem>(place: Place, item: T): T {
    return this.know(place, item, documentOf(item));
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
    const moved = await this.reach(from, item, (step, fresh, stored) => {
      const next = copyOf({ ...fresh, ...changes });
      const left = this.at(from, item);
      step.set(documentRef(this.backend, this.at(to, next)), asStored(left.path, stored, next));
      step.delete(documentRef(this.backend, left));
      return next;
    });
    return moved && this.meet(this.know(to, moved, moved));
  }

  private async take(
    place: Place,
    item: ItemId,
    left: (fresh: ItemDocument) => ItemDocument | undefined,
  ): Promise<ItemDocument | undefined> {
    const reference = documentRef(this.backend, this.at(place, item));
    let rest: ItemDocument | undefined;
    const taken = await this.reach(place, item, (step, fresh, stored) => {
      rest = left(fresh);
      if (rest) writeChanges(step, reference, stored, rest);
      else step.delete(reference);
      return fresh;
    });
    if (rest) this.taken.delete(reference.path);
    return taken;
  }

  /** Does something with an item that may take it away; undefined when others have done so before. */
  private async reach<T>(
    place: Place,
    item: ItemId,
    act: (step: Step, fresh: ItemDocument, stored: object) => T,
  ): Promise<T | undefined> {
    const at = this.at(place, item);
    const result = await inOneStep(this.backend, async (step) => {
      const found = await step.get(documentRef(this.backend, at));
      const fresh = found.data();
      return fresh && act(step, fresh, found.fields!);
    });
    this.met.add(at.path);
    if (result !== undefined) this.taken.add(at.path);
    return result;
  }

  private at(place: Place, item: ItemId) {
    return place.at(idOf(item));
  }

  private meet(document: ItemDocument): ItemDocument {
    const { path } = originOf(document)!;
    this.met.add(path);
    this.taken.delete(path);
    return withToken(document);
  }

  private know<T extends AnyItem>(place: Place, item: T, fields: ItemDocument): T {
    return adopt(item, this.at(place, item).path, fields);
  }
}

/** A thing that stands for no token is one of its own to its readers. */
function withToken(document: ItemDocument): ItemDocument {
  if (document.tokenId) return document;
  const token = { tokenId: document.objectId };
  return withOrigin({ ...document, ...token }, originOf(document)!.with(token));
}

function isRead(place: Place, item: AnyItem): boolean {
  return originOf(item)?.path === place.at(idOf(item)).path;
}

/** What is written of an item. */
const documentOf = (item: AnyItem): ItemDocument =>
  copyOf(item instanceof ItemBean ? item.storedForm() : { ...item });

function idOf({ objectId }: ItemId): string {
  return String(objectId);
}

/** What went while nobody was asked, beside what is told of anyway. */
function goneFrom(
  present: ReadonlyMap<string, ItemDocument>,
  { docs }: KnownList<ItemDocument>,
  changes: readonly ItemChange[],
): ItemChange[] {
  const known = new Set([...docs.map((doc) => idOf(doc.data()!)), ...changes.map(({ item }) => idOf(item))]);
  return [...present].flatMap(([id, item]) => (known.has(id) ? [] : [{ type: 'removed' as const, item }]));
}
