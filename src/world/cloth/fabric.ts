import type { Vector } from '../../engine/core';

/** Particles to a side of a sheet that has no shape of its own, and its sides in metres. */
export const GRID = 12;
const SIDE = 1;
/** Seconds in which it moves on by itself; drawing may be slower. */
const STEP = 1 / 60;
const MOST_STEPS = 4;
/** How much of its way a thread keeps, and how often each step pulls the threads tight. */
const KEPT = 0.985;
const ROUNDS = 5;
const GRAVITY = -9;

type Thread = readonly [one: number, other: number, length: number];

/** How a sheet hangs from its upper edge: as wide as it is there, and narrower to its lower edge. */
export function hangingAt(u: number, v: number, pinch: number): Vector {
  const along = Math.abs(v - 1);
  return { x: (u - 0.5) * SIDE * (pinch + (1 - pinch) * along ** 2), y: 0, z: -(v + 0.5) * SIDE };
}

/** Points that hang together by threads. Some are held where whoever carries the cloth has them. */
export class Fabric {
  /** Three numbers to a point, in the world. */
  readonly points: Float32Array;
  private readonly before: Float32Array;
  /** 0 for held points, 1 for others. */
  private readonly free: Uint8Array;
  /** Metres a second, every second. */
  readonly wind = { x: 0.5, y: 1.6 };
  private left = 0;
  private time = 0;

  constructor(
    rest: readonly Vector[],
    private readonly threads: readonly Thread[],
    private readonly held: readonly number[],
    private readonly groundZ = -Infinity,
  ) {
    this.points = new Float32Array(rest.flatMap(({ x, y, z }) => [x, y, z]));
    this.before = this.points.slice();
    this.free = new Uint8Array(rest.length).fill(1);
    for (const point of held) this.free[point] = 0;
  }

  /** It hangs somewhere else at once. */
  hangAt(rest: readonly Vector[]): void {
    rest.forEach(({ x, y, z }, point) => this.points.set([x, y, z], 3 * point));
    this.before.set(this.points);
  }

  /** `place` writes where a held point is now. */
  move(seconds: number, place: (point: number, out: Float32Array) => void): void {
    const { held, points, before } = this;
    for (const point of held) place(point, points);
    for (const point of held) for (let i = 3 * point; i < 3 * point + 3; i += 1) before[i] = points[i]!;
    this.left = Math.min(this.left + seconds, MOST_STEPS * STEP);
    for (; this.left >= STEP; this.left -= STEP) this.step();
  }

  private step(): void {
    const { points, before, threads } = this;
    this.time += STEP;
    // A light wind that comes and goes.
    const gust = 0.7 + 0.6 * Math.sin(this.time * 1.3) + 0.3 * Math.sin(this.time * 3.1);
    const pull = [this.wind.x * gust, this.wind.y * gust, GRAVITY];
    for (let i = 0; i < points.length; i += 1) {
      const at = points[i]!;
      points[i] = at + (at - before[i]!) * KEPT + pull[i % 3]! * STEP * STEP;
      before[i] = at;
    }
    for (let round = 0; round < ROUNDS; round += 1) for (const thread of threads) this.tighten(thread);
    for (let i = 2; i < points.length; i += 3) points[i] = Math.max(this.groundZ, points[i]!);
    this.hold();
  }

  private hold(): void {
    const { held, points, before } = this;
    for (const point of held) for (let i = 3 * point; i < 3 * point + 3; i += 1) points[i] = before[i]!;
  }

  /** Runs thousands of times a second: no lists, no objects. */
  private tighten([one, other, length]: Thread): void {
    const { points, free } = this;
    const a = 3 * one;
    const b = 3 * other;
    const x = points[b]! - points[a]!;
    const y = points[b + 1]! - points[a + 1]!;
    const z = points[b + 2]! - points[a + 2]!;
    const far = Math.sqrt(x * x + y * y + z * z) || 1e-6;
    const mine = free[one]!;
    const theirs = free[other]!;
    const part = (far - length) / far / Math.max(1, mine + theirs);
    points[a]! += x * part * mine;
    points[a + 1]! += y * part * mine;
    points[a + 2]! += z * part * mine;
    points[b]! -= x * part * theirs;
    points[b + 1]! -= y * part * theirs;
    points[b + 2]! -= z * part * theirs;
  }
}

/** The threads of a sheet: to the neighbours, and across, so that it doesn't fold up. */
export function threadsBetween(
  rest: readonly Vector[],
  pairs: Iterable<readonly [number, number]>,
): Thread[] {
  return [...pairs].map(([one, other]) => {
    const [a, b] = [rest[one]!, rest[other]!];
    return [one, other, Math.hypot(a.x - b.x, a.y - b.y, a.z - b.z)] as const;
  });
}

/** A square sheet of its own, held by its upper edge. */
export function sheet(pinch: number): { rest: Vector[]; pairs: [number, number][]; held: number[] } {
  const at = (column: number, row: number) => row * (GRID + 1) + column;
  const rest: Vector[] = [];
  const pairs: [number, number][] = [];
  for (let row = 0; row <= GRID; row += 1)
    for (let column = 0; column <= GRID; column += 1) {
      rest.push(hangingAt(column / GRID, row / GRID, pinch));
      if (column < GRID) pairs.push([at(column, row), at(column + 1, row)]);
      if (row < GRID) pairs.push([at(column, row), at(column, row + 1)]);
      if (column < GRID && row < GRID) pairs.push([at(column, row), at(column + 1, row + 1)]);
    }
  return { rest, pairs, held: Array.from({ length: GRID + 1 }, (_, column) => at(column, 0)) };
}
