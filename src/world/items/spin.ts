import type { Entity } from '../../engine/core';
import type { spinOf } from '../../model/spin';

/** Radians a second: once round in eight seconds. */
const PACE = Math.PI / 4;

/** Turns what is seen of it a little further. How it stands by its record stays as it is. */
export function turnOn(entity: Entity, axes: ReturnType<typeof spinOf>, delta: number): void {
  const { x, y, z } = entity.rotation;
  const turn = { x, y, z };
  for (const axis of axes) turn[axis] = (turn[axis] + (PACE * delta) / 1000) % (2 * Math.PI);
  entity.rotateTo(turn.x, turn.y, turn.z);
}
