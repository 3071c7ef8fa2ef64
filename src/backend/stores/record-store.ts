import {
  doc,
  documentId,
  getCountFromServer,
  getDoc,
  getDocs,
  onSnapshot,
  query,
  where,
  type DocumentReference,
  type DocumentSnapshot,
  type Query,
  type QuerySnapshot,
  type SnapshotListenOptions,
} from 'firebase/firestore';
import { copyOf, merge, sameValue } from '../../model/merge';
import { FOUND_BY } from '../../model/user';
import { adopt, originOf, withOrigin } from '../../model/origin';
import {
  asStored,
  documents,
  ofToday,
  renewed,
  type CollectionPath,
  type DocumentPath,
} from '../../catalogue';
import {
  deleteDocument,
  inOneStep,
  setDocument,
  updateDocument,
  watchFound,
  type Documents,
  type Known,
  type KnownList,
  type Step,
} from '../step';
import type { Backend } from '../connect';
import { askAgain } from '../ask-again';
import { fromFirstAnswer } from '../first-answer';
import { collectionRef, documentRef } from '../references';
import { asRead } from '../as-read';
import { underWay } from '../under-way';
import { reportTo } from './report';
import { type FieldOf, select, type Selection } from './selection';

/** The part of a record that is stored. */
type Form<T> = (record: T) => object;
const whole = <T extends object>(record: T): object => record;

/** So many ids the store takes in one question. */
const NAMED = 30;

const FAULT = 'A record can’t be watched.';

/**
 * Reads, watches and writes the records that the catalogue names. Several people may hold the same record: saving it
 * stores what its holder changed since reading it, and leaves alone what others have changed meanwhile.
 */
export class RecordStore {
  /** Where this page is filing new records right now. */
  private readonly filing = new Set<string>();

  constructor(private readonly backend: Documents & Partial<Pick<Backend, 'auth'>>) {}

  async read<T>(place: DocumentPath<T>): Promise<T | undefined> {
    const reference = documentRef(this.backend, place);
    const { door } = this.backend;
    return asRead(
      (await underWay<Promise<Known<T>>>(door ? door.read(reference) : getDoc(reference))).data(),
    );
  }

  list<T>(place: CollectionPath<T>, which?: Selection<T>): Promise<T[]> {
    return underWay(this.readList(place, which));
  }

  private async readList<T>(place: CollectionPath<T>, which?: Selection<T>): Promise<T[]> {
    const records = select(collectionRef(this.backend, place), which);
    const { door } = this.backend;
    // Who asks for a few of many shows them in a list, which needs no more than what everybody sees.
    if (door?.hasHalves(place.path) && !which?.limit)
      return (await door.readList(records, place.path)).docs.map((document) => asRead(document.data()!));
    const sought = which?.where?.find(([field]) => FOUND_BY.includes(field));
    if (door && sought && place.path === documents.users().path) return this.findPeople(place, ...sought);
    return (await found(records)).map((document) => asRead(document.data()));
  }

  /** Those that stand under these ids: a few questions, however many they are. */
  async named<T>(place: CollectionPath<T>, ids: readonly string[]): Promise<Map<string, T>> {
    const records = collectionRef(this.backend, place);
    const parts = Array.from({ length: Math.ceil(ids.length / NAMED) }, (_, part) =>
      found(query(records, where(documentId(), 'in', ids.slice(part * NAMED, (part + 1) * NAMED)))),
    );
    return new Map(
      (await Promise.all(parts)).flat().map((document) => [document.id, asRead(document.data())]),
    );
  }

  /** By what strangers don't see of them. */
  private async findPeople<T>(
    place: CollectionPath<T>,
    field: FieldOf<T>,
    _is: unknown,
    value: unknown,
  ): Promise<T[]> {
    const ids = await this.backend.door!.search(place.path, field, String(value));
    const found = await Promise.all(ids.map((id) => this.read(place.at(id))));
    // What the asker named is no secret to them.
    return found.flatMap((record) => (record ? [Object.assign(record, { [field]: value })] : []));
  }

  async count<T>(place: CollectionPath<T>, which?: Selection<T>): Promise<number> {
    return (await getCountFromServer(select(collectionRef(this.backend, place), which))).data().count;
  }

  /** Tells the record, now and after every change; undefined while there is none. Gives the way to stop. */
  watch<T>(
    place: DocumentPath<T>,
    told: (record: T | undefined) => void,
    failed = reportTo(this.backend, FAULT),
  ): () => void {
    return fromFirstAnswer<T | undefined>(
      (tell, failed) => {
        let endWaiting: (() => void) | undefined;
        const wait = (record: T | undefined) => {
          endWaiting!();
          if (!record) tell(undefined, false);
        };
        const hear = (document: Known<T>, { metadata }: Pick<DocumentSnapshot, 'metadata'>) => {
          const record = asRead(document.data());
          const isGuess = record === undefined && metadata.fromCache;
          tell(record, isGuess);
          // That there is nothing indeed is no news to whoever has heard the guess.
          if (isGuess) endWaiting ??= this.watchStored(place, wait, () => {});
        };
        const end = this.listen(place, {}, hear, failed);
        return () => {
          end();
          endWaiting?.();
        };
      },
      told,
      failed,
    );
  }

  /** As `watch`, but only of what the backend itself holds, without what this page is still sending. */
  watchStored<T>(
    place: DocumentPath<T>,
    told: (record: T | undefined) => void,
    failed = reportTo(this.backend, FAULT),
  ): () => void {
    return this.listen(
      place,
      { includeMetadataChanges: true },
      (document, { metadata: { fromCache, hasPendingWrites } }) => {
        if (!fromCache && !hasPendingWrites) told(asRead(document.data()));
      },
      failed,
    );
  }

  private listen<T>(
    place: DocumentPath<T>,
    options: SnapshotListenOptions,
    told: (document: Known<T>, state: Pick<DocumentSnapshot, 'metadata'>) => void,
    failed: (error: Error) => void,
  ): () => void {
    const reference = documentRef(this.backend, place);
    const { door } = this.backend;
    return askAgain(
      (failed) =>
        door
          ? door.watch(reference, options, told, failed)
          : onSnapshot(reference, options, (document) => told(document, document), failed),
      failed,
    );
  }

  /** Tells the list, now and after every change. */
  watchList<T>(
    place: CollectionPath<T>,
    told: (records: T[]) => void,
    {
      which,
      failed = reportTo(this.backend, FAULT),
    }: { which?: Selection<T>; failed?: (error: Error) => void } = {},
  ): () => void {
    const records = select(collectionRef(this.backend, place), which);
    const tell = ({ docs }: KnownList<T>) => told(docs.map((document) => asRead(document.data()!)));
    return watchFound(this.backend, place, records, tell, failed);
  }

  /**
   * Stores what was changed in the record since it was read, or a new record; then brings in what others changed. False
   * when somebody has removed it. `form` leaves out what is never stored.
   */
  async save<T extends object>(place: DocumentPath<T>, record: T, form: Form<T> = whole): Promise<boolean> {
    return this.write(place, record, form, copyOf({ ...form(record) }));
  }

  /**
   * Stores single fields; undefined takes one away. In `record`, where it is given, they change at once, unless that
   * fails, and what else was changed in it stays there as a preview. False when the record has been removed.
   */
  async change<T extends object>(
    place: DocumentPath<T>,
    changes: Partial<T>,
    record?: T,
    form: Form<T> = whole,
  ): Promise<boolean> {
    const takeBack = record && tryOn(record, changes);
    try {
      return await this.store(place, changes, record, form);
    } catch (error) {
      takeBack?.();
      throw error;
    }
  }

  private async store<T extends object>(
    place: DocumentPath<T>,
    changes: Partial<T>,
    record: T | undefined,
    form: Form<T>,
  ): Promise<boolean> {
    const fields = Object.fromEntries(Object.entries(changes).map(([key, value]) => [key, copyOf(value)]));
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
    await updateDocument(this.wayTo(place), documentRef(this.backend, place), fields);
  }

  /** Puts a record into its place, whatever was there. */
  async put<T extends object>(place: DocumentPath<T>, record: T): Promise<void> {
    const fields = adopt(copyOf({ ...record }) as T, place.path);
    await setDocument(this.wayTo(place), documentRef(this.backend, place), fields);
    withOrigin(record, originOf(fields));
  }

  /** Adds a record under a new id, and gives the id. */
  async add<T extends object>(place: CollectionPath<T>, record: T): Promise<string> {
    const reference = doc(collectionRef(this.backend, place));
    await this.put(place.at(reference.id), record);
    return reference.id;
  }

  /**
   * Files a new record under the millisecond of its making, or the next one that is free: it replaces nobody's. `make`
   * gets the number, and what it made is given back. An earlier try may have been stored, though nobody heard of it: `ours`
   * knows what it left there, and gives what is to stand there now.
   */
  async addAt<T extends object>(
    place: CollectionPath<T>,
    time: number,
    make: (time: number) => T,
    ours = (present: T): T | undefined => (sameValue(present, make(time)) ? present : undefined),
  ): Promise<T> {
    const spot = place.at(time);
    // Two that are alike would take each other for their own work.
    if (this.filing.has(spot.path)) return this.addAt(place, time + 1, make, ours);
    this.filing.add(spot.path);
    const filed = this.edit(spot, (present) => (present ? ours(present) : make(time)));
    return (
      (await filed.finally(() => this.filing.delete(spot.path))) ?? this.addAt(place, time + 1, make, ours)
    );
  }

  async remove<T>(place: DocumentPath<T>): Promise<void> {
    await deleteDocument(this.wayTo(place), documentRef(this.backend, place));
  }

  /** Where people stand is written anew at every step of theirs, and needs no door. */
  private wayTo({ path }: DocumentPath<unknown>): Documents {
    return path.startsWith('userPosition/') ? { documents: this.backend.documents } : this.backend;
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
    let wasNew = false;
    return inOneStep(this.backend, async (step, maybeDone) => {
      const reference = documentRef(this.backend, place);
      const stored = await step.get(reference);
      const fresh = stored.data();
      // The same change may be somebody else's, the same new record hardly.
      if ((maybeDone || wasNew) && written && sameValue(fresh, ofToday(place.path, written))) return written;
      const changed = next(fresh);
      [written, wasNew] = [changed, !fresh];
      if (changed) writeChanges(step, reference, stored.fields, changed);
      return changed;
    });
  }

  /** Stores today's fields in place of those that a record of long ago has. */
  async renew<T extends object>(place: DocumentPath<T>): Promise<void> {
    await inOneStep(this.backend, async (step) => {
      const reference = documentRef(this.backend, place);
      const { fields } = await step.get(reference);
      if (fields) step.update(reference, changesIn(fields, renewed(place.path, fields)) as Partial<T>);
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

/** Changes a record. The function that it gives undoes that, but for what others have changed since. */
function tryOn<T extends object>(record: T, changes: Partial<T>): () => void {
  const before = { ...record };
  Object.assign(record, changes);
  return () => {
    for (const field of Object.keys(changes) as (keyof T)[]) {
      if (record[field] !== changes[field]) continue;
      if (field in before) record[field] = before[field];
      else delete record[field];
    }
  };
}

async function found<T>(records: Query<T>) {
  const { docs, metadata } = await getDocs(records);
  // Without a connection the page's own memory answers, which may know a part of them or none.
  return metadata.fromCache ? (await storedOnes(records)).docs : docs;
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

/** Writes only what differs from what is stored: some of a record may be hidden from this page, or older than it. */
export function writeChanges<T extends object>(
  step: Step,
  reference: DocumentReference<T>,
  stored: object | undefined,
  after: T,
): void {
  if (stored)
    step.update(reference, changesIn(stored, asStored(reference.path, stored, after)) as Partial<T>);
  else step.set(reference, after);
}

/** The fields that differ; undefined for those that are gone. */
function changesIn(before: object, after: object): object {
  const [was, is] = [before, after] as Record<string, unknown>[];
  const names = new Set([...Object.keys(before), ...Object.keys(after)]);
  const changed = [...names].filter((name) => !sameValue(was![name], is![name]));
  return Object.fromEntries(changed.map((name) => [name, is![name]]));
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
