import type { Point3 } from '../../../model/geometry';
import type { ItemDocument } from '../../../model/item';
import { pointOf, type StoredPoint } from '../../../model/spacial';

/** Tiles or metres: beside the user, who would hide what lies at their feet, and beside what lies there already. */
const BESIDE = 1.2;
const APART = 0.9;
const MOST = 20;

/** Where something new can be put down so that it is seen. */
export function freeSpot(user: StoredPoint | undefined, things: readonly ItemDocument[] = []): Point3 {
  const { x, y, z } = pointOf(user);
  const isTaken = (spot: Point3) =>
    things.some(({ position }) => {
      const at = pointOf(position);
      return Math.hypot(at.x - spot.x, at.y - spot.y) < APART;
    });
  const spots = Array.from({ length: MOST }, (_, step) => ({ x: x + BESIDE, y: y + step * APART, z }));
  return spots.find((spot) => !isTaken(spot)) ?? spots[0]!;
}
