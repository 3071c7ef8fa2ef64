import type { Vector } from '../../engine/core';
import type { Ground, Seat } from '../client/ground';
import { forward } from './yaw';

/** How far from a seat one may stand before sitting down. */
const REACHES = [0.5, 0.8, 1.1];
/** In front first, then from the sides, last from behind. */
const SIDES = [0, 0.8, -0.8, 1.6, -1.6, 2.4, -2.4, Math.PI];

/** The way to a seat: along the floor as near as it goes, then onto it. Empty when nobody can get there. */
export function wayToSeat(ground: Ground, from: Vector, seat: Seat): Vector[] {
  const side = { x: 0, y: 0, z: 0 };
  for (const reach of REACHES)
    for (const turned of SIDES) {
      forward(seat.yaw + turned, side);
      const [x, y] = [seat.x + side.x * reach, seat.y + side.y * reach];
      // The seat is higher than the floor before it.
      const floor = ground.under(x, y, seat.z - 0.3);
      const way = floor ? ground.way(from, { x, y, z: floor.z }) : [];
      if (way.length) return [...way, seat];
    }
  return [];
}
