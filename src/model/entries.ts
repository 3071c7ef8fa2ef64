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

/** The entries of a list that say something: one that was empty, or that nobody can read, only keeps its place. */
export const filled = <T extends object>(list: readonly T[] | undefined): T[] =>
  (list ?? []).filter((entry) => Object.values(entry).some((value) => value !== undefined));
