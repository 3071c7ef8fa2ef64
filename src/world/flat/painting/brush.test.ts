/*
 * Checks the brush on small grids drawn as text, so that a wrong split shows up as a wrong
 * character.
 */
import { expect, it, test } from 'vitest';
import { covers, type GridRectangle } from '../../../model/room';
import { boxBetween, erased, painted, stroke } from './brush';

/** The grid as text: a line of the room for each, with the value that decides on each tile. */
const picture = (grid: readonly GridRectangle[]) =>
  [0, 1, 2, 3].map((y) =>
    [0, 1, 2, 3, 4].map((x) => grid.find((one) => covers(one, x, y))?.v ?? '.').join(''),
  );
/**
 * Fills columns 0 to 4 of rows 0 to 2; the fourth row of each picture stays free.
 */
const wall = { x: 0, y: 0, w: 5, h: 3, v: 1, space: 'a' };

test('what is erased in the middle of a rectangle leaves the rest standing', () => {
  const grid = erased([wall], { x: 1, y: 1, w: 2, h: 1 });
  expect(picture(grid)).toEqual(['11111', '1..11', '11111', '.....']);
  // Every part that is left must carry on the fields of the rectangle it was cut from.
  expect(grid.every(({ space }) => space === 'a')).toBe(true);
});

test('the last stroke decides, also over the corner of an older rectangle', () => {
  const grid = painted([wall], { x: 3, y: 2, w: 2, h: 2 }, 7);
  expect(picture(grid)).toEqual(['11111', '11111', '11177', '...77']);
});

test('painting what is there already adds nothing', () => {
  // A wall cut in pieces would look the same as text, so the grid itself is compared.
  expect(painted([wall], { x: 4, y: 2, w: 1, h: 1 }, 1)).toEqual([wall]);
});

it.each([
  ['down to the right', { x: 5, y: 5 }, { x: 7, y: 6 }],
  ['up to the left', { x: 7, y: 6 }, { x: 5, y: 5 }],
  ['up to the right', { x: 5, y: 6 }, { x: 7, y: 5 }],
])('lays the same rectangle when drawn %s', (_way, from, to) => {
  // Both ends count: 7 - 5 + 1 = 3 and 6 - 5 + 1 = 2.
  expect(boxBetween(from, to)).toEqual({ x: 5, y: 5, w: 3, h: 2 });
});

test('a fast stroke leaves no gaps', () => {
  // Three steps, as x has the longer way; y passes 1/3 and 2/3, which round to 0 and 1.
  expect(stroke({ x: 0, y: 0 }, { x: -3, y: 1 }).map(({ x, y }) => `${x} ${y}`)).toEqual([
    '-1 0',
    '-2 1',
    '-3 1',
  ]);
});
