/*
 * Checks how painted grids turn from rectangles into single tiles and back. Most cases paint or
 * merge cells and then compare them as text, where a dot is an empty tile, or as the rectangles
 * that would be stored. The last ones check the helpers that turn pointer places into tiles.
 */
import { expect, it, test } from 'vitest';
import { boxBetween, GridCells, GRID_REACH, mergeGrids, stroke, type Stroke } from './grid-cells';
import type { GridRectangle } from './grids';

/** The grid as text: a line of the room for each. */
const picture = (cells: GridCells) =>
  [0, 1, 2, 3].map((y) => [0, 1, 2, 3, 4].map((x) => cells.at(x, y) || '.').join(''));
const wall = { x: 0, y: 0, w: 5, h: 3, v: 1, space: 'a' };
const painted = (grid: GridRectangle[], box: Omit<GridRectangle, 'v'>, v: number) => {
  // The stroke starts empty and paint fills it in place, so a test can hand it to takeBack
  // afterwards.
  const [cells, noted] = [new GridCells(grid), { places: [], before: [], after: [] } as Stroke];
  cells.paint(box, v, noted);
  return { cells, noted };
};

test('what is wiped out of a rectangle leaves the rest standing, as few rectangles', () => {
  const { cells } = painted([wall], { x: 1, y: 1, w: 2, h: 1 }, 0);
  expect(picture(cells)).toEqual(['11111', '1..11', '11111', '.....']);
  // The search goes line by line: the whole top line, the left column two high, the right two
  // columns two high, and the two tiles under the hole.
  expect(cells.rectangles()).toHaveLength(4);
  expect(cells.rectangles().every(({ space }) => space === 'a')).toBe(true);
});

test('single tiles become one rectangle', () => {
  const tiles = [0, 1, 2, 3].map((at) => ({ x: at % 2, y: at >> 1, w: 1, h: 1, v: 7 }));
  expect(new GridCells(tiles).rectangles()).toEqual([{ x: 0, y: 0, w: 2, h: 2, v: 7 }]);
});

test('of two who paint at once both keep what they did, on the same rectangle too', () => {
  const { cells: mine } = painted([wall], { x: 0, y: 0, w: 2, h: 4 }, 3);
  const { cells: theirs } = painted([wall], { x: 1, y: 2, w: 4, h: 1 }, 0);
  // Tile 1, 2 was changed by both and keeps the 3 of `mine`; tiles 2 to 4 of that line were only
  // cleared by `theirs`, so they end empty.
  const merged = mergeGrids([wall], mine.rectangles(), theirs.rectangles());
  expect(picture(new GridCells(merged))).toEqual(['33111', '33111', '33...', '33...']);
});

test('what nobody can read stays beside what somebody paints', () => {
  const lost = [{}, { v: 1 }] as (typeof wall)[];
  // Entries without x and y cover no tile, so the merge would drop them; they are put after the
  // rectangles, in their old order.
  expect(mergeGrids([wall], [wall, { ...wall, x: 9 }], [lost[0]!, wall, lost[1]!])).toEqual([
    ...mergeGrids([], [], [wall, { ...wall, x: 9 }]),
    ...lost,
  ]);
});

test('a stroke is taken back, but not what somebody painted over it since', () => {
  const { cells, noted } = painted([], { x: 0, y: 0, w: 3, h: 1 }, 2);
  cells.merge([{ x: 0, y: 0, w: 3, h: 1, v: 2 }], [{ x: 1, y: 0, w: 1, h: 1, v: 9 }]);
  // The middle tile now holds 9 and no longer the 2 that the stroke left there, so it is passed
  // over.
  cells.takeBack(noted);
  expect(picture(cells)[0]).toBe('.9...');
});

it.each<[what: string, rectangle: unknown]>([
  ['nothing', null],
  ['no size', { x: 1, y: 1, w: 0, h: -4, v: 1 }],
  ['words', { x: 1, y: 1, w: 'wide', h: 1, v: 1 }],
  ['a place beyond the room', { x: GRID_REACH + 5, y: 0, w: 9, h: 9, v: 1 }],
])('a stored entry with %s covers no tile', (_what, rectangle) => {
  expect(new GridCells([rectangle as GridRectangle]).rectangles()).toEqual([]);
});

test('a rectangle that reaches beyond the room ends at its edge', () => {
  // Both ends are cut to the grid: one column is left at 400, and the lines from -400 to 400 make
  // 801.
  const far = { x: GRID_REACH, y: -1e9, w: 1e9, h: 2e9, v: 1 };
  expect(new GridCells([far]).rectangles()).toEqual([
    { x: GRID_REACH, y: -GRID_REACH, w: 1, h: 2 * GRID_REACH + 1, v: 1 },
  ]);
});

it.each([
  ['down to the right', { x: 5, y: 5 }, { x: 7, y: 6 }],
  ['up to the left', { x: 7, y: 6 }, { x: 5, y: 5 }],
])('lays the same rectangle when drawn %s', (_way, from, to) => {
  // Both corners belong to the box, hence the one more: 7 - 5 + 1 is 3 wide.
  expect(boxBetween(from, to)).toEqual({ x: 5, y: 5, w: 3, h: 2 });
});

test('a fast stroke leaves no gaps', () => {
  const tiles = stroke({ x: 0, y: 0 }, { x: -3, y: 1 });
  // The longer way, 3 tiles, sets the number of steps; y goes 1/3, 2/3, 1 and is rounded to 0, 1,
  // 1. The first place is left out.
  expect(tiles.map(({ x, y }) => `${x} ${y}`)).toEqual(['-1 0', '-2 1', '-3 1']);
});
