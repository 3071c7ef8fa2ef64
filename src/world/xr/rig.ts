import { Group, Quaternion, Vector2, Vector3 } from 'three';
import type { Vector } from '../../engine/core';

const UP = new Vector3(0, 0, 1);
/** Headsets count upwards in y, the world in z. */
const UPRIGHT = new Quaternion().setFromAxisAngle(new Vector3(1, 0, 0), Math.PI / 2);
/** Lower eyes than this are those of somebody on a chair. */
const SEATED = 1.3;
/** How high their eyes are put instead. */
const EYES = 1.6;

const ahead = new Vector3();
const up = new Vector3();

/** The way a head faces in its room, as a yaw: 0 where the room's own forward is. Looking at one's feet is no turn. */
export function headingOf(head: Quaternion): number {
  ahead.set(0, 0, -1).applyQuaternion(head);
  ahead.addScaledVector(up.set(0, 1, 0).applyQuaternion(head), -ahead.y);
  return Math.atan2(-ahead.x, -ahead.z);
}

/**
 * The room in which the user really is, laid into the world: the spot under `feet` is where the own figure stands.
 * Headset and hands are its children.
 */
export class Rig {
  readonly space = new Group();
  /** In the user's room, x and z. */
  private readonly feet = new Vector2();
  private turned = 0;
  private eyes = EYES;

  /** The user stands where they are in their room, and looks along a yaw of the world. */
  begin(head: Vector3, heading: number, yaw: number): void {
    this.feet.set(head.x, head.z);
    this.turned = yaw - heading;
    this.eyes = head.y;
  }

  /** The yaw in the world of a heading in the room. */
  yawOf(heading: number): number {
    return heading + this.turned;
  }

  /** How far the head is from over the figure, in the world. */
  lean(head: Vector3, out: Vector): Vector {
    const sideways = head.x - this.feet.x;
    const back = head.z - this.feet.y;
    const cos = Math.cos(this.turned);
    const sin = Math.sin(this.turned);
    out.x = -sideways * cos - back * sin;
    out.y = back * cos - sideways * sin;
    out.z = 0;
    return out;
  }

  /** The figure has come after the head. */
  stepUnder(head: Vector3): void {
    this.feet.set(head.x, head.z);
  }

  /** Turns the world around the user's head. */
  turn(angle: number, head: Vector3): void {
    const sideways = this.feet.x - head.x;
    const back = this.feet.y - head.z;
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    this.feet.set(head.x + sideways * cos - back * sin, head.z + sideways * sin + back * cos);
    this.turned += angle;
  }

  /** Lays the room into the world, with the figure's soles at a place, and the eyes where the user's are or so high. */
  place(at: Vector, height?: number): void {
    const { space, feet, turned, eyes } = this;
    const wanted = height ?? (eyes < SEATED ? EYES : eyes);
    space.quaternion.setFromAxisAngle(UP, turned + Math.PI).multiply(UPRIGHT);
    space.position.set(-feet.x, 0, -feet.y).applyQuaternion(space.quaternion);
    space.position.x += at.x;
    space.position.y += at.y;
    space.position.z += at.z + wanted - eyes;
    space.updateMatrixWorld(true);
  }
}
