import { sameValue } from './merge';

/** A list in which each entry is known by one of its fields, and stands once. */
type Key<T> = keyof T & string;

/** Puts an entry in the place of the one with the same key, or at the end. */
export function withEntry<T>(list: readonly T[] | undefined, key: Key<T>, entry: T): T[] {
  const entries = [...(list ?? [])];
  const at = entries.findIndex((one) => one[key] === entry[key]);
  if (at < 0) return [...entries, entry];
  return entries.flatMap((one, place) => (place === at ? [entry] : one[key] === entry[key] ? [] : [one]));
}

/** Older entries may lack the field: such a one is known by all that it says. */
export function withoutEntry<T>(list: readonly T[] | undefined, key: Key<T>, entry: Pick<T, Key<T>>): T[] {
  const isIt = (one: T) => (entry[key] === undefined ? sameValue(one, entry) : one[key] === entry[key]);
  return (list ?? []).filter((one) => !isIt(one));
}

/**
 * What a list holds whose places are names: an entry that was empty, or that nobody can read, says no more than its place.
 * Other lists are read without such holes.
 */
export const filled = <T extends object>(list: readonly T[]): T[] => list.filter(isFilled);

export const isFilled = (entry: object): boolean =>
  Object.entries(entry).some(([name, value]) => name !== 'id' && value !== undefined);
