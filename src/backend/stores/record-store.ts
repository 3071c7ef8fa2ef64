import {
  addDoc,
  deleteDoc,
  deleteField,
  FieldPath,
  getCountFromServer,
  getDoc,
  getDocs,
  increment,
  onSnapshot,
  runTransaction,
  setDoc,
  updateDoc,
  type DocumentData,
  type DocumentReference,
  type DocumentSnapshot,
  type Query,
  type QuerySnapshot,
  type Transaction,
} from 'firebase/firestore';
import { copyOf, merge, sameValue } from '../../model/merge';
import { BEFORE_LISTS } from '../../model/past';
import { adopt, originOf, withOrigin } from '../../model/origin';
import { ofToday, type CollectionPath, type DocumentPath } from '../../catalogue';
import type { Backend } from '../connect';
import { collectionRef, documentRef } from '../references';
import { asRead } from '../as-read';
import { asOneStep } from './one-step';
import { select, type Selection } from './selection';

/** The part of a record that is stored. */
type Form<T> = (record: T) => object;
const whole = <T extends object>(record: T): object => record;

const report = (error: Error) => console.error('A record is no longer watched.', error);

/**
 * Reads, watches and writes the records that the catalogue names. Several people may hold the same record: saving it
 * stores what its holder changed since reading it, and leaves alone what others have changed meanwhile.
 */
export class RecordStore {
  constructor(private readonly backend: Pick<Backend, 'documents'>) {}

  async read<T>(place: DocumentPath<T>): Promise<T | undefined> {
    return asRead((await getDoc(documentRef(this.backend, place))).data());
  }

  async list<T>(place: CollectionPath<T>, which?: Selection<T>): Promise<T[]> {
    const records = select(collectionRef(this.backend, place), which);
    const found = await getDocs(records);
    // Without a connection the page's own memory answers, which may know a part of them or none.
    const { docs } = found.metadata.fromCache ? await storedOnes(records) : found;
    return docs.map((document) => asRead(document.data()));
  }

  async count<T>(place: CollectionPath<T>, which?: Selection<T>): Promise<number> {
    return (await getCountFromServer(select(collectionRef(this.backend, place), which))).data().count;
  }

  /** Tells the record, now and after every change; undefined while there is none. Gives the way to stop. */
  watch<T>(place: DocumentPath<T>, told: (record: T | undefined) => void, failed = report): () => void {
    return onSnapshot(documentRef(this.backend, place), (document) => told(asRead(document.data())), failed);
  }

  /** As `watch`, but only of what the backend itself holds, without what this page is still sending. */
  watchStored<T>(place: DocumentPath<T>, told: (record: T | undefined) => void, failed = report): () => void {
    return onSnapshot(
      documentRef(this.backend, place),
      { includeMetadataChanges: true },
      (document) => {
        const { fromCache, hasPendingWrites } = document.metadata;
        if (!fromCache && !hasPendingWrites) told(asRead(document.data()));
      },
      failed,
    );
  }

  /** Tells the list, now and after every change. */
  watchList<T>(
    place: CollectionPath<T>,
    told: (records: T[]) => void,
    { which, failed = report }: { which?: Selection<T>; failed?: (error: Error) => void } = {},
  ): () => void {
    const records = select(collectionRef(this.backend, place), which);
    return onSnapshot(
      records,
      (found) => told(found.docs.map((document) => asRead(document.data()))),
      failed,
    );
  }

  /**
   * Stores what was changed in the record since it was read, or a new record; then brings in what others changed. False
   * when somebody has removed it. `form` leaves out what is never stored.
   */
  async save<T extends object>(place: DocumentPath<T>, record: T, form: Form<T> = whole): Promise<boolean> {
    return this.write(place, record, form, copyOf({ ...form(record) }));
  }

  /**
   * Stores single fields; undefined takes one away. In `record`, where it is given, they change too, and what else was
   * changed in it stays there as a preview. False when the record has been removed.
   */
  async change<T extends object>(
    place: DocumentPath<T>,
    changes: Partial<T>,
    record?: T,
    form: Form<T> = whole,
  ): Promise<boolean> {
    const fields = Object.fromEntries(Object.entries(changes).map(([key, value]) => [key, copyOf(value)]));
    if (record) Object.assign(record, changes);
    const origin = record && originOf(record);
    if (record && origin?.path === place.path)
      return this.write(place, record, form, copyOf({ ...form({ ...origin.fields(), ...fields } as T) }));
    const held = await this.edit<object>(
      place,
      (fresh) => fresh && copyOf({ ...fresh, ...form(fields as T) }),
    );
    return held !== undefined;
  }

  /** Sets fields of a record that is there, without reading it first: for what changes many times a second. */
  async patch<T extends object>(place: DocumentPath<T>, fields: Partial<T>): Promise<void> {
    await updateDoc(documentRef<DocumentData>(this.backend, place), fields as DocumentData);
  }

  /** Puts a record into its place, whatever was there. */
  async put<T extends object>(place: DocumentPath<T>, record: T): Promise<void> {
    const fields = adopt(copyOf({ ...record }) as T, place.path);
    await setDoc(documentRef(this.backend, place), fields);
    withOrigin(record, originOf(fields));
  }

  /** Adds a record under a new id, and gives the id. */
  async add<T extends object>(place: CollectionPath<T>, record: T): Promise<string> {
    return (await addDoc(collectionRef(this.backend, place), copyOf({ ...record }) as T)).id;
  }

  /**
   * Files a new record under the millisecond of its making, or the next one that is free: it replaces nobody's. `make`
   * gets the number, and what it made is given back.
   */
  async addAt<T extends object>(
    place: CollectionPath<T>,
    time: number,
    make: (time: number) => T,
  ): Promise<T> {
    const added = await this.edit(place.at(time), (present) => (present ? undefined : make(time)));
    return added ?? this.addAt(place, time + 1, make);
  }

  /** Counts one more in a field of a record that is there, however many people count at once. */
  async raise<T extends object>(place: DocumentPath<T>, field: keyof T & string): Promise<void> {
    const counted: DocumentData = { [field]: increment(1) };
    await updateDoc(documentRef<DocumentData>(this.backend, place), counted);
  }

  async remove<T>(place: DocumentPath<T>): Promise<void> {
    await deleteDoc(documentRef(this.backend, place));
  }

  /**
   * Takes a copy that came another way, as from the world page or from this browser's own storage: what its holder
   * changes from now on can be saved.
   */
  adopt<T extends object>(place: DocumentPath<T>, record: T): T {
    return adopt(record, place.path);
  }

  /** Changes a record as one step; `next` may run again when others write at the same time. */
  async edit<T extends object>(
    place: DocumentPath<T>,
    next: (fresh: T | undefined) => T | undefined,
  ): Promise<T | undefined> {
    let written: T | undefined;
    return asOneStep(this.backend.documents, async (transaction, maybeDone) => {
      const reference = documentRef(this.backend, place);
      const stored = await transaction.get(reference);
      const fresh = stored.data();
      if (maybeDone && written && sameValue(fresh, written)) return written;
      const changed = next(fresh);
      written = changed;
      if (changed) writeChanges(transaction, reference, withReplaced(stored, fresh, changed), changed);
      return changed;
    });
  }

  /** Stores a record that was written long ago in the form of today, in which it is read. What nobody can read stays. */
  async renew<T extends object>(place: DocumentPath<T>): Promise<void> {
    await runTransaction(this.backend.documents, async (transaction) => {
      const reference = documentRef(this.backend, place).withConverter(null);
      const stored = (await transaction.get(reference)).data();
      if (!stored) return;
      const kept = Object.entries(stored).filter(([name]) => !BEFORE_LISTS.includes(name));
      const today = { ...Object.fromEntries(kept), ...ofToday(place.path, stored) };
      writeChanges(transaction, reference, stored, today);
    });
  }

  private async write<T extends object>(
    place: DocumentPath<T>,
    record: T,
    form: Form<T>,
    mine: object,
  ): Promise<boolean> {
    const origin = originOf(record);
    const before = origin?.path === place.path ? copyOf({ ...form(origin.fields() as T) }) : undefined;
    const stored = await this.edit<object>(place, (fresh) => {
      if (before) return fresh && merge(before, mine, fresh);
      if (fresh) throw new UnknownCopy(place);
      return mine;
    });
    if (!stored) return false;
    const held = asRead(stored);
    const now = { ...form(record) };
    bringIn(record, now, merge(mine, now, { ...form(held as T) }));
    adopt(record, place.path, held);
    return true;
  }
}

/** What the backend itself holds: it waits until there is a connection. */
function storedOnes<T>(records: Query<T>): Promise<QuerySnapshot<T>> {
  return new Promise((resolve, reject) => {
    const stop = onSnapshot(
      records,
      { includeMetadataChanges: true },
      (found) => {
        if (found.metadata.fromCache) return;
        stop();
        resolve(found);
      },
      reject,
    );
  });
}

/** Saving a whole record of which nobody knows when it was read would bring back what others have changed since. */
export class UnknownCopy extends Error {
  constructor({ path }: DocumentPath<unknown>) {
    super(
      `This copy of ${path} was not read from the store: adopt it when it arrives, or change single fields.`,
    );
  }
}

/**
 * Older fields that were read as a part of `triggers` count as they are stored once those are written: they go then, or
 * they would be read again.
 */
function withReplaced<T extends object>(
  stored: DocumentSnapshot<T>,
  fresh: T | undefined,
  changed: T,
): T | undefined {
  const [before, after] = [fresh, changed] as [{ triggers?: unknown } | undefined, { triggers?: unknown }];
  if (!before || sameValue(before.triggers, after.triggers)) return fresh;
  return {
    ...fresh!,
    ...Object.fromEntries(BEFORE_LISTS.map((name) => [name, stored.get(name) as unknown])),
  };
}

/** Writes only the fields that differ: some of a record may be hidden from this page. */
function writeChanges<T extends object>(
  transaction: Transaction,
  reference: DocumentReference<T>,
  before: T | undefined,
  after: T,
): void {
  if (!before) {
    transaction.set(reference, after);
    return;
  }
  const keys = new Set([...Object.keys(before), ...Object.keys(after)]) as Set<keyof T & string>;
  const changed = [...keys].filter((key) => !sameValue(before[key], after[key]));
  const [first, ...more] = changed.map(
    (key) => [new FieldPath(key), after[key] === undefined ? deleteField() : after[key]] as const,
  );
  if (first) transaction.update(reference, ...first, ...more.flat());
}

/** The record stays the same object, since screens share it. */
function bringIn(record: object, now: object, merged: object): void {
  const [holder, is, next] = [record, now, merged] as Record<string, unknown>[];
  for (const key of new Set([...Object.keys(now), ...Object.keys(merged)])) {
    if (sameValue(is![key], next![key])) continue;
    if (next![key] === undefined) delete holder![key];
    else holder![key] = copyOf(next![key]);
  }
}
