import { documents, isId } from '../../src/catalogue';
import type { ItemDocument } from '../../src/model/item';
import type { RoomRecord } from '../../src/model/room';
import type { Fields } from '../contracts';
import { hasWorth } from '../rules/documents/wealth';
import type { Deal } from './deal';
import { containerOf, whereabouts, type Place } from './places';
import { Refusal } from './refusal';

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

/** It may do something else first. */
export const containerActionIn = (thing: ItemDocument) =>
  Object.values(thing.triggers ?? {})
    .flat()
    .find((each) => each?.kind === 'container');

export const isContainer = (thing: ItemDocument): boolean => containerActionIn(thing) !== undefined;

/** The id under which a container keeps its things: its own, unless its record names another. */
export function keptBy(thing: ItemDocument, id: string): string | undefined {
  const action = containerActionIn(thing);
  const { isDB, objectId } = action?.param ?? {};
  const place = action && String((isDB && objectId) || id);
  return place !== undefined && isId(place) ? place : undefined;
}

/**
 * What lies in a container knows where that is. Otherwise somebody could put up a container of the same id at home, and
 * take everything out there.
 */
export async function takeAlong(
  deal: Deal,
  thing: ItemDocument,
  { from, to, keepsId }: { from: Place; to: Place; keepsId: boolean },
): Promise<void> {
  const place = keptBy(thing, thing.objectId!);
  // It would hold itself, out of everybody's reach.
  if (place && containerOf(place).path === to.path) throw new Refusal('unique');
  const inside = await thingsInside(deal, thing, from);
  if (!inside.size) return;
  // Some of a pile of containers, or one that is sold: its things would be left behind.
  if (!keepsId) throw new Refusal('unique');
  for (const [path, fields] of inside) deal.set(path, { ...fields, room: whereabouts(to) });
}

/** What lies in a container that is there, by the paths. */
export async function thingsInside(
  deal: Deal,
  thing: ItemDocument,
  there: Place,
): Promise<Map<string, Fields>> {
  const place = keptBy(thing, thing.objectId!);
  if (!place) return new Map();
  const { path } = containerOf(place);
  const known = await deal.find(path, 'room', whereabouts(there));
  // Earlier nobody noted who carried it. Only the server gives things of worth their ids: this is the one.
  const isEarlier = !known.size && place === thing.objectId && hasWorth(thing as Fields);
  const inside = isEarlier ? await deal.find(path, 'room', 'carried') : known;
  return new Map([...inside].map(([id, fields]) => [`${path}/${id}`, fields]));
}
