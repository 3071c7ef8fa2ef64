import type { Tile } from '../../../engine/core';

/** A part of the floor, in tiles: its upper left corner and how large it is. */
export interface Floor {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Further than this, in tiles, nothing moves aside: it stands where it was put. */
const ASIDE = 1.8;
/** What touches doesn't overlap. */
const TOUCH = 0.01;

const overlap = (one: Floor, other: Floor) =>
  one.x < other.x + other.width - TOUCH &&
  other.x < one.x + one.width - TOUCH &&
  one.y < other.y + other.height - TOUCH &&
  other.y < one.y + one.height - TOUCH;

/** The shortest way aside for a thing that would stand in a wall or in another thing; undefined where it has no room. */
export function aside(thing: Floor, taken: readonly Floor[]): Tile | undefined {
  const near = taken.filter((other) =>
    overlap(
      {
        x: thing.x - ASIDE,
        y: thing.y - ASIDE,
        width: thing.width + 2 * ASIDE,
        height: thing.height + 2 * ASIDE,
      },
      other,
    ),
  );
  if (!near.some((other) => overlap(thing, other))) return { x: 0, y: 0 };
  const steps = (axis: 'x' | 'y', length: 'width' | 'height') =>
    [
      0,
      ...near.flatMap((other) => [
        other[axis] - thing[axis] - thing[length],
        other[axis] + other[length] - thing[axis],
      ]),
    ].filter((step) => Math.abs(step) <= ASIDE);
  let best: Tile | undefined;
  let shortest = Infinity;
  for (const x of steps('x', 'width'))
    for (const y of steps('y', 'height')) {
      const far = Math.hypot(x, y);
      if (far >= shortest) continue;
      const moved = { ...thing, x: thing.x + x, y: thing.y + y };
      if (near.some((other) => overlap(moved, other))) continue;
      best = { x, y };
      shortest = far;
    }
  return best;
}
