import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';

/** Metres that people leave between each other. */
const ROOM = 0.9;
const RINGS = 5;
/** So many fit around a ring, for each ring. */
const PLACES = 6;
/** Breast height, at which something in the way would stop a step aside. */
const BREAST = 1.2;

export const isTooClose = (one: Pick<Vector, 'x' | 'y'>, other: Pick<Vector, 'x' | 'y'>) =>
  Math.hypot(one.x - other.x, one.y - other.y) < ROOM * 0.9;

/** The nearest place to a point where nobody stands yet, on the same floor. The point itself when all is full. */
export function besideOthers({ people, ground, uid, pose }: Client, point: Vector): Vector {
  const taken = [...people.all].flatMap((person) =>
    person.uid !== uid && person.position ? [person.position] : [],
  );
  const inTheWay = (spot: Vector) => taken.find((other) => isTooClose(spot, other));
  const other = inTheWay(point);
  if (ground.beside) return ground.beside(point, taken, other !== undefined && uid < other.uid);
  if (!other) return point;
  const breast = { ...point, z: point.z + BREAST };
  // Beside, not behind: nobody's view is blocked. Of two who step aside at once, each takes a side of their own.
  const side = uid < other.uid ? pose.yaw : pose.yaw + Math.PI;
  for (let ring = 1; ring <= RINGS; ring += 1) {
    const places = ring * PLACES;
    for (let place = 0; place < places; place += 1) {
      const angle = side + (place / places) * 2 * Math.PI;
      const way = { x: Math.cos(angle), y: Math.sin(angle), z: 0 };
      const far = ring * ROOM;
      const spot = { x: point.x + way.x * far, y: point.y + way.y * far, z: point.z };
      const floor = ground.under(spot.x, spot.y, spot.z);
      if (!floor || Math.abs(floor.z - point.z) > 0.3 || inTheWay(spot)) continue;
      if (ground.clear(breast, way, far) >= far) return { ...spot, z: floor.z };
    }
  }
  return point;
}
