import { expect, it } from 'vitest';
import { arrivalBehind, otherSide, spaceOf } from './doors';

const lying = { position: { x: 5, y: 10, z: 0 }, dimension: { x: 4, y: 1, z: 0 } };
const standing = { position: { x: 5, y: 10, z: 0 }, dimension: { x: 1, y: 4, z: 0 } };

it.each([
  ['from above', { xIn: 1, yIn: 8, xOut: 2, yOut: 12 }, lying, { x: 5, y: 11 }, { x: 1, y: 8 }],
  ['from below', { xIn: 1, yIn: 8, xOut: 2, yOut: 12 }, lying, { x: 5, y: 9 }, { x: 2, y: 12 }],
  ['from the right', { xIn: 9, yIn: 3, xOut: 2, yOut: 4 }, standing, { x: 6, y: 10 }, { x: 2, y: 4 }],
  ['between equal sides', { xIn: 7, yIn: 8, xOut: 2, yOut: 8 }, lying, { x: 5, y: 11 }, { x: 7, y: 8 }],
])('leads to the other side %s', (_where, door, place, user, location) => {
  expect(otherSide(door, place, user).location).toEqual(location);
});

it.each([
  ['a point', { x: 3, y: 4 }, { x: 3, y: 4, z: 0 }],
  ['a list', [{ x: 3, y: 4 }], { x: 3, y: 4, z: 0 }],
  ['a point at x 0, which older doors mean as none', { x: 0, y: 4 }, { x: 1, y: 2, z: 3 }],
  ['nothing', false, { x: 1, y: 2, z: 3 }],
])('arrives at %s', (_what, teleport, arrival) => {
  expect(arrivalBehind({ teleport, x: 1, y: 2, z: 3 })).toEqual(arrival);
});

it.each([
  ['between two tiles of a grid', { spaceSpec: { columns: 3, rows: 2, x: 10, y: 10 } }, '', 4],
  ['in a space that the door names', { defaultSpace: 7 }, 2, 2],
  ['by an older door', { defaultSpace: 7 }, '', 7],
])('counts the people %s', (_where, room, space, expected) => {
  expect(spaceOf({ x: 19.5, y: 10, z: 0 }, { space }, { id: '1', ...room })).toBe(expected);
});
