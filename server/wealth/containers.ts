import { documents, isId } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import type { RoomRecord } from '../../src/model/room';
import type { Fields } from '../contracts';
import type { Deal } from './deal';
import { containerOf, type Place } from './places';
import { Refusal } from './refusal';

/** Where the room of a container would be noted that somebody carries. */
const CARRIED = 'carried';

/**
 * The inside of a container that stands in a room: whoever comes in may open it. Nobody reaches into one that stands
 * elsewhere, lies in a bag or is no container at all.
 */
export async function insideOf(deal: Deal, room: string, container: string): Promise<Place> {
  const thing =
    ((await deal.get(documents.roomItems(room).at(container).path)) as ItemDocument | undefined) ??
    (await fixture(deal, room, container));
  const place = thing && keptBy(thing, container);
  if (!place) throw new Refusal('gone');
  return containerOf(place, room);
}

/** Older things stand in the room's own record. */
async function fixture(deal: Deal, room: string, id: string): Promise<ItemDocument | undefined> {
  const { roomObjects } = ((await deal.get(documents.rooms().at(room).path)) ?? {}) as Partial<RoomRecord>;
  return roomObjects?.find(({ objectId }) => objectId === id) as ItemDocument | undefined;
}

/** The id under which a container keeps its things: its own, unless its record names another. */
function keptBy(thing: ItemDocument, id: string): string | undefined {
  const action = Object.values(thing.triggers ?? {})
    .flat()
    .find((each) => each?.kind === 'container');
  const { isDB, objectId } = action?.param ?? {};
  const place = action && String((isDB && objectId) || id);
  return place !== undefined && isId(place) ? place : undefined;
}

/**
 * What lies in a container knows in which room that stands. Otherwise somebody could put up a container of the same id
 * at home, and take everything out there.
 */
export async function takeAlong(deal: Deal, thing: ItemDocument, id: string, from: Place, to: Place) {
  const place = keptBy(thing, id);
  const [was, is] = [from, to].map(({ arrival }) =>
    arrival.location === 'ground' && arrival.room ? arrival.room : CARRIED,
  ) as [string, string];
  if (!place || was === is) return;
  const { path } = containerOf(place, is);
  for (const [piece, fields] of await deal.find(path, 'room', was))
    deal.set(`${path}/${piece}`, { ...fields, room: is } as Fields);
}
