import { placesBefore, sameValue } from '../merge';
import { entriesIn, isFields, type Fields } from './forms';
import { BEFORE_LISTS } from './things';

/** These were read as a part of `triggers`. Once those are stored they go, or they would be read again. */
const IN_TRIGGERS = [...BEFORE_LISTS, 'link'];

/**
 * What is stored of a value that was `read` in the form of today and then changed. Whatever nobody has changed stays as
 * it was written, inside lists and maps too, and so does what nobody can read.
 */
export function asStored(stored: unknown, read: unknown, changed: unknown): unknown {
  if (stored === read) return changed;
  if (sameValue(read, changed)) return stored;
  if (Array.isArray(changed)) return listAsStored(stored, read, changed);
  return isFields(stored) && isFields(read) && isFields(changed)
    ? fieldsAsStored(stored, read, changed)
    : changed;
}

function fieldsAsStored(stored: Fields, read: Fields, changed: Fields): Fields {
  const next = { ...stored };
  for (const name of new Set([...Object.keys(read), ...Object.keys(changed)])) {
    const is = asStored(stored[name], read[name], changed[name]);
    if (is === undefined) delete next[name];
    else next[name] = is;
  }
  if (sameValue(read['triggers'], changed['triggers'])) return next;
  for (const name of IN_TRIGGERS) {
    if (changed[name] === undefined) delete next[name];
    else next[name] = changed[name];
  }
  return next;
}

function listAsStored(stored: unknown, read: unknown, changed: unknown[]): unknown[] | Fields {
  const entries = entriesIn(stored) ?? [];
  // None of it could be read: what is new comes after it.
  if (!Array.isArray(read)) return [...entries.map((entry) => entry ?? null), ...changed];
  const places = placesBefore(read, changed);
  const next = changed.map((entry, at) => {
    const place = places[at];
    return place === undefined ? entry : asStored(entries[place], read[place], entry);
  });
  // A list that is kept as a map by number has no entry where nothing stands.
  return Array.isArray(stored)
    ? next
    : Object.fromEntries(next.flatMap((entry, at) => (entry === undefined ? [] : [[at, entry]])));
}

/** A record in the form of today, in which it was `read`, with what nobody can read as it is `stored`. */
export function renewed(stored: unknown, read: unknown): unknown {
  if (read === undefined || stored === read) return stored;
  if (Array.isArray(read)) {
    const entries = entriesIn(stored) ?? [];
    return read.map((entry, place) => {
      const was = entries[place] ?? null;
      return isFields(entry) === isFields(was) && entry !== '' ? renewed(was, entry) : was;
    });
  }
  if (!isFields(read) || !isFields(stored)) return read;
  const kept = Object.keys(stored).filter((name) => !BEFORE_LISTS.includes(name) || name in read);
  const names = new Set([...kept, ...Object.keys(read)]);
  return Object.fromEntries([...names].map((name) => [name, renewed(stored[name], read[name])]));
}
