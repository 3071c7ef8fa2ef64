import { withPlaces } from './traces';

export type Fields = Record<string, unknown>;

/** Hears what is left out, since nobody can tell what it should say. */
export type Lost = (name: string, value: unknown) => void;

/**
 * Reads a stored value the way it is written today. One that is written so comes back itself, and nothing is copied;
 * undefined: there is none.
 */
export type Form = (value: unknown, lost: Lost) => unknown;

export const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Ids and names were numbers at times. */
export const text: Form = (value) => {
  if (typeof value === 'string') return value;
  return typeof value === 'number' ? String(value) : undefined;
};

/** Queries compare with what is stored: whoever looks for an id asks for both of its forms. */
export function formsOfId(value: unknown): [string, number] | undefined {
  const isNumber = typeof value === 'string' && /^[1-9]\d*$/.test(value);
  return isNumber && Number.isSafeInteger(Number(value)) ? [value, Number(value)] : undefined;
}

export const number: Form = (value) => {
  const read = typeof value === 'string' && value.trim() ? Number(value) : value;
  return Number.isFinite(read) ? read : undefined;
};

export const anything: Form = (value) => value ?? undefined;

/** Fields that no form stands for stay as they are, unless `others` reads them. */
export function fields(forms: Record<string, Form>, others?: Form): Form {
  const known = new Map(Object.entries(forms));
  return (value, lost) => {
    if (!isFields(value)) return undefined;
    let read = value;
    for (const name in value) {
      const form = known.get(name) ?? others;
      const was = value[name];
      const is = form ? form(was, lost) : was;
      if (is === was) continue;
      if (read === value) read = { ...value };
      if (is !== undefined) read[name] = is;
      else {
        delete read[name];
        if (says(was)) lost(name, was);
      }
    }
    return read;
  };
}

/**
 * The entries of a list that say something: nobody who shows them meets one that is empty, or that nobody can read. Those
 * keep their places in what is stored. Some lists were kept as maps by number.
 */
export const entries =
  (entry: Form): Form =>
  (value, lost) => {
    const stored = entriesIn(value);
    if (!stored) return undefined;
    const places: number[] = [];
    const read = stored.flatMap((each, place) => {
      const is = entry(each, lost);
      if (is === undefined && says(each)) lost(`entry ${place}`, each);
      if (is === undefined || is === '' || (isFields(is) && !Object.keys(is).length)) return [];
      places.push(place);
      return [is];
    });
    const isSame = read.length === stored.length && read.every((each, place) => each === stored[place]);
    return isSame ? stored : withPlaces(read, places);
  };

/** The same where places are names: what stands in the list is known by its number, and `empty` stands for a hole. */
export const list =
  (entry: Form, empty: () => unknown = () => ({})): Form =>
  (value, lost) => {
    const entries = entriesIn(value);
    return (
      entries &&
      changed(entries, (each, place) => {
        const is = entry(each, lost);
        if (is !== undefined) return is;
        if (says(each)) lost(`entry ${place}`, each);
        return empty();
      })
    );
  };

/** The list itself while nothing in it changes. */
export function changed<T>(entries: T[], next: (entry: T, place: number) => T): T[] {
  let read = entries;
  for (let place = 0; place < entries.length; place++) {
    const is = next(entries[place]!, place);
    if (is === entries[place]) continue;
    if (read === entries) read = [...entries];
    read[place] = is;
  }
  return read;
}

export const texts = entries(text);
export const records = list(fields({}));

/** The same form for several fields. */
export const all = (form: Form, ...names: string[]): Record<string, Form> =>
  Object.fromEntries(names.map((name) => [name, form]));

export const numbers = (...names: string[]) => fields(all(number, ...names));
export const point = numbers('x', 'y', 'z');

/** Null and the empty text say that there is nothing. */
const says = (value: unknown) => value !== null && value !== undefined && value !== '';

/** Numbers beyond are ids, and stand in their order. */
const MOST_PLACES = 10_000;

export function entriesIn(value: unknown): unknown[] | undefined {
  if (Array.isArray(value)) return value as unknown[];
  const names = isFields(value) ? Object.keys(value) : [];
  if (!names.length || !names.every((name) => /^\d+$/.test(name))) return undefined;
  const last = Math.max(...names.map(Number));
  const stored = value as Fields;
  return last < MOST_PLACES
    ? Array.from({ length: last + 1 }, (_, place) => stored[place])
    : Object.values(stored);
}
