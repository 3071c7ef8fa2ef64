import { placesBefore, sameValue } from '../merge';
import { entriesIn, isFields, type Fields } from './forms';
import { isMade, namesMovedIn, placesIn } from './traces';

/** Where the entries of a list stood in it before it was changed; undefined for new ones. */
type Places = (before: unknown[], after: unknown[]) => (number | undefined)[];

/**
 * What is stored of a record that was read in the form of today and then changed. Whatever nobody has changed stays as it
 * was written, inside lists and maps too, and so does what nobody can read.
 */
export function asStored(stored: Fields, changed: Fields, ofToday: (stored: Fields) => Fields): Fields {
  const next = written(stored, ofToday(stored), changed, placesBefore) as Fields;
  if (next === changed) return changed;
  // Some of it is read from other fields, as the name of what is known by its place: it stays when those are changed.
  const inPlace: Places = (before, after) => after.map((_, at) => (at < before.length ? at : undefined));
  return written(next, ofToday(next), changed, inPlace) as Fields;
}

function written(stored: unknown, read: unknown, changed: unknown, places: Places): unknown {
  if (stored === read) return changed;
  if (sameValue(read, changed)) return stored;
  if (isMade(read)) return changed;
  if (Array.isArray(changed)) return writtenList(stored, read, changed, places);
  return isFields(stored) && isFields(read) && isFields(changed)
    ? writtenRecord(stored, read, changed, places)
    : changed;
}

function writtenRecord(stored: Fields, read: Fields, changed: Fields, places: Places): Fields {
  const moved = namesMovedIn(read);
  // One of them in the form of today beside another in the older one would say something else.
  const isMoved = moved.some((name) => !sameValue(read[name], changed[name]));
  const next = isMoved ? fieldsRenewed(stored, read, moved) : { ...stored };
  for (const name of new Set([...Object.keys(read), ...Object.keys(changed)])) {
    const is = written(next[name], read[name], changed[name], places);
    if (is === undefined) delete next[name];
    else next[name] = is;
  }
  return next;
}

function writtenList(
  stored: unknown,
  read: unknown,
  changed: unknown[],
  placesOf: Places,
): unknown[] | Fields {
  const entries = entriesIn(stored);
  if (!entries) return changed;
  const known = Array.isArray(read) ? (read as unknown[]) : [];
  const places = placesIn(known);
  const before = placesOf(known, changed);
  const isRead = new Set(places);
  const next: unknown[] = [];
  let at = 0;
  const keepUnread = (end: number) => {
    for (; at < end; at++) if (!isRead.has(at)) next.push(entries[at]);
  };
  for (const [now, entry] of changed.entries()) {
    const was = before[now];
    if (was === undefined) next.push(entry);
    else {
      keepUnread(places[was]!);
      next.push(written(entries[places[was]!], known[was], entry, placesOf));
    }
  }
  keepUnread(entries.length);
  // A list that is kept as a map by number has no entry where nothing stands.
  return Array.isArray(stored)
    ? next
    : Object.fromEntries(next.flatMap((entry, place) => (entry === undefined ? [] : [[place, entry]])));
}

/** A record with what older fields said in those of today, as it was `read`. All else stays as it is stored. */
export const renewed = (stored: Fields, read: Fields): Fields =>
  fieldsRenewed(stored, read, namesMovedIn(read));

function inForm(stored: unknown, read: unknown): unknown {
  if (read === undefined || stored === read) return stored;
  if (Array.isArray(read)) return isMade(read) ? read : listInForm(entriesIn(stored), read as unknown[]);
  if (!isFields(read) || !isFields(stored)) return read;
  return fieldsRenewed(stored, read, [...Object.keys(stored), ...Object.keys(read)]);
}

function fieldsRenewed(stored: Fields, read: Fields, names: readonly string[]): Fields {
  const next = { ...stored };
  for (const name of names) {
    if (read[name] !== undefined) next[name] = inForm(stored[name], read[name]);
    else if (namesMovedIn(read).includes(name)) delete next[name];
  }
  return next;
}

function listInForm(entries: unknown[] | undefined, read: unknown[]): unknown[] {
  if (!entries) return read;
  const known = new Map(placesIn(read).map((place, at) => [place, read[at]]));
  return entries.map((entry = null, place) => {
    const is = known.get(place);
    // What stands for a hole is not stored.
    return is !== '' && isFields(is) === isFields(entry) ? inForm(entry, is) : entry;
  });
}
