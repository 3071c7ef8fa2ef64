import type { Vector } from '../../engine/core';
import type { Ground, Seat } from '../client/ground';
import { forward } from './yaw';

/** How far from a seat one may stand before sitting down. */
const REACHES = [0.5, 0.8, 1.1];
/** In front first, then from the sides, last from behind. */
const SIDES = [0, 0.8, -0.8, 1.6, -1.6, 2.4, -2.4, Math.PI];
/** Looking for a way that isn't there takes long. */
const TRIES = 3;

/** The way to a seat: along the floor as near as it goes, then onto it. Empty when nobody can get there. */
export function wayToSeat(ground: Ground, from: Vector, seat: Seat): Vector[] {
  for (const stand of standsBy(ground, seat).slice(0, TRIES)) {
    const way = ground.way(from, stand);
    if (way.length) return [...way, seat];
  }
  return [];
}

function standsBy(ground: Ground, { x, y, z, yaw }: Seat): Vector[] {
  return REACHES.flatMap((reach) =>
    SIDES.flatMap((side) => {
      const way = forward(yaw + side, { x: 0, y: 0, z: 0 });
      const stand = { x: x + way.x * reach, y: y + way.y * reach };
      // The floor lies lower than the seat.
      const floor = ground.under(stand.x, stand.y, z - 0.3);
      return floor ? [{ ...stand, z: floor.z }] : [];
    }),
  );
}
