import type { Point3 } from './geometry';
import type { RoomRecord } from './room';
import type { SpaceId } from './same-space';
import { pointOf } from './spacial';
import type { UserRecord } from './user';

export interface Arrival {
  place: Point3;
  space: SpaceId;
  /** Which way they look, where a door says so. */
  yaw?: number;
}

/**
 * Where a user begins in a room: where a door led, else where they left this very room, else at one of the
 * room's own entrances. Coordinates may have travelled as texts.
 */
export function arrivalIn(
  room: RoomRecord,
  user: Pick<UserRecord, 'position' | 'positionDoor' | 'space'>,
): Arrival {
  const entrance = room.defaultSpace ?? 0;
  const { positionDoor: door, position } = user;
  if (door?.room === room.id)
    return { place: numbers(door), space: door.space ?? entrance, yaw: number(door.yaw) || undefined };
  if (position?.room === room.id) return { place: numbers(position), space: user.space ?? entrance };
  const { defaultPlaceVec: entrances = [], defaultPlace } = room;
  const place = entrances[Math.floor(Math.random() * entrances.length)] ?? defaultPlace;
  return { place: numbers(place), space: entrance };
}

const number = (value: unknown) => (Number.isFinite(Number(value)) ? Number(value) : 0);

function numbers(point: Parameters<typeof pointOf>[0]): Point3 {
  const { x, y, z } = pointOf(point);
  return { x: number(x), y: number(y), z: number(z) };
}
