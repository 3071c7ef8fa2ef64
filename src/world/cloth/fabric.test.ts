/*
 * Checks the sheet's outline by its formula, then lets a cloth fall for 300 steps and drags its
 * held edge, watching the last corner.
 */
import { expect, test } from 'vitest';
import { Fabric, GRID, hangingAt, sheet, threadsBetween } from './fabric';

test('a sheet is as wide as it hangs, and narrower below', () => {
  const width = (v: number) => hangingAt(1, v, 0.25).x - hangingAt(0, v, 0.25).x;
  expect([width(0), width(1)]).toEqual([1, 0.25]);
});

test('a cloth falls, hangs by its upper edge, goes with it, and lies on the ground', () => {
  const { rest, pairs, held } = sheet(1);
  // The sheet starts level at height 2, only 0.6 above the ground at 1.4, so its metre of cloth
  // can't hang out fully.
  const flat = rest.map(({ x, z }) => ({ x, y: z + 0.5, z: 2 }));
  const fabric = new Fabric(flat, threadsBetween(flat, pairs), held, 1.4);
  const hold = (away: number) => (point: number, out: Float32Array) =>
    out.set([flat[point]!.x + away, flat[point]!.y, 2], 3 * point);
  const corner = 3 * (rest.length - 1);
  for (let i = 0; i < 300; i += 1) fabric.move(1 / 60, hold(0));
  // A copy is needed, because `move` goes on writing into the same array.
  const hanging = fabric.points.slice(corner, corner + 3);
  // Points are 32-bit floats, so 1.4 may come back slightly smaller.
  expect(hanging[2]).toBeGreaterThanOrEqual(1.39);
  expect(hanging[2]).toBeLessThan(1.6);
  // The edge jumps 3 metres at once, and only the threads pull the free corner after it.
  for (let i = 0; i < 300; i += 1) fabric.move(1 / 60, hold(3));
  expect(fabric.points[0]).toBeCloseTo(flat[0]!.x + 3);
  expect(fabric.points[corner]! - hanging[0]!).toBeGreaterThan(2);
  expect(fabric.points.every(Number.isFinite)).toBe(true);
  expect(held).toHaveLength(GRID + 1);
});
