import { WORKER_GROUPS, type CompanyDocument } from './company';
import type { EventDocument } from './event';
import { idText, isGuest } from './ids';
import type { ItemDocument } from './item';
import type { MapPoint } from './map-point';
import { DEFAULT_WORLD, KEY_RECIPE, platform } from './platform';
import type { Wording } from './texts/wording';
import type { RoomRecord } from './room';

/** Whoever asks. Nobody and guests have no rights over things that last. */
export type Person = { readonly uid: string } | null | undefined;

/** A room with what its key is called. */
export type Lock = Partial<Pick<RoomRecord, 'id' | 'key'>>;

interface Named {
  readonly name?: string;
  /** The name in other languages: pages know it by the reader's. */
  readonly wording?: readonly Wording[];
}

/** What somebody carries. The server knows its records, pages the items they make of them. */
export type Bag = readonly {
  readonly name?: string;
  readonly recipeId?: string;
  readonly param?: object;
}[];

/** The records that decide who may do what at a place. One that is missing gives no rights. */
export interface Grounds {
  readonly room?: Lock & Pick<RoomRecord, 'user' | 'admin'>;
  /** The room's plot on the world map. */
  readonly plot?: Pick<MapPoint, 'owner'>;
  readonly event?: Pick<EventDocument, 'admins' | 'promoter' | 'banned'>;
  readonly company?: Pick<CompanyDocument, 'workers'>;
  /** The default world: who administers it administers the platform. */
  readonly home?: Pick<EventDocument, 'admins'>;
}

const hasAccount = (person: Person): person is { uid: string } =>
  Boolean(person?.uid) && !isGuest(person!.uid);

/** Ids stand in records as text or as numbers, and lists may be missing or damaged. */
const lists = (ids: unknown, { uid }: { uid: string }) =>
  Array.isArray(ids) && ids.some((id) => String(id) === uid);

export function runsPlatform(person: Person, { home }: Pick<Grounds, 'home'>): boolean {
  return hasAccount(person) && (person.uid === platform.administrator || lists(home?.admins, person));
}

/** Everything that happens in an event: its people, rooms, recipes and plots. */
export function runsEvent(person: Person, grounds: Pick<Grounds, 'event' | 'home'>): boolean {
  return hasAccount(person) && (lists(grounds.event?.admins, person) || runsPlatform(person, grounds));
}

/** Whoever runs the event has sent them away until they are called back. Nobody shuts out those who run it. */
export function isBanned(
  person: Person,
  grounds: { readonly event?: Pick<EventDocument, 'admins' | 'banned'> } & Pick<Grounds, 'home'>,
): boolean {
  return Boolean(person?.uid) && lists(grounds.event?.banned, person!) && !runsEvent(person, grounds);
}

/** The event's own record, which its promoter keeps too. */
export function editsEvent(person: Person, grounds: Pick<Grounds, 'event' | 'home'>): boolean {
  return (hasAccount(person) && grounds.event?.promoter === person.uid) || runsEvent(person, grounds);
}

/**
 * The world that a room, a character or a thing belongs to: the platform's own where none is named. Everybody asks here.
 * A record that rules and functions read in two ways would have the rights of one world and the riches of another.
 */
export const worldOf = (record: { event?: unknown } | undefined): string =>
  idText(record?.event) || DEFAULT_WORLD;

/** The company whose boards hang in a room: the platform's own where none is named. */
export const companyOf = ({ company }: { company?: unknown }): string => idText(company) || platform.company;

/** One of the company's people, as its own record has them: its administrators write that, while anybody signs up. */
export const worksFor = (person: Person, grounds: Pick<Grounds, 'company' | 'home'>): boolean =>
  workerIn(person, grounds) !== undefined || runsPlatform(person, grounds);

export const runsCompany = (person: Person, grounds: Pick<Grounds, 'company' | 'home'>): boolean =>
  workerIn(person, grounds)?.admin === true || runsPlatform(person, grounds);

type Staff = Pick<CompanyDocument, 'workers'>;

/**
 * What somebody who administers a company may make of its people: each in a group that there is, and oneself still among
 * those who administer it. One slip would lock them out otherwise.
 */
export function mayStaff(
  person: Person,
  { company, home }: Pick<Grounds, 'company' | 'home'>,
  after: Staff,
): boolean {
  if (runsPlatform(person, { home })) return true;
  const groupsOf = ({ workers }: Staff = {}) => (workers ?? []).map((worker) => worker?.kind);
  const known = new Set<unknown>([...WORKER_GROUPS, undefined, ...groupsOf(company)]);
  return (
    workerIn(person, { company: after })?.admin === true && groupsOf(after).every((kind) => known.has(kind))
  );
}

function workerIn(person: Person, { company }: Pick<Grounds, 'company'>) {
  const workers: unknown = company?.workers;
  if (!hasAccount(person) || !Array.isArray(workers)) return undefined;
  const own = (workers as ({ uid?: string; admin?: boolean } | null)[]).filter(
    (one) => one?.uid === person.uid,
  );
  // A list may name somebody twice.
  return own.find((one) => one?.admin === true) ?? own[0] ?? undefined;
}

/** Changes the room and what stands in it: its owner and administrators, the plot's owner, the event's and company's. */
export function editsRoom(person: Person, grounds: Grounds): boolean {
  const { room } = grounds;
  if (!room || !hasAccount(person)) return false;
  return (
    room.user === person.uid ||
    lists(room.admin, person) ||
    grounds.plot?.owner === person.uid ||
    runsEvent(person, grounds) ||
    runsCompany(person, grounds)
  );
}

/** A table at which people only sit is a part of the room that it stands in: whoever changes that changes the table. */
export const roomOfTable = ({ noWalk, father }: Pick<RoomRecord, 'noWalk' | 'father'>): string | undefined =>
  noWalk ? father : undefined;

/**
 * Whether somebody opens a door. Its key names a recipe of the world: what is made by it opens the door, whatever it is
 * called by now. Anybody gives their things any name, so that alone opens nothing. Keys made for one door or room say so
 * in `param` instead, and a key may be somebody's own id. Rooms have keys of their own (`opensRoom`).
 */
export function holdsKey(
  person: Person,
  key: string | undefined,
  bag: Bag = [],
  recipes: readonly (Named & { readonly id?: unknown })[] = [],
): boolean {
  if (!key || !hasAccount(person)) return false;
  const makes = recipes.filter((recipe) => isCalled(recipe, key)).map(({ id }) => String(id));
  return (
    person.uid === key || bag.some((item) => makes.includes(item.recipeId ?? '') || madeFor(item) === key)
  );
}

/** The door or room that a key says it is for. Only the server writes that (`makesWorth` in its rules). */
export function madeFor({ recipeId, param }: Bag[number]): unknown {
  const { door, room } = (param ?? {}) as { door?: unknown; room?: unknown };
  return recipeId === KEY_RECIPE ? door || room : undefined;
}

/** Also where its name is read in another language. */
const isCalled = ({ name, wording = [] }: Named, key: string): boolean =>
  name === key || wording.map(Object.values).some((texts) => texts.includes(name) && texts.includes(key));

/** Where in a bag the keys of a room lie: fields with their values. Whoever searches a bag looks for these alone. */
export const signsOfKey = ({ id }: Lock): [field: string, value: string][] =>
  id ? [['param.room', id]] : [];

/**
 * Whether somebody carries the key of a room. A key is known by the room that it was made for, whatever lock and key
 * are called: things may have any name.
 */
export function opensRoom(person: Person, { id, key }: Lock, bag: Bag = []): boolean {
  return Boolean(key && id) && hasAccount(person) && bag.some((item) => roomOfKey(item) === id);
}

/** The room that a thing is the key of. */
export function roomOfKey({ recipeId, param }: Bag[number]): string | undefined {
  const { room } = (param ?? {}) as { room?: unknown };
  return recipeId === KEY_RECIPE && typeof room === 'string' && room ? room : undefined;
}

/** Looks after what goes on in the room: locks it, gives the word, removes people. Its key is enough for that. */
export function runsRoom(person: Person, grounds: Grounds, bag?: Bag): boolean {
  return editsRoom(person, grounds) || opensRoom(person, grounds.room ?? {}, bag);
}

export function ownsItem(
  person: Person,
  item: Partial<Pick<ItemDocument, 'owner' | 'admin'>> | null | undefined,
): boolean {
  return hasAccount(person) && (item?.owner === person.uid || lists(item?.admin, person));
}
