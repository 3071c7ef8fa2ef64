import type { Point3 } from '../../../model/geometry';
import type { ItemDocument } from '../../../model/item';
import { pointOf, type StoredPoint } from '../../../model/spacial';

/** Tiles or metres: before the user, and to the side of them, who would hide it. */
const AHEAD = 2;
const BESIDE = 1.2;
const APART = 0.9;
const MOST = 20;

/** Where something new can be put down so that it is seen. `facing` is where the user looks, in radians. */
export function freeSpot(
  user: StoredPoint | undefined,
  things: readonly ItemDocument[] = [],
  facing?: number,
): Point3 {
  const { x, y, z } = pointOf(user);
  const isTaken = (spot: Point3) =>
    things.some(({ position }) => {
      const at = pointOf(position);
      return Math.hypot(at.x - spot.x, at.y - spot.y) < APART;
    });
  const spotAt = (step: number): Point3 => {
    if (facing === undefined) return { x: x + BESIDE, y: y + step * APART, z };
    // Left and right in turn, so that they stay in view.
    const side = (step % 2 ? -1 : 1) * (BESIDE + Math.floor(step / 2) * APART);
    const [sin, cos] = [Math.sin(facing), Math.cos(facing)];
    return { x: x + AHEAD * sin + side * cos, y: y - AHEAD * cos + side * sin, z };
  };
  const spots = Array.from({ length: MOST }, (_, step) => spotAt(step));
  return spots.find((spot) => !isTaken(spot)) ?? spots[0]!;
}
