import * as past from '../model/past';
import { documents } from './documents';
import type { CollectionPath } from './paths';

type Family = (stored: past.Fields, id: string, lost: past.Lost) => past.Fields;

/** Stands for any id. */
const ANY = '*';

const FAMILIES: readonly [Family, ...CollectionPath<unknown>[]][] = [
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

/**
 * A stored record as it would be written today, whenever that was: the one place where older forms are read. A record
 * of today comes back itself. What can't be read is left out, and the rest of the record serves.
 */
export function ofToday<T extends object>(path: string, stored: T): T {
  const end = path.lastIndexOf('/');
  const family = familyOf(path.slice(0, end));
  if (!family) return stored;
  const lost: past.Lost = (name, value) => {
    const complaint = `${path}: "${name}" can't be read and is left out.`;
    if (told.has(complaint) || told.size > 1000) return;
    told.add(complaint);
    console.warn(complaint, value);
  };
  return family(past.siteRelative(stored) as past.Fields, path.slice(end + 1), lost) as T;
}
