import type { Vector } from '../../engine/core';
import type { Hands } from '../../game/hands';
import type { Walk } from '../control/walk';

/** A headset that the user wears. It takes the place of the keys, and of the camera that follows the figure. */
export interface Headset {
  /** In the world. */
  readonly eyes: Readonly<Vector>;
  /** The real hands, for the arms of the user's figure. */
  readonly hands: Hands;
  /** What the user has in the hand is there, in the world, while that hand is seen. */
  readonly grip: Readonly<Vector> | undefined;
  /** Moves the user's legs as sticks and steps say. */
  lead(walk: Walk): void;
  /** Puts the eyes where the figure stands now. */
  follow(seconds: number): void;
  takeOff(): void;
}
