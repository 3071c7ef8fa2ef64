/*
 * Checks `zoneAt` with hands placed relative to the eyes, inside each zone and outside them all.
 */
import { expect, test } from 'vitest';
import { zoneAt } from './body-zones';

/**
 * Away from the origin, so that mistaking absolute for relative positions would show.
 */
const eyes = { x: 4, y: -2, z: 1.6 };

test.each([
  ['at the forehead', { x: 0.1, y: -0.15, z: 0.05 }, 'onHead'],
  ['over the head', { x: 0, y: 0, z: 0.19 }, 'onHead'],
  ['before the chest', { x: 0.1, y: 0.15, z: -0.4 }, 'onBody'],
  ['down at the foot', { x: 0, y: 0.1, z: -1.4 }, 'onFoot'],
  ['pointing ahead', { x: 0, y: -0.45, z: -0.3 }, undefined],
  ['hanging beside the body', { x: 0.3, y: 0, z: -0.8 }, undefined],
])('a hand %s', (_, { x, y, z }, zone) => {
  expect(zoneAt({ x: eyes.x + x, y: eyes.y + y, z: eyes.z + z }, eyes)).toBe(zone);
});
