/** The tiles that a thing takes up around its place, and how high it is. */
export interface Footprint {
  x: number;
  y: number;
  width: number;
  depth: number;
  height: number;
}

/** Enough to be drawn on top. */
const ABOVE = 0.01;

/** How high a thing comes to stand on a tile, in tiles: on the last of those that take it up, or on the floor. */
export function stackHeight(at: { x: number; y: number }, others: readonly Footprint[]): number {
  const under = others.findLast(
    ({ x, y, width, depth }) =>
      Math.abs(at.x - x) <= (width - 1) / 2 && Math.abs(at.y - y) <= (depth - 1) / 2,
  );
  return under ? under.height + ABOVE : 0;
}
