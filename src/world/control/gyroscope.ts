import { Quaternion, Vector3 } from 'three';

const UP = new Vector3(0, 0, 1);
const RIGHT = new Vector3(1, 0, 0);
const AHEAD = new Vector3(0, 1, 0);
const turned = (axis: Vector3, degrees: number) =>
  new Quaternion().setFromAxisAngle(axis, (degrees * Math.PI) / 180);

/**
 * How a device is held, with z up and y to the north. The angles are a sensor reading's, in degrees; `screen` is how
 * far the picture is turned on the device.
 */
export const orientationToQuaternion = (
  alpha: number,
  beta: number,
  gamma: number,
  screen: number,
): Quaternion =>
  turned(UP, alpha)
    .multiply(turned(RIGHT, beta))
    .multiply(turned(AHEAD, gamma))
    .multiply(turned(UP, -screen));

/** Browsers that ask the user first do so only on a touch. */
interface Asking {
  requestPermission?(): Promise<string>;
}

/** Turns the view with the device. */
export class Gyroscope {
  /** Where the device looks and where its upper edge points, from the first reading on. */
  readonly ahead = new Vector3();
  readonly up = new Vector3();
  reads = false;
  private listening: AbortController | undefined;
  /** The way the user faces at the first reading is straight ahead. */
  private north = 0;

  async start(): Promise<void> {
    if (this.listening || !('DeviceOrientationEvent' in window)) return;
    const listening = (this.listening = new AbortController());
    try {
      const answer = await (DeviceOrientationEvent as Asking).requestPermission?.();
      if (answer && answer !== 'granted') return;
      const { signal } = listening;
      if (!signal.aborted) window.addEventListener('deviceorientation', this.read, { signal, capture: true });
    } catch (error) {
      console.error('The device does not tell how it is held.', error);
    }
  }

  stop(): void {
    this.listening?.abort();
    this.listening = undefined;
    this.reads = false;
  }

  private readonly read = ({ alpha, beta, gamma }: DeviceOrientationEvent) => {
    // Computers without a sensor say so once.
    if (alpha === null && beta === null && gamma === null) return;
    const held = orientationToQuaternion(alpha ?? 0, beta ?? 0, gamma ?? 0, screen.orientation?.angle ?? 0);
    this.ahead.set(0, 0, -1).applyQuaternion(held);
    this.up.set(0, 1, 0).applyQuaternion(held);
    if (!this.reads) this.north = Math.atan2(this.ahead.x, -this.ahead.y);
    this.reads = true;
    this.ahead.applyAxisAngle(UP, -this.north);
    this.up.applyAxisAngle(UP, -this.north);
  };
}
