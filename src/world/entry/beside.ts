import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';

/** Metres that people leave between each other. */
const ROOM = 0.9;
const RINGS = [1, 2, 3];
const DIRECTIONS = 8;
/** Breast height, at which something in the way would stop a step aside. */
const BREAST = 1.2;

/** The nearest place to a point where nobody stands yet, on the same floor. The point itself when all is full. */
export function besideOthers({ people, ground, uid }: Client, point: Vector): Vector {
  const taken = [...people.all].flatMap((person) =>
    person.uid !== uid && person.position ? [person.position] : [],
  );
  const isFree = ({ x, y }: Vector) =>
    taken.every((other) => Math.hypot(other.x - x, other.y - y) >= ROOM * 0.9);
  if (isFree(point)) return point;
  const breast = { ...point, z: point.z + BREAST };
  for (const ring of RINGS) {
    for (let step = 0; step < DIRECTIONS; step += 1) {
      const angle = (step / DIRECTIONS) * 2 * Math.PI;
      const way = { x: Math.cos(angle), y: Math.sin(angle), z: 0 };
      const far = ring * ROOM;
      const spot = { x: point.x + way.x * far, y: point.y + way.y * far, z: point.z };
      const floor = ground.under(spot.x, spot.y, spot.z);
      if (!floor || Math.abs(floor.z - point.z) > 0.3 || !isFree(spot)) continue;
      if (ground.clear(breast, way, far) >= far) return { ...spot, z: floor.z };
    }
  }
  return point;
}
