import type { Vector } from './vector';

/**
 * From the ground to the screen, y downwards; height goes up. On isometric ground x runs to the lower right,
 * y to the lower left, and a tile is seen twice as wide as high.
 */
export function toScreen(place: Readonly<Vector>, isometric: boolean, out: Vector): Vector {
  const { x, y, z } = place;
  out.x = isometric ? x - y : x;
  out.y = (isometric ? (x + y) / 2 : y) - z;
  out.z = 0;
  return out;
}

/** The place on the ground that is seen at a point of the screen. */
export function toGround(point: Readonly<Vector>, isometric: boolean, out: Vector): Vector {
  const { x, y } = point;
  out.x = isometric ? y + x / 2 : x;
  out.y = isometric ? y - x / 2 : y;
  out.z = 0;
  return out;
}
