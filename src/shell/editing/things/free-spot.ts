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
/** Tiles to each side, above and below the user that a window shows. */
const [SIDE, ABOVE, BELOW] = [4, 2, 5];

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
  const spotAt = (place: number, facing: number): Point3 => {
    const [row, step] = [Math.floor(place / ROW), place % ROW];
    // Left and right in turn, so that they stay in view.
    const side = (step % 2 ? -1 : 1) * (BESIDE + Math.floor(step / 2) * WIDTH);
    const [sin, cos] = [Math.sin(facing), Math.cos(facing)];
    // A house must not stand on whoever puts it there.
    const ahead = Math.max(AHEAD, width / 2 + ROOM) + row * BESIDE;
    return { x: x + ahead * sin + side * cos, y: y - ahead * cos + side * sin, z };
  };
  const spots =
    facing === undefined
      ? tilesAround({ x: Math.floor(x), y: Math.floor(y), z }, Math.ceil(width / 2 + ROOM / 2))
      : Array.from({ length: MOST }, (_, step) => spotAt(step, facing));
  const free = spots.filter((spot) => !isTaken(spot));
  return free.length ? free : spots;
}

/** Seen from above, the nearest first, and none in the columns that the user hides. */
function tilesAround({ x, y, z }: Point3, apart: number): Point3[] {
  const spots: Point3[] = [];
  for (let side = apart; side < apart + SIDE; side++)
    for (let row = -ABOVE; row <= BELOW; row++)
      spots.push({ x: x + side, y: y + row, z }, { x: x - side, y: y + row, z });
  const far = (spot: Point3) => Math.hypot(spot.x - x, spot.y - y);
  return spots.filter((spot) => spot.x >= 0 && spot.y >= 0).sort((a, b) => far(a) - far(b));
}

export function widthOf({ dimension, scale, model }: ItemDocument): number {
  const [size, times] = [pointOf(dimension), pointOf(scale)];
  const measured = Math.max(size.x * (times.x || 1), size.y * (times.y || 1));
  return measured || (model ? MODEL * Math.max(times.x || 1, times.y || 1) : WIDTH);
}

/** In tiles, as it stands on the screen of a room seen from above. */
export const heightOf = ({ dimension, scale }: ItemDocument): number =>
  pointOf(dimension).z * (pointOf(scale).z || 1) || HEIGHT;
