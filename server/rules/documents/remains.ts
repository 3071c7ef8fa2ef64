import { documents, isId, type CollectionPath } from '../../../src/catalogue';
import { newId } from '../../../src/model/ids';
import type { ItemDocument } from '../../../src/model/item';
import { companyOf, worldOf } from '../../../src/model/rights';
import { pointOf } from '../../../src/model/spacial';
import type { Fields } from '../../contracts';
import { keptBy } from '../../wealth/containers';
import { bagOf, companyStockOf, containerOf, roomOf, stockOf, type Place } from '../../wealth/places';
import type { Leave, Request } from './types';
import { hasWorth } from './wealth';

type Stores = Pick<Request, 'lookUp' | 'find'>;
type Writes = ReturnType<Leave>;

/**
 * Somebody deletes a record in which others keep things. A chest leaves them where it stood; a room and a vendor give back
 * what is worth something to whom it belongs. What belonged to a room alone goes with it.
 */
export const remains: Leave = (path, before, stores) => {
  const [family, id, , item, ...more] = path.split('/') as [string, string, ...string[]];
  if (family === 'roomObjects' && item && !more.length)
    return spilt({ ...before, objectId: item }, id, stores);
  if (item) return [];
  if (family === 'npcs') return thingsIn(stockOf(id), stores).flatMap((one) => givenBack(one, stores));
  return family === 'rooms' ? clearedAway(id, before, stores) : [];
};

type Thing = [path: string, thing: ItemDocument];

const thingsIn = ({ path }: Place, { find }: Stores): Thing[] =>
  (find(path) as ItemDocument[]).flatMap((thing) =>
    isId(String(thing.objectId ?? '')) ? [[`${path}/${thing.objectId}`, thing]] : [],
  );

function insideOf(thing: ItemDocument, room: string, stores: Stores): Thing[] {
  const place = keptBy(thing, thing.objectId!);
  const inside = place ? thingsIn(containerOf(place), stores) : [];
  return inside.filter(([, { room: home }]) => !home || home === room);
}

/** Side by side, so that each can be reached. */
const APART = 0.5;
const IN_A_ROW = 5;

function spilt(chest: ItemDocument, room: string, stores: Stores): Writes {
  const floor = roomOf(room);
  const { x, y, z } = pointOf(chest.position);
  return insideOf(chest, room, stores).flatMap(([path, thing], at) => {
    const position = { x: x + (at % IN_A_ROW) * APART, y: y + Math.floor(at / IN_A_ROW) * APART, z };
    const left = { ...thing, ...floor.arrival, position, space: chest.space ?? '' };
    return moved(path, floor, left, stores);
  });
}

function clearedAway(room: string, before: Fields, stores: Stores): Writes {
  const standing = thingsIn(roomOf(room), stores);
  const all = standing.flatMap((one) => [one, ...insideOf(one[1], room, stores)]);
  const plot = documents.mapPoints(worldOf(before)).at(room).path;
  const own = [documents.socialEntries().at(room).path, ...(stores.lookUp(plot)?.owner ? [] : [plot])];
  return [
    ...[...all.map(([path]) => path), ...own.filter(stores.lookUp)].map((path) => [path, undefined] as const),
    ...all.flatMap((one) => givenBack(one, stores, companyOf(before))),
  ];
}

function givenBack([path, thing]: Thing, stores: Stores, company = ''): Writes {
  // What anybody can make as many of as they like fills nobody's bag.
  const heir = hasWorth(thing as Fields) && heirOf(thing, company, stores);
  return heir ? moved(path, heir, { ...thing, ...heir.arrival, static: false, space: '' }, stores) : [];
}

/** What is nobody's own in a company's room is the company's. */
function heirOf(thing: ItemDocument, company: string, { lookUp }: Stores): Place | undefined {
  const isThere = (all: CollectionPath<unknown>, id: string) => isId(id) && lookUp(all.at(id).path);
  const owner = String(thing.owner || '');
  if (owner) return isThere(documents.users(), owner) ? bagOf(owner) : undefined;
  return isThere(documents.companies(), company) ? companyStockOf(company) : undefined;
}

function moved(from: string, to: Place, thing: ItemDocument, { lookUp }: Stores): Writes {
  const objectId = lookUp(`${to.path}/${thing.objectId}`) ? newId() : thing.objectId!;
  return [
    [from, undefined],
    [`${to.path}/${objectId}`, { ...thing, objectId } as unknown as Fields],
  ];
}
