import { actionsOfCopy, type TriggerMap } from '../../../model/actions';
import { newId } from '../../../model/ids';
import { copyOf } from '../../../model/merge';
import { storedRoom, type Decoration, type RoomRecord } from '../../../model/room';

/** A room of its own that looks like another one. What stands there as decoration gets ids of its own too. */
export function roomCopy(room: RoomRecord): RoomRecord {
  const id = newId();
  const copy: RoomRecord = { ...copyOf({ ...storedRoom(room) }), id, template: false };
  if (copy.roomObjects)
    copy.roomObjects = copy.roomObjects
      .filter(({ objectId }) => objectId)
      .map((one, place) => renumbered(one, String(Number(id) + place), id));
  return copy;
}

function renumbered(decoration: Decoration, objectId: string, room: string): Decoration {
  const { param, triggers } = decoration as { param?: object; triggers?: TriggerMap };
  return {
    ...decoration,
    ...{ objectId, room },
    ...(param && { param: { ...param, objectId } }),
    ...(triggers && { triggers: actionsOfCopy(triggers) }),
  } as Decoration;
}
