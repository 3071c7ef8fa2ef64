/*
 * Checks by known ways of holding a device that the quaternion turns its viewing direction and
 * upper edge to the expected world axes.
 */
import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { orientationToQuaternion } from './gyroscope';

test.each([
  ['upright', [0, 90, 0, 0], [0, 1, 0], [0, 0, 1]],
  ['upright and turned left', [90, 90, 0, 0], [-1, 0, 0], [0, 0, 1]],
  ['lying on the table', [0, 0, 0, 0], [0, 0, -1], [0, 1, 0]],
  ['upright on its side', [90, 0, -90, 90], [0, 1, 0], [0, 0, 1]],
  ['upright on its other side', [-90, 0, 90, -90], [0, 1, 0], [0, 0, 1]],
] as const)('a device %s', (_held, [alpha, beta, gamma, screen], ahead, up) => {
  const held = orientationToQuaternion(alpha, beta, gamma, screen);
  // Turned left: beta 90 lifts (0, 0, -1) to (0, 1, 0), then alpha 90 swings it to (-1, 0, 0).
  expect(new Vector3(0, 0, -1).applyQuaternion(held).distanceTo(new Vector3(...ahead))).toBeCloseTo(0);
  expect(new Vector3(0, 1, 0).applyQuaternion(held).distanceTo(new Vector3(...up))).toBeCloseTo(0);
});
