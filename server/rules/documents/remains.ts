import { documents, isId, type CollectionPath } from '../../../src/catalogue';
import { newId } from '../../../src/model/ids';
import type { ItemDocument } from '../../../src/model/item';
import { companyOf, worldOf } from '../../../src/model/rights';
import { pointOf } from '../../../src/model/spacial';
import type { Fields } from '../../contracts';
import { keptBy } from '../../wealth/containers';
import {
  bagOf,
  companyStockOf,
  containerOf,
  roomOf,
  stockOf,
  whereabouts,
  type Place,
} from '../../wealth/places';
import { idIn } from './family';
import type { Leave, Leaving } from './types';
import { hasWorth } from './wealth';

/** Where it stands what is still to be cleared away: the server alone reads and writes it. */
export const CLEARING = 'clearing';

/** What is left of something that somebody has deleted, and in which others keep things. */
export interface Remains {
  /** Who has deleted it: it is cleared away in their line. */
  by: string;
  /** Gets what is nobody's own. */
  company: string;
  /** Where a chest stood, and how many things have fallen out of it. */
  spot?: { room: string; space: string | number; x: number; y: number; z: number; fallen: number };
  /** Where things lie, those first that are named last. */
  lists: List[];
  /** How often it was worked on. */
  turns: number;
}

interface List {
  path: string;
  /** In a container only those that know that they lie there; others of the same name may stand elsewhere. */
  home: string;
  /** The last one that was seen to. */
  after: string;
}

/**
 * Somebody deletes a record in which others keep things. A chest leaves them where it stood; a room and a vendor give back
 * what is worth something to whom it belongs. What belonged to a room alone goes with it. What is too much for one step
 * is noted, and done piece by piece (`server/wealth/clearing.ts`).
 */
export const remains: Leave = (path, before, stores, by) => {
  const [family, id, , item, ...more] = path.split('/') as [string, string, ...string[]];
  const left: Remains = { by, company: '', lists: [], turns: 0 };
  if (family === 'roomObjects' && item && !more.length) {
    const inside = insideOf(before, item, roomOf(id));
    if (!inside) return;
    const { x, y, z } = pointOf((before as ItemDocument).position);
    const spot = { room: id, space: (before as ItemDocument).space ?? '', x, y, z, fallen: 0 };
    const company = companyOf(stores.lookUp(documents.rooms().at(id).path) ?? {});
    clear(`${CLEARING}/${newId()}`, { ...left, company, spot, lists: [inside] }, stores);
  } else if (item) return;
  else if (family === 'npcs') clear(clearingOf(family, id), { ...left, lists: [all(stockOf(id))] }, stores);
  else if (family === 'rooms') {
    for (const own of belongingTo(id, before, stores)) stores.put(own, undefined);
    clear(clearingOf(family, id), { ...left, company: companyOf(before), lists: [all(roomOf(id))] }, stores);
  }
};

/** Where it stands that a place is still being cleared: until then nobody founds it anew. */
export const clearingOf = (family: string, id: string) => `${CLEARING}/${family}_${id}`;

const all = ({ path }: Place): List => ({ path, home: '', after: '' });

/** A card under the room's id may open something else, and land may be somebody's. */
function belongingTo(room: string, before: Fields, { lookUp }: Leaving): string[] {
  const card = documents.socialEntries().at(room).path;
  const plot = documents.mapPoints(worldOf(before)).at(room).path;
  const [shown, land] = [lookUp(card), lookUp(plot)];
  return [...(shown && shown.kind !== 'link' ? [card] : []), ...(land && !land.owner ? [plot] : [])];
}

/** Goes on with what is left, as far as there is room in this step, and notes the rest at `place`. */
export function clear(place: string, { lists: before, turns, ...left }: Remains, stores: Leaving): void {
  const lists = before.map((list) => ({ ...list }));
  const spot = left.spot && { ...left.spot };
  while (lists.length && !stores.isFull) {
    const list = lists.at(-1)!;
    const some = stores.some(list.path, list.after);
    if (!some.length) lists.pop();
    for (const [id, thing] of some) {
      list.after = id;
      const { room } = thing;
      if (list.home && room && room !== list.home) continue;
      const inside = insideOf(thing, id, placeAt(list.path));
      if (inside) lists.push(inside);
      takeAway(`${list.path}/${id}`, { ...thing, objectId: id } as ItemDocument, { ...left, spot }, stores);
      // Not before one is done: where they are heavy, reading them fills the step, and it would never end.
      if (stores.isFull) break;
    }
  }
  const rest = lists.length && { ...left, ...(spot && { spot }), lists, turns: turns + 1 };
  if (rest || turns) stores.put(place, rest ? (rest as unknown as Fields) : undefined);
}

const placeAt = (path: string): Pick<Place, 'path' | 'arrival'> => {
  const room = /^roomObjects\/([^/]+)\/itens$/.exec(path)?.[1];
  return room === undefined ? { path, arrival: {} } : roomOf(room);
};

/** What lies in a thing, if it is a container. */
function insideOf(thing: Fields, id: string, at: Pick<Place, 'path' | 'arrival'>): List | undefined {
  const place = keptBy(thing as Partial<ItemDocument> as ItemDocument, id);
  return place === undefined ? undefined : { ...all(containerOf(place)), home: whereabouts(at) };
}

type Whose = Pick<Remains, 'company' | 'spot'>;

function takeAway(path: string, thing: ItemDocument, { company, spot }: Whose, stores: Leaving): void {
  stores.put(path, undefined);
  // A room that is gone holds nothing any more.
  if (spot && stores.lookUp(documents.rooms().at(spot.room).path))
    return put(roomOf(spot.room), { ...thing, ...fallenTo(spot) }, stores);
  // What anybody can make as many of as they like fills nobody's bag.
  const heir = hasWorth(thing as Fields) && heirOf(thing, company, stores);
  if (heir) put(heir, { ...thing, static: false, space: '' }, stores);
}

/** Side by side, so that each can be reached. */
const APART = 0.5;
const IN_A_ROW = 5;

function fallenTo(spot: NonNullable<Remains['spot']>): Partial<ItemDocument> {
  const at = spot.fallen++;
  const { x, y, z } = spot;
  const position = { x: x + (at % IN_A_ROW) * APART, y: y + Math.floor(at / IN_A_ROW) * APART, z };
  return { position, space: spot.space } as Partial<ItemDocument>;
}

/** What is nobody's own in a company's room is the company's. */
function heirOf(thing: ItemDocument, company: string, { lookUp }: Leaving): Place | undefined {
  const isThere = (everybody: CollectionPath<unknown>, id: string) =>
    isId(id) && lookUp(everybody.at(id).path);
  const owner = idIn(thing as Fields, 'owner');
  if (owner) return isThere(documents.users(), owner) ? bagOf(owner) : undefined;
  return isThere(documents.companies(), company) ? companyStockOf(company) : undefined;
}

function put({ path, arrival }: Place, thing: ItemDocument, stores: Leaving): void {
  const objectId = stores.lookUp(`${path}/${thing.objectId}`) ? newId() : thing.objectId!;
  stores.put(`${path}/${objectId}`, { ...thing, ...arrival, objectId } as unknown as Fields);
}
