import { get, onValue, push, set, update } from 'firebase/database';
import { isReadAtDoor, isWrittenAtDoor, type RealtimePath } from '../catalogue';
import type { Backend } from './connect';
import { realtimeRef } from './references';

/*
 * Values of the realtime store: over its own line, or through the door where there is one and the place takes it.
 */

export type Values = Pick<Backend, 'realtime' | 'door'>;

export async function readValue<T>(backend: Values, place: RealtimePath<T>): Promise<T | null> {
  const { door } = backend;
  if (door && isReadAtDoor(place.path)) return (await door.values.read(place.path)) as T | null;
  return (await get(realtimeRef(backend, place))).val() as T | null;
}

export function watchValue<T>(
  backend: Values,
  place: RealtimePath<T>,
  told: (value: T | null) => void,
  failed: (error: Error) => void,
): () => void {
  const { door } = backend;
  return door && isReadAtDoor(place.path)
    ? door.values.watch(place.path, (value) => told(value as T | null), failed)
    : onValue(realtimeRef(backend, place), (found) => told(found.val() as T | null), failed);
}

/** Null removes. */
export function setValue(backend: Values, place: RealtimePath<unknown>, value: unknown): Promise<void> {
  const { door } = backend;
  return door && isWrittenAtDoor(place.path)
    ? door.values.set(place.path, value)
    : set(realtimeRef(backend, place), value);
}

export function changeValue(backend: Values, place: RealtimePath<unknown>, fields: object): Promise<void> {
  const { door } = backend;
  return door && Object.keys(fields).some((name) => isWrittenAtDoor(`${place.path}/${name}`))
    ? door.values.change(place.path, fields)
    : update(realtimeRef(backend, place), fields);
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
