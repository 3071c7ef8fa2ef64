import { Euler, Quaternion, Vector3 } from 'three';
import type { Vector } from '../../engine/core';
import type { Grasp, HeldPlace } from '../../model/in-hand';

type Held = Omit<HeldPlace, 'space' | 'grip'>;

const UP = new Vector3(0, 0, 1);
const turn = new Quaternion();
const about = new Quaternion();
const angles = new Euler();

/** The turn of a thing after its bearer has turned as well: its own angles alone would tip it over. */
function turnedBy(yaw: number, rx: number, ry: number, rz: number): Pick<Held, 'rx' | 'ry' | 'rz'> {
  // Upright things only turn, and keep the numbers that their records have.
  if (!rx && !ry) return { rx: 0, ry: 0, rz: rz - yaw };
  turn.setFromEuler(angles.set(rx, ry, -rz)).premultiply(about.setFromAxisAngle(UP, yaw));
  angles.setFromQuaternion(turn);
  return { rx: angles.x, ry: angles.y, rz: -angles.z };
}

/** Where a thing is that somebody with this look ahead holds so. */
export function heldAt(hand: Vector, yaw: number, { x, y, z, rx, ry, rz, size }: Grasp): Held {
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  return {
    x: hand.x - x * cos + y * sin,
    y: hand.y - x * sin - y * cos,
    z: hand.z - z,
    ...turnedBy(yaw, -rx, -ry, -rz),
    ...(size > 0 && { size }),
  };
}

/** The other way round: how they hold it, from where it is. */
export function graspOf(hand: Vector, yaw: number, { x, y, z, rx, ry, rz, size = 0 }: Held): Grasp {
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  const [dx, dy] = [hand.x - x, hand.y - y];
  const own = turnedBy(-yaw, rx, ry, rz);
  return {
    x: dx * cos + dy * sin,
    y: dy * cos - dx * sin,
    z: hand.z - z,
    rx: -own.rx,
    ry: -own.ry,
    rz: -own.rz,
    size,
  };
}
