import type { Vector } from '../../engine/core';
import type { HeldPlace } from '../../model/in-hand';
import type { ParamOf } from '../../model/actions';

/** How a thing sits in the hand: the way from it to the hand, its turn and its size, as its bearer sees them. */
export type Grasp = ParamOf<'equipable'>['grip'];

type Held = Omit<HeldPlace, 'space'>;

/** Where a thing is that somebody with this look ahead holds so. */
export function heldAt(hand: Vector, yaw: number, { x, y, z, rx, ry, rz, size }: Grasp): Held {
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  return {
    x: hand.x - x * cos + y * sin,
    y: hand.y - x * sin - y * cos,
    z: hand.z - z,
    rx: -rx,
    ry: -ry,
    rz: -yaw - rz,
    ...(size > 0 && { size }),
  };
}

/** The other way round: how they hold it, from where it is. */
export function graspOf(hand: Vector, yaw: number, { x, y, z, rx, ry, rz, size = 0 }: Held): Grasp {
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  const [dx, dy] = [hand.x - x, hand.y - y];
  return {
    x: dx * cos + dy * sin,
    y: dy * cos - dx * sin,
    z: hand.z - z,
    rx: -rx,
    ry: -ry,
    rz: -yaw - rz,
    size,
  };
}
