import type { Point3 } from '../../model/geometry';

/** Metres: nearer markers would lie under the user's feet, those further away would be specks. */
const NEAREST = 1;
const FARTHEST = 12;

/**
 * Where a look meets the floor at a height. Whoever looks up, or to the horizon, means the farthest place on that side.
 */
export function pointOnFloor(eyes: Point3, look: Point3, height: number): Point3 {
  const aside = Math.hypot(look.x, look.y) || 1e-6;
  const down = eyes.z - height;
  const meets = look.z * down < 0 ? (down / -look.z) * aside : Infinity;
  const far = Math.min(FARTHEST, Math.max(NEAREST, meets));
  const round = (value: number) => Math.round(value * 1000) / 1000;
  return {
    x: round(eyes.x + (look.x / aside) * far),
    y: round(eyes.y + (look.y / aside) * far),
    z: height,
  };
}
