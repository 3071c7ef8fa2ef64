import { sameValue } from '../model/merge';
import * as past from '../model/past';
import { documents } from './documents';
import { realtime, type CollectionPath, type RealtimePath } from './paths';
import { realtimePaths } from './realtime';

type Family = (stored: past.Fields, id: string, lost: past.Lost) => past.Fields;
/** Entries of lists under keys may be left out: nothing moves there. */
type Entries = (...stored: Parameters<Family>) => past.Fields | undefined;

/** Stands for any id. */
const ANY = '*';

/** What there is of records that were written differently in earlier years, with the places where they are. */
export const FAMILIES: readonly [Family, ...CollectionPath<unknown>[]][] = [
  [past.roomOfToday, documents.rooms(), documents.favouriteRooms(ANY)],
  [
    past.thingOfToday,
    documents.roomItems(ANY),
    documents.bag(ANY),
    documents.container(ANY),
    documents.companyStock(ANY),
    documents.companyDresses(ANY),
    documents.vendorStock(ANY),
  ],
  [
    past.userOfToday,
    documents.users(),
    documents.eventMembers(ANY),
    documents.companyWorkers(ANY),
    documents.contacts(ANY),
    documents.follows(ANY),
    documents.followers(ANY),
  ],
  [past.skillsOfToday, documents.userSkills(ANY)],
  [past.recipeOfToday, documents.recipes(ANY)],
  [past.eventOfToday, documents.events()],
  [past.companyOfToday, documents.companies()],
  [past.characterOfToday, documents.npcs(), documents.companyNpcs(ANY)],
  [
    past.questOfToday,
    documents.quests(),
    documents.companyQuests(ANY),
    documents.worldQuests(),
    documents.userQuests(ANY),
  ],
  [past.appointmentOfToday, documents.agenda(), documents.calendar(ANY)],
  [past.mediaPackOfToday, documents.mediaPacks()],
  [past.cardOfToday, documents.socialEntries()],
  [past.commentOfToday, documents.roomComments(ANY)],
  [past.viewOfToday, documents.userRoomViews(ANY)],
  [past.siteOfToday, documents.companyLandings(), documents.companySites(ANY)],
  [past.wheelOfToday, documents.roulettes()],
  [past.playerOfToday, documents.roulettePlayers(ANY)],
];

const LISTS: readonly [Entries, ...RealtimePath<unknown>[]][] = [
  [past.noticeOfToday, realtimePaths.userNotifications(ANY)],
  [past.broadcastOfToday, realtimePaths.roomNotifications(ANY)],
  [past.eventNoticeOfToday, realtimePaths.eventNotifications(ANY)],
  [
    past.messageOfToday,
    realtimePaths.userChat(ANY),
    realtimePaths.proximityChat(ANY),
    realtimePaths.eventQuestions(ANY),
    realtimePaths.roomChat(ANY, ANY),
  ],
  [past.emojiOfToday, realtimePaths.eventEmojis(ANY)],
  [past.photoOfToday, realtimePaths.gallery(ANY)],
  [past.wallImageOfToday, realtimePaths.photoWall(ANY)],
  [past.stayOfToday, realtime('roomLog', ANY, ANY)],
];

const patternOf = (collection: string) =>
  collection
    .split('/')
    .map((name, place) => (place % 2 ? ANY : name))
    .join('/');

const byPattern = new Map(
  FAMILIES.flatMap(([family, ...places]) => places.map(({ path }) => [patternOf(path), family] as const)),
);

/** By collection, since most records are read among their like. */
const known = new Map<string, Family | undefined>();

function familyOf(collection: string): Family | undefined {
  if (known.has(collection)) return known.get(collection);
  if (known.size > 10_000) known.clear();
  const family = byPattern.get(patternOf(collection));
  known.set(collection, family);
  return family;
}

/** Nobody needs to read the same complaint twice. */
const told = new Set<string>();

function complainAt(path: string): past.Lost {
  return (name, value) => {
    const complaint = `${path}: "${name}" can't be read and is left out.`;
    if (told.has(complaint) || told.size > 1000) return;
    told.add(complaint);
    console.warn(complaint, value);
  };
}

const nameIn = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/**
 * A stored record as it would be written today, whenever that was: the one place where older forms are read. A record
 * of today comes back itself. What can't be read is left out, and the rest of the record serves.
 */
export function ofToday<T extends object>(path: string, stored: T): T {
  const family = familyOf(path.slice(0, path.lastIndexOf('/')));
  if (!family) return stored;
  return family(past.siteRelative(stored) as past.Fields, nameIn(path), complainAt(path)) as T;
}

const lists = LISTS.flatMap(([read, ...places]) =>
  places.map(({ path }) => ({ read, names: path.split('/') })),
);

/** The same for a value of the realtime store, be it an entry, a list or several of them; null where nothing can be read. */
export function valueOfToday<T>(path: string, stored: T | null): T | null {
  const names = path.split('/');
  const list = lists.find(
    (one) =>
      names.length <= one.names.length + 1 &&
      one.names.every((name, at) => name === ANY || at >= names.length || name === names[at]),
  );
  const value: unknown = past.siteRelative(stored);
  return (list ? readBelow(path, value, list.names.length + 1 - names.length, list.read) : value) as T | null;
}

function readBelow(path: string, value: unknown, depth: number, read: Entries): unknown {
  if (value === null) return null;
  if (typeof value !== 'object') {
    complainAt(path)('value', value);
    return null;
  }
  if (!depth) return read(value as past.Fields, nameIn(path), complainAt(path)) ?? null;
  // The store hands out entries with small numbers as a list with holes.
  const entries = Object.entries(value).map(([key, entry]: [string, unknown]) => ({
    ...{ key, entry },
    is: readBelow(`${path}/${key}`, entry, depth - 1, read),
  }));
  if (!Array.isArray(value) && entries.every(({ entry, is }) => is === entry)) return value;
  return Object.fromEntries(entries.flatMap(({ key, is }) => (is === null ? [] : [[key, is]])));
}

/** What is stored of a record that was read in the form of today and then changed: the rest stays as it is written. */
export const asStored = <T extends object>(path: string, stored: object, changed: T): T =>
  past.asStored(stored as past.Fields, changed as past.Fields, (one) => ofToday(path, one)) as T;

/** The same for single fields: what is to be written of them, and of others that hang together with them. */
export function changesAsStored<T extends object>(path: string, stored: object, fields: T): T {
  const next = asStored(path, stored, { ...ofToday(path, stored), ...fields });
  const was = stored as past.Fields;
  return Object.fromEntries(
    Object.entries(next).filter(([name, is]) => name in fields || !sameValue(is, was[name])),
  ) as T;
}

/** A stored record with today's fields in place of those that older ones had. */
export const renewed = <T extends object>(path: string, stored: T): T =>
  past.renewed(stored as past.Fields, ofToday(path, stored) as past.Fields) as T;
