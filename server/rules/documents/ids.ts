import { documents } from '../../../src/catalogue';
import { editsEvent } from '../../../src/model/rights';
import type { Documents, Fields } from '../../contracts';
import { idIn, type Write } from './family';
import { clearingOf } from './remains';
import { editsRoom, isPlatformAdmin, runsCharacter } from './roles';
import type { Follow, Leave, Request } from './types';

/**
 * What an id stands for. Logs, pictures, cards and land lie under the bare ids of what they belong to, and stay when that is
 * gone: whoever calls something new by such an id would have them. So each id stands for one thing, and whoever ran
 * that may use it again.
 */
interface Kind {
  runs(request: Request, record: Fields): boolean;
  /** What says who runs it, for when it is gone. */
  rights(record: Fields): Fields;
}

const only =
  (...names: string[]): Kind['rights'] =>
  (record) =>
    Object.fromEntries(names.flatMap((name) => (name in record ? [[name, record[name]!]] : [])));

const kinds = {
  events: {
    runs: (request, event) => editsEvent(request.caller, { event }),
    rights: only('admins', 'promoter'),
  },
  rooms: {
    runs: editsRoom,
    rights: only('user', 'admin', 'event', 'company', 'father', 'noWalk'),
  },
  npcs: { runs: runsCharacter, rights: only('event', 'company') },
  'social-rooms': {
    runs: ({ caller }, card) => authorOf(card) === caller?.uid,
    rights: (card) => ({ user: { uid: authorOf(card) } }),
  },
} satisfies Record<string, Kind>;

type Name = keyof typeof kinds;
const names = Object.keys(kinds) as Name[];
/** What lies under their ids lies side by side. Nobody takes a character for a place. */
const alike = names.filter((name) => name !== 'npcs');

const authorOf = ({ user }: Fields) => idIn(user as Fields | undefined, 'uid');
const placeOf = (id: string) => `ids/${id}`;

/** Among the pictures of rooms lie those of characters. */
export const isFolder = (id: string): boolean => id === 'npcs';

/** Whether the caller may call something new of this kind so. */
export function isFree(request: Write, kind: Name, id: string): boolean {
  const { lookUp } = request;
  if (isFolder(id) || lookUp(clearingOf(kind, id))) return false;
  const gone = lookUp(placeOf(id));
  const beside = kind === 'npcs' ? [kind] : alike;
  const mayUse = (name: Name) => {
    const record = (name !== kind && lookUp(`${name}/${id}`)) || (gone?.[name] as Fields | undefined);
    return !record || kinds[name].runs(request, { ...record, id });
  };
  const isKnown = kind !== 'events' || gone?.events !== undefined;
  return isPlatformAdmin(request) || (beside.every(mayUse) && (isKnown || isNewWorld(request, id)));
}

/** Events have gone before anybody took note. Whoever runs one has all rooms in it, and its money. */
const isNewWorld = (request: Write, id: string): boolean =>
  !request.lookUp(`wallets/event_${id}`) &&
  request.find(documents.rooms().path, 'event', id).every((room) => editsRoom(request, room));

/** Somebody deletes what an id stood for. */
export const remember: Leave = (path, before, stores) => {
  const [kind, id, ...more] = path.split('/') as [Name, string, ...string[]];
  if (!more.length && names.includes(kind))
    stores.put(placeOf(id), { ...stores.lookUp(placeOf(id)), [kind]: kinds[kind].rights(before) });
};

/** A house is called as the land on which it will stand. */
export const landClaims: Follow = (path, _, lookUp) => {
  const [, world, id] = /^maps\/([^/]+)\/locations\/([^/]+)$/.exec(path) ?? [];
  if (world === undefined || lookUp(documents.rooms().at(id!).path)) return [];
  const known = lookUp(placeOf(id!));
  return known?.rooms ? [] : [[placeOf(id!), { ...known, rooms: { event: world } }]];
};

/** The same for land on which nothing stood before anybody took note. */
export async function claimLand(store: Documents, world: string): Promise<void> {
  const land = documents.mapPoints(world);
  for (const [id, fields] of await store.list(land.path)) {
    const about = [documents.rooms().at(id).path, placeOf(id)];
    const there = new Map(
      await Promise.all(about.map(async (path) => [path, await store.get(path)] as const)),
    );
    const claimed = landClaims(
      land.at(id).path,
      () => fields,
      (path) => there.get(path),
    );
    for (const [path, claim] of claimed) await store.set(path, claim);
  }
}
