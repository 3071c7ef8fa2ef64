/** The latest state of a platform on which the user really walks. Whatever drives one writes into it. */
export interface WalkingPlatform {
  connected: boolean;
  /** Metres a second: to the right, upwards, and ahead. */
  speed: { x: number; y: number; z: number };
  rotationEuler: { x: number; y: number; z: number };
  /** As the device told it. */
  raw: unknown;
}

export const restingPlatform = (): WalkingPlatform => ({
  connected: false,
  speed: { x: 0, y: 0, z: 0 },
  rotationEuler: { x: 0, y: 0, z: 0 },
  raw: null,
});
