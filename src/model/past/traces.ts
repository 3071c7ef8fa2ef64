/*
 * What reading has done to a value and nobody can tell from looking at it. Whoever saves the value needs to know: what
 * reading has made is not what is stored.
 */

const movedIn = new WeakMap<object, readonly string[]>();
const madeLists = new WeakSet<object>();
const placesOf = new WeakMap<object, readonly number[]>();

/** These fields of a record hold together: some are read from others, which older records have in their place. */
export function moved<T extends object>(record: T, names: readonly string[]): T {
  movedIn.set(record, names);
  return record;
}

export const namesMovedIn = (record: object): readonly string[] => movedIn.get(record) ?? [];

/** A list that was read from other fields. What is stored in its own place counts no more. */
export function made<T extends object>(list: T): T {
  madeLists.add(list);
  return list;
}

export const isMade = (value: unknown): boolean =>
  typeof value === 'object' && value !== null && madeLists.has(value);

/** A list without its holes: where each of its entries is stored. */
export function withPlaces<T extends object>(list: T, places: readonly number[]): T {
  placesOf.set(list, places);
  return list;
}

export const placesIn = (list: readonly unknown[]): readonly number[] =>
  placesOf.get(list) ?? [...list.keys()];
