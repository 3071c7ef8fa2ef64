import { documents } from '../../../../catalogue';
import type { DeliveredRoom } from '../../../../model/room';
import type { Stores } from '../../../../backend/stores';

type Backend = Pick<Stores, 'items' | 'rooms'>;

/** Writes under way at once. */
const TOGETHER = 20;

/** Makes all things of the room fixed, or loose for whoever comes by. Characters stay where they are. */
export async function setupItemSpaces(
  fixed: boolean,
  room: DeliveredRoom,
  { items }: Pick<Backend, 'items'>,
): Promise<number> {
  const place = documents.roomItems(room.id);
  const others = (await items.list(place)).filter(
    (item) => (item.static ?? false) !== fixed && item.kind !== 'npc',
  );
  for (let at = 0; at < others.length; at += TOGETHER)
    await Promise.all(
      others.slice(at, at + TOGETHER).map((item) => items.change(place, item, { static: fixed })),
    );
  return others.length;
}

/** Gives every picture of the room's list the number of its place, by which things name it. */
export async function solveBugs(room: DeliveredRoom, { rooms }: Pick<Backend, 'rooms'>): Promise<void> {
  (room.textures?.icons ?? []).forEach((icon, place) => (icon.id = place));
  await rooms.save(room);
}
