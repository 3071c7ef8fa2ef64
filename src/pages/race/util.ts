import type { TrackPoint } from './segment';

/** The small sums that the whole race is made of. */
export const Util = {
  timestamp: (): number => performance.now(),

  toInt(value: unknown, otherwise?: unknown): number {
    const number = value === null || value === undefined ? NaN : parseInt(String(value), 10);
    if (!Number.isNaN(number)) return number;
    return otherwise === undefined ? 0 : Util.toInt(otherwise, 0);
  },

  limit: (value: number, min: number, max: number): number => Math.max(min, Math.min(value, max)),

  /** The two ends come half as often as what lies between them. */
  randomInt: (min: number, max: number): number => Math.round(Util.interpolate(min, max, Math.random())),
  randomChoice: <T>(list: readonly T[]): T => list[Util.randomInt(0, list.length - 1)]!,

  percentRemaining: (n: number, total: number): number => (n % total) / total,
  accelerate: (v: number, accel: number, dt: number): number => v + accel * dt,
  interpolate: (a: number, b: number, percent: number): number => a + (b - a) * percent,
  easeIn: (a: number, b: number, percent: number): number => a + (b - a) * percent ** 2,
  easeInOut: (a: number, b: number, percent: number): number =>
    a + (b - a) * (0.5 - Math.cos(percent * Math.PI) / 2),
  exponentialFog: (distance: number, density: number): number =>
    1 / Math.E ** (distance * distance * density),

  /** Goes round: the result is from 0 up to `max`. */
  increase(start: number, increment: number, max: number): number {
    const result = (start + increment) % max;
    return result < 0 ? (result + max) % max : result;
  },

  /** Where a point of the track lies on the canvas. Writes into the point, so that a frame makes no new objects. */
  project(
    { world, camera, screen }: TrackPoint,
    cameraX: number,
    cameraY: number,
    cameraZ: number,
    cameraDepth: number,
    width: number,
    height: number,
    roadWidth: number,
  ): void {
    camera.x = (world.x ?? 0) - cameraX;
    camera.y = (world.y ?? 0) - cameraY;
    camera.z = world.z - cameraZ;
    const scale = cameraDepth / camera.z;
    screen.scale = scale;
    screen.x = Math.round(width / 2 + (scale * camera.x * width) / 2);
    screen.y = Math.round(height / 2 - (scale * camera.y * height) / 2);
    screen.w = Math.round((scale * roadWidth * width) / 2);
  },

  /** Whether two spans meet, given by their middles and widths. Touching is meeting. */
  overlap(x1: number, w1: number, x2: number, w2: number, percent = 1): boolean {
    const half = percent / 2;
    return x1 + w1 * half >= x2 - w2 * half && x1 - w1 * half <= x2 + w2 * half;
  },
};
