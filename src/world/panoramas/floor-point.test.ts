/*
 * Checks that looks from eyes one metre above the floor give points held between 1 and 12 metres
 * away.
 */
import { expect, test } from 'vitest';
import { pointOnFloor } from './floor-point';

const eyes = { x: 0, y: 0, z: 1 };

// The first look falls 0.5 over a run of 2, so from height 1 it lands 4 away.
test.each([
  ['the floor ahead', { x: 0, y: -2, z: -0.5 }, { x: 0, y: -4 }],
  ['the own feet', { x: 0.01, y: 0, z: -1 }, { x: 1, y: 0 }],
  ['the horizon', { x: 1, y: 0, z: 0 }, { x: 12, y: 0 }],
  ['the sky', { x: 0, y: 1, z: 5 }, { x: 0, y: 12 }],
])('who points at %s means a place that can be clicked', (_, look, { x, y }) => {
  const point = pointOnFloor(eyes, look, 0);
  expect(point.x).toBeCloseTo(x);
  expect(point.y).toBeCloseTo(y);
});
