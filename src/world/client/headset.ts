import type { Walk } from '../control/walk';

/** A headset that the user wears. It takes the place of the keys, and of the camera that follows the figure. */
export interface Headset {
  /** Moves the user's legs as sticks and steps say. */
  lead(walk: Walk): void;
  /** Puts the eyes where the figure stands now. */
  follow(seconds: number): void;
  takeOff(): void;
}
