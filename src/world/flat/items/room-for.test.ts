/*
 * Checks the shortest way out of walls and furniture, which may be no step, a step along one or
 * both axes, or none within reach.
 */
import { expect, it } from 'vitest';
import { aside } from './room-for';

const walls = [
  { x: -60, y: -4, width: 73, height: 4 },
  { x: 1, y: 0, width: 1, height: 6 },
];
const table = { x: 4, y: 2, width: 2, height: 1 };

// The corner needs both axes at once. Deep in the wall, the ways out are 3 down or 2 up, both
// beyond the limit of 1.8.
it.each([
  ['free on the floor', { x: 7, y: 3, width: 2, height: 1 }, { x: 0, y: 0 }],
  ['half in a wall', { x: 1.4, y: 3, width: 2, height: 1 }, { x: 0.6, y: 0 }],
  ['in a corner', { x: 1.5, y: -0.5, width: 1, height: 1 }, { x: 0.5, y: 0.5 }],
  ['in the end of a table', { x: 5.5, y: 2, width: 2, height: 1 }, { x: 0.5, y: 0 }],
  ['touching a table', { x: 6, y: 2, width: 1, height: 1 }, { x: 0, y: 0 }],
  // Whoever puts it into the middle of a wall means it.
  ['deep in a wall', { x: 3, y: -3, width: 1, height: 1 }, undefined],
])('a thing %s', (_, thing, way) => {
  const found = aside(thing, [...walls, table]);
  // Rounded, since 2 - 1.4 isn't exactly 0.6.
  expect(found && { x: found.x.toFixed(2), y: found.y.toFixed(2) }).toEqual(
    way && { x: way.x.toFixed(2), y: way.y.toFixed(2) },
  );
});
