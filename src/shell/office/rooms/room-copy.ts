import { actionsOfCopy, type IdsOfCopy, type TriggerMap } from '../../../model/actions';
import { newId } from '../../../model/ids';
import { copyOf } from '../../../model/merge';
import { storedRoom, type Decoration, type RoomRecord } from '../../../model/room';

/** Where something in a room's record may do something. */
const ACTING = ['roomObjects', 'backgroundPhoto', 'background3d', 'spaces'] as const;

/**
 * A room of its own that looks like another one. What stands there as decoration gets ids of its own too, and all that it
 * does happens in the copy.
 */
export function roomCopy(room: RoomRecord): RoomRecord {
  const id = newId();
  const copy: RoomRecord = { ...copyOf({ ...storedRoom(room) }), id, template: false };
  if (copy.roomObjects) copy.roomObjects = copy.roomObjects.filter(({ objectId }) => objectId);
  const idAt = (place: number) => String(Number(id) + place);
  const ids = new Map([
    [String(room.id), id],
    ...(copy.roomObjects ?? []).map(({ objectId }, place) => [String(objectId), idAt(place)] as const),
  ]);
  for (const list of ACTING) if (copy[list]) Object.assign(copy, { [list]: actingInCopy(copy[list], ids) });
  copy.roomObjects = copy.roomObjects?.map((one, place) => renumbered(one, idAt(place), id));
  return copy;
}

function actingInCopy(value: unknown, ids: IdsOfCopy, name?: string): unknown {
  if (Array.isArray(value)) return value.map((entry) => actingInCopy(entry, ids));
  if (typeof value !== 'object' || value === null) return value;
  if (name === 'triggers') return actionsOfCopy(value as TriggerMap, ids);
  return Object.fromEntries(
    Object.entries(value).map(([field, inner]) => [field, actingInCopy(inner, ids, field)]),
  );
}

function renumbered(decoration: Decoration, objectId: string, room: string): Decoration {
  const { param } = decoration;
  return { ...decoration, ...{ objectId, room }, ...(param && { param: { ...param, objectId } }) };
}
