import { ShapeUtils, Vector2 } from 'three';
import { refineIndex } from '../light/refine';

/** Cells of half a metre: fine enough to pass between two tables. */
export const CELL = 0.5;
const BODY = 0.16;

/** A rectangle of floor that people can stand on. Its height may rise along it, as a ramp does. */
export interface Floor {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
  height?: (x: number, y: number) => number;
}

type Outline = readonly (readonly [number, number])[];

export interface Walkable {
  position: Float32Array;
  index: Uint32Array;
}

/** Whether a person can stand on the middle of a cell. */
export function isFree(x: number, y: number, floors: readonly Floor[], blocked: readonly Outline[]): boolean {
  return floorAt(x, y, floors) >= 0 && !blocked.some((outline) => within(outline, x, y));
}

/** Later floors lie over earlier ones. */
const floorAt = (x: number, y: number, floors: readonly Floor[]) =>
  floors.findLastIndex((floor) => x > floor.x0 && x < floor.x1 && y > floor.y0 && y < floor.y1);

function within(outline: Outline, x: number, y: number): boolean {
  return outline.every(([ax, ay], i) => {
    const [bx, by] = outline[(i + 1) % outline.length] as readonly [number, number];
    return ((bx - ax) * (y - ay) - (by - ay) * (x - ax)) / Math.hypot(bx - ax, by - ay) > -BODY;
  });
}

/**
 * The floor without what stands on it, in triangles that share whole edges, so that a path finder can cross
 * from one to the next, also over to the ground of a neighbouring space.
 */
export function walkable(floors: readonly Floor[], blocked: readonly Outline[]): Walkable {
  const position: number[] = [];
  const index: number[] = [];
  floors.forEach((floor, which) => {
    const free = (column: number, row: number) => {
      const [x, y] = [(column + 0.5) * CELL, (row + 0.5) * CELL];
      return floorAt(x, y, floors) === which && isFree(x, y, floors, blocked);
    };
    const rings = outlines(floor, free);
    const outer = rings.filter((ring) => !ShapeUtils.isClockWise(ring));
    const holes = rings.filter((ring) => ShapeUtils.isClockWise(ring));
    for (const ring of outer) {
      const own = holes.filter((hole) => inside(ring, middleOf(hole)));
      const points = [ring, ...own].flat();
      const first = position.length / 3;
      for (const { x, y } of points) position.push(x, y, 0);
      for (const face of ShapeUtils.triangulateShape(ring, own))
        index.push(...face.map((vertex) => first + vertex));
      const lift = floor.height ?? (() => 0);
      const refinedFaces = refineIndex(position, index.splice(0), 3);
      index.push(...refinedFaces);
      for (let i = first * 3; i < position.length; i += 3) {
        position[i + 2] = lift(position[i] as number, position[i + 1] as number);
      }
    }
  });
  return { position: new Float32Array(position), index: new Uint32Array(index) };
}

/** Walks along the edges between free and blocked cells, free ones on the left. */
function outlines(floor: Floor, free: (column: number, row: number) => boolean): Vector2[][] {
  const next = new Map<string, [number, number][]>();
  const edge = (x0: number, y0: number, x1: number, y1: number) => {
    const key = `${x0},${y0}`;
    next.set(key, [...(next.get(key) ?? []), [x1, y1]]);
  };
  const [left, right] = [Math.round(floor.x0 / CELL), Math.round(floor.x1 / CELL)];
  for (let row = Math.round(floor.y0 / CELL); row < Math.round(floor.y1 / CELL); row++) {
    for (let column = left; column < right; column++) {
      if (!free(column, row)) continue;
      if (!free(column, row - 1)) edge(column, row, column + 1, row);
      if (!free(column + 1, row)) edge(column + 1, row, column + 1, row + 1);
      if (!free(column, row + 1)) edge(column + 1, row + 1, column, row + 1);
      if (!free(column - 1, row)) edge(column, row + 1, column, row);
    }
  }
  const rings: Vector2[][] = [];
  for (const start of next.keys()) {
    while ((next.get(start)?.length ?? 0) > 0) rings.push(ringFrom(start, next));
  }
  return rings;
}

function ringFrom(start: string, next: Map<string, [number, number][]>): Vector2[] {
  const ring: Vector2[] = [];
  let key = start;
  let from: [number, number] | undefined;
  do {
    const [x, y] = key.split(',').map(Number) as [number, number];
    const choices = next.get(key) ?? [];
    const to = choices.splice(choices.length > 1 && from ? sharpestLeft(choices, from, [x, y]) : 0, 1)[0];
    if (!to) break;
    ring.push(new Vector2(x * CELL, y * CELL));
    from = [x, y];
    key = to.join();
  } while (key !== start);
  return ring;
}

/** Where two blocked cells meet at a corner, the ring keeps to its own side. */
function sharpestLeft(choices: [number, number][], from: [number, number], at: [number, number]): number {
  const turn = ([x, y]: [number, number]) =>
    (at[0] - from[0]) * (y - at[1]) - (at[1] - from[1]) * (x - at[0]);
  return choices.findIndex((choice) => turn(choice) === Math.max(...choices.map(turn)));
}

const middleOf = (ring: Vector2[]) => (ring[0] as Vector2).clone().lerp(ring[1] as Vector2, 0.5);

function inside(ring: Vector2[], { x, y }: Vector2): boolean {
  let odd = false;
  ring.forEach((a, i) => {
    const b = ring[(i + 1) % ring.length] as Vector2;
    if (a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x) odd = !odd;
  });
  return odd;
}
