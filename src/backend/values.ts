import {
  get,
  limitToLast,
  onChildAdded,
  onValue,
  push,
  query,
  set,
  update,
  type DataSnapshot,
} from 'firebase/database';
import { isReadAtDoor, isWrittenAtDoor, valueOfToday, type RealtimePath } from '../catalogue';
import { askAgain } from './ask-again';
import type { Backend } from './connect';
import { realtimeRef } from './references';
import { underWay } from './under-way';

/*
 * Values of the realtime store: over its own line, or through the door where there is one and the place takes it.
 */

export type Values = Pick<Backend, 'realtime' | 'door'>;

export async function readValue<T>(backend: Values, place: RealtimePath<T>): Promise<T | null> {
  const { door } = backend;
  const value =
    door && isReadAtDoor(place.path)
      ? await door.values.read(place.path)
      : (await get(realtimeRef(backend, place))).val();
  return valueOfToday(place.path, value as T | null);
}

export function watchValue<T>(
  backend: Values,
  place: RealtimePath<T>,
  told: (value: T | null) => void,
  failed: (error: Error) => void,
): () => void {
  const { door } = backend;
  const tell = (value: unknown) => told(valueOfToday(place.path, value as T | null));
  return askAgain(
    (failed) =>
      door && isReadAtDoor(place.path)
        ? door.values.watch(place.path, tell, failed)
        : onValue(realtimeRef(backend, place), (found) => tell(found.val()), failed),
    failed,
  );
}

/** Tells each entry of a list with its key, beginning with the newest `last` of those that are there, else with all. */
export function followEntries<T>(
  backend: Pick<Backend, 'realtime'>,
  place: RealtimePath<Record<string, T>>,
  told: (entry: T, key: string) => void,
  failed: (error: Error) => void,
  last?: number,
): () => void {
  const list = realtimeRef(backend, place);
  const entries = last ? query(list, limitToLast(last)) : list;
  const tell = (found: DataSnapshot) => {
    const entry = entryIn<T>(place, found);
    if (entry !== null) told(entry, found.key!);
  };
  // Nothing is told twice: once it has been heard, only a refusal ends it.
  return askAgain((failed) => onChildAdded(entries, tell, failed), failed);
}

/** So many entries may overtake one that was written before them, on a slow line or while this page had none. */
const LATE = 20;

/** Tells the newest entry of a list, and from then on each one that comes, also after some that were written later. */
export function awaitEntries<T>(
  backend: Pick<Backend, 'realtime'>,
  place: RealtimePath<Record<string, T>>,
  told: (entry: T, key: string) => void,
  failed: (error: Error) => void,
): () => void {
  const entries = query(realtimeRef(backend, place), limitToLast(LATE));
  const tell = (found: DataSnapshot) => {
    const entry = entryIn<T>(place, found);
    if (entry !== null) told(entry, found.key!);
  };
  return askAgain((failed) => {
    let there: DataSnapshot[] | undefined = [];
    // What is older comes into view again when others are taken away.
    const seen = new Set<string>();
    let oldest = '';
    const added = (found: DataSnapshot) => {
      const key = found.key!;
      if (there) there.push(found);
      else if (key >= oldest && !seen.has(key)) tell(found);
      seen.add(key);
    };
    // The store tells of the whole after all of its parts.
    const complete = () => {
      if (there?.length === LATE) oldest = there[0]!.key!;
      const newest = there?.at(-1);
      there = undefined;
      if (newest) tell(newest);
    };
    const ends = [onChildAdded(entries, added, failed), onValue(entries, complete, { onlyOnce: true })];
    return () => ends.forEach((end) => end());
  }, failed);
}

/** One entry of a list; null where it says nothing that can be read. */
export const entryIn = <T>({ path }: RealtimePath<unknown>, found: DataSnapshot): T | null =>
  valueOfToday(`${path}/${found.key}`, found.val() as T | null);

/** Null removes. */
export function setValue(backend: Values, place: RealtimePath<unknown>, value: unknown): Promise<void> {
  const { door } = backend;
  return underWay(
    door && isWrittenAtDoor(place.path)
      ? door.values.set(place.path, value)
      : set(realtimeRef(backend, place), value),
  );
}

export function changeValue(backend: Values, place: RealtimePath<unknown>, fields: object): Promise<void> {
  const { door } = backend;
  return underWay(
    door && Object.keys(fields).some((name) => isWrittenAtDoor(`${place.path}/${name}`))
      ? door.values.change(place.path, fields)
      : update(realtimeRef(backend, place), fields),
  );
}

/** A key that nobody else gets, and that rises with time. */
export const newKeyIn = (backend: Values, list: RealtimePath<unknown>): string =>
  push(realtimeRef(backend, list)).key!;

/** Adds an entry under a new key, and gives the key. */
export async function addValue(
  backend: Values,
  list: RealtimePath<unknown>,
  entry: unknown,
): Promise<string> {
  const key = newKeyIn(backend, list);
  await setValue(backend, { path: `${list.path}/${key}` }, entry);
  return key;
}
