import { Emitter, vector } from '../../engine/core';

/**
 * Where the own user stands and what the own figure does. The control that moves the user writes it; the figure,
 * the camera and the reports to the host follow it. World units, z up, `z` at the soles.
 */
export class Pose extends Emitter<{
  /** The user begins to walk somewhere else, whatever they were up to. */
  setsOut: [];
  stopped: [];
  jumped: [];
}> {
  readonly at = vector();
  /** Facing in radians: 0 looks along −y, growing to the left. See `yaw.ts`. */
  yaw = 0;
  /** Name of the clip that the figure plays. */
  clip = 'stop';
  walking = false;
  /** On a vehicle one is always fast. */
  hurries = false;

  /** Puts the user somewhere at once: nobody sees a walk between. */
  jump(x: number, y: number, z: number, yaw = this.yaw): void {
    this.at.x = x;
    this.at.y = y;
    this.at.z = z;
    this.yaw = yaw;
    this.walking = false;
    this.clip = 'stop';
    this.emit('jumped');
  }
}
