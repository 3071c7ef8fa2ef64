import type { Car } from './cars';
import type { Box, ColourSet } from './sheets';

/** A point of the road's middle: on the track, seen from the camera, and on the canvas. */
export interface TrackPoint {
  /** The middle has no x of its own: bends are summed up while drawing. */
  world: { x?: number; y: number; z: number };
  camera: { x: number; y: number; z: number };
  screen: { scale: number; x: number; y: number; w: number };
}

/** Something that stands beside the road. */
export interface RoadSprite {
  source: Box;
  /** From the middle of the road, in halves of its width: 1 is the right edge, −1 the left one. */
  offset: number;
}

export interface Segment {
  index: number;
  /** The near edge. */
  p1: TrackPoint;
  /** The far edge. */
  p2: TrackPoint;
  /** Positive to the right. */
  curve: number;
  sprites: RoadSprite[];
  cars: Car[];
  color: ColourSet;

  /** Written with each frame: it lies past the end of the track, seen across the start line. */
  looped: boolean;
  /** 1 is clear, 0 is all fog. */
  fog: number;
  /** What lies below this line of the canvas, a nearer hill hides. */
  clip: number;
}

export const trackPoint = (y: number, z: number): TrackPoint => ({
  world: { y, z },
  camera: { x: 0, y: 0, z: 0 },
  screen: { scale: 0, x: 0, y: 0, w: 0 },
});
