import type { Figure } from './page';

/** Somebody in a picture, in a moment of a clip. */
export const figure = (
  person: string,
  clip: string,
  time: number,
  x: number,
  y: number,
  yaw: number,
  z = 0,
): Figure => ({
  person,
  clip,
  time,
  at: [x, y, z],
  yaw,
});
