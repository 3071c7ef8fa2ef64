import { SEEN } from './pictures';

/** One pose of a sheet, as far as clothes need to know it. In pixels from the pose's upper left corner. */
export interface Pose {
  /** The middle of the head, from left to right. */
  x: number;
  top: number;
  bottom: number;
  /** Of the whole figure, arms and all. */
  width: number;
  head: number;
  /** How wide the head is above the eyes, hair and all. */
  crown: number;
}

/** How high a head is, in figures. */
const HEAD = 0.165;
/**
 * Finds the figure in one pose by its outline. `alpha` tells how much of a pixel is seen; `upright` is a pose
 * that is known already: somebody who sits is lower and their head is not, and a raised arm doesn't widen it.
 */
export function poseIn(
  alpha: (x: number, y: number) => number,
  size: { width: number; height: number },
  upright?: Pick<Pose, 'head' | 'crown'>,
): Pose | undefined {
  const rows = Array.from({ length: size.height }, (_, y) => seenIn(alpha, y, size.width));
  const top = rows.findIndex((row) => row.length > 0);
  if (top < 0) return undefined;
  const bottom = rows.findLastIndex((row) => row.length > 0) + 1;
  const high = upright?.head ?? (bottom - top) * HEAD;
  // The chin is as wide as the shoulders next to it.
  const face = rows.slice(top, top + Math.ceil(high * 0.8)).flat();
  const all = rows.flat();
  return {
    x: face.reduce((sum, x) => sum + x, 0) / face.length + 0.5,
    top,
    bottom,
    width: Math.max(...all) - Math.min(...all) + 1,
    head: high,
    crown:
      upright?.crown ?? Math.max(...rows.slice(top, top + Math.ceil(high / 2)).map(({ length }) => length)),
  };
}

function seenIn(alpha: (x: number, y: number) => number, y: number, width: number): number[] {
  return Array.from({ length: width }, (_, x) => x).filter((x) => alpha(x, y) >= SEEN);
}
