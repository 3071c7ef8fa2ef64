/*
 * Checks how side names, side numbers and angles are read as a side, and how each is turned on.
 */
import { expect, it } from 'vitest';
import { seatSide, turnedOn, turnedRight, type Orientation } from './orientation';

const eighth = Math.PI / 4;

it.each<[Orientation | undefined, string]>([
  [0, 'SE'],
  [3, 'SW'],
  [9, 'NW'],
  ['NE', 'NE'],
  [eighth, 'SW'],
  [3 * eighth, 'NW'],
  [5 * eighth, 'NE'],
  [7 * eighth, 'SE'],
  [undefined, 'SE'],
])('%s looks %s', (orientation, side) => expect(seatSide(orientation)).toBe(side));

it('turns through all four sides, and leaves numbers alone', () => {
  expect([undefined, 0, 'SE', 'NE', 'NW', 2].map((from) => turnedRight(from as Orientation))).toEqual([
    'SE',
    'SE',
    'NE',
    'NW',
    'SW',
    2,
  ]);
});

// Even eighths go on by three, odd ones by two, which ends in a corner each time. Half an eighth
// is rounded first: 0.5 to 1, -0.5 to 0.
it.each([
  [0, 3],
  [1, 3],
  [2, 5],
  [-1, 1],
  [0.5, 3],
  [-0.5, 3],
  [7, 9],
])('turns from %s eighths into the next corner', (from, to) => {
  expect(Number(turnedOn(from * eighth)) / eighth).toBeCloseTo(to);
});
