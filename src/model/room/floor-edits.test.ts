/*
 * Checks edits of a flat room's areas and pictures, and who sees whom on its tiles. The edits
 * return new lists and store nothing, so what withArea returns is handed on to spaceAt and
 * visibilityOf.
 */
import { expect, test } from 'vitest';
import { boxOf, movePicture, seesAcross, spaceAt, visibilityOf, withArea, withFlatPicture } from '.';

// The second case is broken input: NaN falls back to 0, and 1e12 is cut to the 2000 tiles that a
// room may reach.
test.each([
  [
    { x0: 9.4, y0: 7, x1: 2, y1: 3 },
    { x0: 2, y0: 3, x1: 9, y1: 7 },
  ],
  [
    { x0: NaN, y0: 0, x1: 1e12, y1: 4 },
    { x0: 0, y0: 0, x1: 2000, y1: 4 },
  ],
])('corners of %j make an area', (corners, box) => {
  expect(boxOf(corners)).toEqual(box);
});

test('people in a new area are seen from there alone, until its editor says more', () => {
  const old = { x0: 0, y0: 0, x1: 4, y1: 4, idx: 3, spa: [3] };
  const spaces = withArea({ id: '1', spaces: [old] }, { x0: 10, y0: 0, x1: 14, y1: 4 });
  const space = spaceAt(spaces, { x: 12, y: 2 });
  // The highest number in use is 3, so the new area gets 4, although it stands at place 1 of the
  // list.
  expect(space).toBe(4);
  expect(visibilityOf({ id: '1', spaces }, {}, space).spa).toEqual([4]);
});

test('a room’s only picture becomes the first of a list', () => {
  const room = { id: '1', textures: { background: 'floor.png' } };
  expect(withFlatPicture(room, 'b.png').background2d?.map(({ bg }) => bg)).toEqual(['floor.png', 'b.png']);
  expect(movePicture(room, 0, { x: 3, y: NaN })).toEqual({ background2d: [{ bg: 'floor.png', x: 3, y: 0 }] });
  expect(movePicture(room, 5, { x: 3, y: 1 })).toBeUndefined();
});

test.each<[what: string, from: number, other: number, seen: boolean]>([
  ['in the same area', 1, 2, true],
  ['outside of all', 30, 40, true],
  ['from the floor into an area', 30, 2, false],
  ['from an area onto the floor', 2, 30, false],
  ['in an area that names theirs', 2, 12, true],
  ['in an area that is not named', 12, 2, false],
])('people on tiles see each other %s: %i to %i', (_what, from, other, seen) => {
  // The first was made when areas began at 0, as the floor around them.
  const spaces = [
    { x0: 0, y0: 0, x1: 4, y1: 4, idx: 0, spa: [0] },
    { x0: 10, y0: 0, x1: 14, y1: 4, idx: 1, spa: [1, 0] },
  ];
  // The area of the one looked at decides: the second names 0, so 2 sees 12, but the first doesn't
  // name 1. Equal numbers aren't enough, as the floor counts as 0 too.
  expect(seesAcross(spaces, { x: from, y: 1 }, { x: other, y: 1 })).toBe(seen);
});

test('the first area is not called like the floor around it', () => {
  expect(withArea({ id: '1' }, { x0: 0, y0: 0, x1: 4, y1: 4 })[0]!.idx).toBe(1);
});
