import type { Vector } from '../../engine/core';

/** Forward on the ground for a yaw: 0 looks along −y, and growing turns left. */
export const forward = (yaw: number, out: Vector): Vector => {
  out.x = Math.sin(yaw);
  out.y = -Math.cos(yaw);
  out.z = 0;
  return out;
};

/** The yaw that looks from one point to another. */
export const yawTo = (from: Pick<Vector, 'x' | 'y'>, to: Pick<Vector, 'x' | 'y'>): number =>
  Math.atan2(to.x - from.x, from.y - to.y);

/** The short way from one angle to another, between −π and π. */
export const turn = (from: number, to: number): number => {
  const full = 2 * Math.PI;
  return ((((to - from + Math.PI) % full) + full) % full) - Math.PI;
};
