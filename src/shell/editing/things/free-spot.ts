import type { Point3 } from '../../../model/geometry';
import type { ItemDocument } from '../../../model/item';
import { pointOf, type StoredPoint } from '../../../model/spacial';

/** Tiles or metres: before the user, and to the side of them, who would hide it. */
const AHEAD = 2;
const BESIDE = 1.2;
/** What something new takes up, as long as nobody has said what it looks like. */
const WIDTH = 0.9;
/** Most pictures of things are taller than wide. */
const HEIGHT = 2;
/** What a model takes up that nobody has measured: most furniture is smaller. */
const MODEL = 2;
/** For the user themselves. */
const ROOM = 1;
const MOST = 24;
/** So many beside each other stay in view. */
const ROW = 6;

/** Where something new can be put down so that it is seen. `facing` is where the user looks, in radians. */
export const freeSpot = (...around: Parameters<typeof freeSpots>): Point3 => freeSpots(...around)[0]!;

/** All such places, the best one first: the world knows which of them have a wall before them. */
export function freeSpots(
  user: StoredPoint | undefined,
  things: readonly ItemDocument[] = [],
  facing?: number,
  width = WIDTH,
  height = HEIGHT,
): Point3[] {
  const { x, y, z } = pointOf(user);
  const isTaken = (spot: Point3) =>
    things.some((thing) => {
      const at = pointOf(thing.position);
      const apart = (width + widthOf(thing)) / 2;
      if (Math.hypot(at.x - spot.x, at.y - spot.y) < apart) return true;
      // Seen from above, whatever stands lower on the screen hides what is behind it.
      const [before, tall] = [at.y - spot.y, at.y > spot.y ? heightOf(thing) : height];
      return facing === undefined && Math.abs(at.x - spot.x) < apart && Math.abs(before) < tall;
    });
  const spotAt = (place: number): Point3 => {
    const [row, step] = [Math.floor(place / ROW), place % ROW];
    // Seen from above: the tiles next to the user's own.
    if (facing === undefined)
      return { x: Math.floor(x) + Math.ceil(width / 2 + ROOM / 2) + row, y: Math.floor(y) + step, z };
    // Left and right in turn, so that they stay in view.
    const side = (step % 2 ? -1 : 1) * (BESIDE + Math.floor(step / 2) * WIDTH);
    const [sin, cos] = [Math.sin(facing), Math.cos(facing)];
    // A house must not stand on whoever puts it there.
    const ahead = Math.max(AHEAD, width / 2 + ROOM) + row * BESIDE;
    return { x: x + ahead * sin + side * cos, y: y - ahead * cos + side * sin, z };
  };
  const spots = Array.from({ length: MOST }, (_, step) => spotAt(step));
  const free = spots.filter((spot) => !isTaken(spot));
  return free.length ? free : spots;
}

export function widthOf({ dimension, scale, model }: ItemDocument): number {
  const [size, times] = [pointOf(dimension), pointOf(scale)];
  const measured = Math.max(size.x * (times.x || 1), size.y * (times.y || 1));
  return measured || (model ? MODEL * Math.max(times.x || 1, times.y || 1) : WIDTH);
}

/** In tiles, as it stands on the screen of a room seen from above. */
export const heightOf = ({ dimension, scale }: ItemDocument): number =>
  pointOf(dimension).z * (pointOf(scale).z || 1) || HEIGHT;
