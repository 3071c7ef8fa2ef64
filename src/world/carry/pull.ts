import type { Vector } from '../../engine/core';
import type { Pull } from '../client/pointer';

/** How far a hand has pulled in a direction (unit length), in metres. */
export const pulledAlong = (
  { deltaLeftRight, deltaFarClose, deltaUpDown }: Pull,
  { x, y, z }: Vector,
): number => deltaLeftRight * x + deltaFarClose * y + deltaUpDown * z;
