import type { Tile, Vector, VisualObject } from '../../engine/core';
import type { End } from './part';
import type { SpaceId } from '../../model/same-space';

/** A place to stand on. */
export interface Footing {
  z: number;
  /** Whose floor it is; on what belongs to none, one stays in one's own. */
  space?: SpaceId;
}

/** A place to sit: where the figure goes and the way it faces. */
export interface Seat extends Vector {
  yaw: number;
}

/** A seat's height at which the sitting figure's feet touch the floor. */
export const SEAT_HEIGHT = 0.46;

/** Something that stands on the ground. */
export interface Obstacle {
  object: VisualObject;
  /** One walks round it. */
  stopsFeet: boolean;
  /** One doesn't see through it: the camera stays on this side. */
  stopsLooks: boolean;
}

/**
 * What people walk on, and all that stands in their way: walls, things and characters. Walking, way finding and the
 * camera ask it. The room's scenery provides it; without one, everything is open at height 0.
 */
export interface Ground {
  /** The floor under a point, or none beyond the edge. */
  under(x: number, y: number, z: number): Footing | undefined;
  /** The way between two points along walkable ground, without the start; empty when there is none. */
  way(from: Vector, to: Vector): Vector[];
  /**
   * How far one can look or step from a point in a direction (unit length) before something stands there: a wall, or a
   * thing unless one looks past those.
   */
  clear(from: Vector, direction: Vector, far: number, pastThings?: boolean): number;
  /** Where one can build more of it: meshes of a thing that people walk on. Returns its end. */
  addFloor?(meshes: readonly VisualObject[], space: SpaceId | undefined): End;
  /** The floor itself, whatever stands on it or was painted there. */
  floor?(x: number, y: number, z: number): Footing | undefined;
  /** Where a look along a direction (unit length) meets the floor. */
  meet?(from: Vector, direction: Vector, far: number): Vector | undefined;
  /** Where the room's editors have painted that nobody walks. */
  isWall?: (x: number, y: number) => boolean;
  /** Something stands there now. Returns its end; what has moved is told anew. */
  block(obstacle: Obstacle): End;
  /**
   * On ground of tiles: the middle of the nearest free tile where none of the others stands. Of two who step aside at
   * once, one looks `mirrored`.
   */
  beside?(point: Vector, others: readonly Tile[], mirrored: boolean): Vector;
  readonly seats: readonly Seat[];
  /** A thing to sit on has been put there. Returns its end. */
  addSeat(seat: Seat): End;
}

export const openGround: Ground = {
  under: () => ({ z: 0, space: 0 }),
  way: (_from, to) => [to],
  clear: (_from, _direction, far) => far,
  seats: [],
  addSeat: () => () => undefined,
  block: () => () => undefined,
};
