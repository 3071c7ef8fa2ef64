import type { Point } from '../kit/solid';
import type { Tree } from './tree';

/** Light from outside. Colours are linear; a white surface in full sun should come out just below 1. */
export interface Daylight {
  /** Points to the sun. */
  toSun: readonly [number, number, number];
  sun: readonly [number, number, number];
  /** Width of the sun's disc in radians: the wider, the softer the shadows. */
  softness: number;
  zenith: readonly [number, number, number];
  horizon: readonly [number, number, number];
  /** Light of what lies below the horizon, where the room has no floor. */
  below: readonly [number, number, number];
  /** Indoors the eye opens: everything is shown that much brighter. */
  exposure: number;
}

/** How much work a pass over all points does. */
export interface Effort {
  sky: number;
  sun: number;
  lamp: number;
}

export interface LitLamp {
  at: Point;
  /** Linear red, green, blue. */
  tint: readonly [number, number, number];
  power: number;
  radius: number;
}

export interface LightJob {
  position: Float32Array;
  normal: Float32Array;
  /** Own colour of every point, as it throws light back. */
  albedo: Float32Array;
  /** Per point: 0 solid, 1 thin, 2 shining, 3 shadow only. */
  kind: Int32Array;
  index: Int32Array;
  tree: Tree;
  daylight: Daylight;
  lamps: LitLamp[];
  /** Light found by the pass before; what is seen there lights what is near it. */
  before: Float32Array;
  after: Float32Array;
  /** 1 for points that sit inside other things. */
  buried: Int32Array;
  effort: Effort;
}
