/*
 * Checks the walkable ground by measuring the finished mesh instead of comparing vertices. One
 * helper sums the area, the other counts connected pieces, and the cases lay tables, a wall, a
 * stage and a ramp on a floor of 8 by 8.
 */
import { describe, expect, it } from 'vitest';
import { walkable, type Floor } from './ground';

const FLOOR: Floor = { x0: -4, y0: -4, x1: 4, y1: 4 };
/**
 * The corners run counterclockwise, as the test for blocked cells takes the inside to be on the
 * left of each edge.
 */
const table = (x: number, y: number, half: number) =>
  [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([u, v]) => [x + (u as number) * half, y + (v as number) * half] as const);

/** Area of all triangles, seen from above. */
function area({ position, index }: ReturnType<typeof walkable>): number {
  // The areas are signed, so a triangle wound the wrong way would lower the sum.
  let sum = 0;
  for (let i = 0; i < index.length; i += 3) {
    const [a, b, c] = [0, 1, 2].map((k) => (index[i + k] as number) * 3) as [number, number, number];
    const at = (vertex: number, axis: number) => position[vertex + axis] as number;
    sum +=
      ((at(b, 0) - at(a, 0)) * (at(c, 1) - at(a, 1)) - (at(c, 0) - at(a, 0)) * (at(b, 1) - at(a, 1))) / 2;
  }
  return sum;
}

/** How many separate pieces the triangles form when only whole shared edges connect them. */
function pieces({ position, index }: ReturnType<typeof walkable>): number {
  const parent = Array.from({ length: index.length / 3 }, (_, i) => i);
  const root = (i: number): number => (parent[i] === i ? i : root(parent[i] as number));
  const owner = new Map<string, number>();
  const name = (vertex: number) =>
    Array.from(position.subarray(vertex * 3, vertex * 3 + 3), (v) => v.toFixed(3)).join();
  for (let i = 0; i < index.length; i++) {
    const next = i % 3 === 2 ? i - 2 : i + 1;
    // Named by rounded coordinates, height included, since floors don't share vertex numbers.
    // Sorting makes both directions of an edge equal.
    const edge = [name(index[i] as number), name(index[next] as number)].sort().join('|');
    const other = owner.get(edge);
    if (other === undefined) owner.set(edge, Math.floor(i / 3));
    else parent[root(other)] = root(Math.floor(i / 3));
  }
  return parent.filter((above, i) => above === i).length;
}

describe('the ground to walk on', () => {
  it('leaves out what stands on the floor', () => {
    const ground = walkable([FLOOR], [table(0, 0, 0.8), table(-2.5, 2.5, 0.8), table(2.2, -1.5, 0.8)]);
    // With the 0.16 kept clear around it, each table blocks 4 by 4 cells of 0.25, which is 4.
    expect(area(ground)).toBeCloseTo(64 - 3 * 4, 0);
    expect(pieces(ground)).toBe(1);
  });

  it('is cut in two by a wall, with blocked corners that touch', () => {
    const wall = [
      [-4, -0.3],
      [4, -0.3],
      [4, 0.3],
      [-4, 0.3],
    ] as const;
    expect(pieces(walkable([FLOOR], [wall]))).toBe(2);
    const touching = walkable([FLOOR], [table(-0.5, -0.5, 0.4), table(0.5, 0.5, 0.4)]);
    expect(pieces(touching)).toBe(1);
  });

  it('joins a stage to the floor by its ramp alone', () => {
    const stage: Floor = { x0: -4, y0: -8, x1: 4, y1: -4, height: () => 0.4 };
    // Rises from 0 at y = -3 to 0.4 at y = -4, and comes last in the list to lie over the floor.
    const ramp: Floor = { x0: -1, y0: -4, x1: 1, y1: -3, height: (_, y) => 0.4 * (-3 - y) };
    expect(pieces(walkable([FLOOR, stage], []))).toBe(2);
    expect(pieces(walkable([FLOOR, stage, ramp], []))).toBe(1);
  });
});
