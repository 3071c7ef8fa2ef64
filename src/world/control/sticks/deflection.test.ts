/*
 * Checks dead zone, linear stretch and clamp: 60 gives (60 - 20) / 80 = 0.5.
 */
import { expect, test } from 'vitest';
import { deflection } from './deflection';

const reach = { farthest: 100, dead: 20 };

test.each([
  ['within the dead zone', 12, -12, { x: 0, y: 0 }],
  ['halfway to the right', 60, 0, { x: 0.5, y: 0 }],
  ['a quarter of the way', 40, 0, { x: 0.25, y: 0 }],
  ['pulled up beyond its reach', 0, -400, { x: 0, y: -1 }],
])('a knob %s', (_, dx, dy, expected) => {
  const { x, y } = deflection(dx, dy, reach);
  // Adding 0 turns -0 into 0, which `toEqual` tells apart.
  expect({ x: x + 0, y: y + 0 }).toEqual(expected);
});
