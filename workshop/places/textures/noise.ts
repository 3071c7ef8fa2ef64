/** A repeatable number from 0 to 1 for a cell of a grid. */
export function cellValue(x: number, y: number, seed = 0): number {
  let mixed =
    Math.imul(x + 374761, 668265263) ^ Math.imul(y + 982451, 374761393) ^ Math.imul(seed + 1, 1274126177);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}

const wrap = (value: number, size: number) => ((value % size) + size) % size;
const ease = (t: number) => t * t * (3 - 2 * t);

/** Soft noise from 0 to 1 that repeats after `cells` cells, for u and v from 0 to 1. */
export function softNoise(u: number, v: number, cells: number, seed = 0, cellsUp = cells): number {
  const [x, y] = [u * cells, v * cellsUp];
  const [left, low] = [Math.floor(x), Math.floor(y)];
  const [s, t] = [ease(x - left), ease(y - low)];
  const at = (dx: number, dy: number) => cellValue(wrap(left + dx, cells), wrap(low + dy, cellsUp), seed);
  const bottom = at(0, 0) + (at(1, 0) - at(0, 0)) * s;
  const top = at(0, 1) + (at(1, 1) - at(0, 1)) * s;
  return bottom + (top - bottom) * t;
}

/** Several layers of soft noise, each finer and weaker. */
export function cloudNoise(
  u: number,
  v: number,
  cells: number,
  layers: number,
  seed = 0,
  cellsUp = cells,
): number {
  let [sum, weight, total] = [0, 1, 0];
  for (let i = 0; i < layers; i++) {
    sum += softNoise(u, v, cells << i, seed + i * 17, cellsUp << i) * weight;
    total += weight;
    weight /= 2;
  }
  return sum / total;
}

/** Distance to the nearest and the second nearest of the scattered points, one a cell, and the nearest one's number. */
export function stones(u: number, v: number, cells: number, scatter: number, seed = 0) {
  const [x, y] = [u * cells, v * cells];
  let [first, second, which] = [9, 9, 0];
  for (let row = Math.floor(y) - 1; row <= Math.floor(y) + 1; row++) {
    for (let column = Math.floor(x) - 1; column <= Math.floor(x) + 1; column++) {
      const [c, r] = [wrap(column, cells), wrap(row, cells)];
      const px = column + 0.5 + (cellValue(c, r, seed) - 0.5) * scatter;
      const py = row + 0.5 + (cellValue(c, r, seed + 1) - 0.5) * scatter;
      // Measured along the sides, so that the stones come out square rather than round.
      const distance =
        Math.max(Math.abs(px - x), Math.abs(py - y)) * 0.75 + Math.hypot(px - x, py - y) * 0.25;
      if (distance < first) [first, second, which] = [distance, first, c + r * cells];
      else if (distance < second) second = distance;
    }
  }
  return { edge: second - first, which };
}
