/*
 * Checks how lines of a sheet become cells, walls and ways of a room, and which faults they are
 * given. Records go through readLayout, which collects faults instead of throwing; layoutOf then
 * joins the lines, and markOverflow adds its own faults to lines already read.
 */
import { expect, it, test } from 'vitest';
import { layoutExample, layoutOf, missingColumns, readLayout, type SheetRecord } from './layout-sheet';
import { markOverflow } from './layout-size';

const cell = { x: 1, y: 2, x0: 0, y0: 0, x1: 9, y1: 9, img: 'https://x.org/a.jpg' };
/**
 * The first column of every wall and way holds -1, so a test switches on a group by spreading its
 * columns after these.
 */
const none = { csx: -1, cix: -1, cex: -1, cdx: -1, sid: -1, eid: -1, iid: -1, did: -1 };
const read = (record: SheetRecord) => readLayout([{ line: 2, record }])[0]!;

test('a line brings its cell, its walls and its ways, in the order of their columns', () => {
  const all = {
    cdx: 4,
    cdy: 0,
    cdw: 1,
    cdh: 1,
    csx: 1,
    csy: 0,
    csw: 2,
    csh: 3,
    did: 7,
    dx: 1,
    dy: 2,
    dz: 3,
    sid: 0,
    sx: 0,
    sy: 0,
    sz: 0,
  };
  // The columns in `all` stand in another order than the result, which follows the reader's own
  // lists of groups. A sid of 0 is a real way, as only -1 or an empty cell means none.
  const { background, collisions } = layoutOf([read({ ...cell, ...none, ...all, ra: 5, ry: '1,5' })]);
  expect(collisions).toEqual([
    { x: 1, y: 0, w: 2, h: 3, v: 1 },
    { x: 4, y: 0, w: 1, h: 1, v: 1 },
  ]);
  expect(background[0]!.photo).toEqual({
    img: 'https://x.org/a.jpg',
    kind: 'sphere',
    ra: 5,
    ry: 1.5,
    transitions: [
      { x: 0, y: 0, z: 0, idx: 0 },
      { x: 1, y: 2, z: 3, idx: 7 },
    ],
  });
});

it.each([
  ['-1', none],
  ['-1,00', { csx: '-1,00', sid: '-1,00' }],
  ['empty cells', {}],
])('%s in a group’s first column: no such group', (_what, groups) => {
  const { walls, cell: made, faults } = read({ ...cell, ...groups });
  expect([walls, made.photo!.transitions, faults]).toEqual([[], [], []]);
});

it.each<[what: string, record: SheetRecord, fault: object]>([
  ['a word for a number', { ...cell, x0: 'left' }, { column: 'x0', is: 'noNumber' }],
  ['half a wall', { ...cell, csx: 1, csy: 1, csw: 2 }, { column: 'csh', is: 'missing' }],
  ['a wall without width', { ...cell, csx: 1, csy: 1, csw: 0, csh: 1 }, { column: 'csw', is: 'noSize' }],
  ['a script for a picture', { ...cell, img: 'javascript:alert(1)' }, { column: 'img', is: 'noAddress' }],
])('%s is told with its column', (_what, record, fault) => {
  // Exactly one fault is expected: the missing csh is read as 0, but isn't told a second time as
  // having no size.
  expect(read(record).faults).toEqual([fault]);
});

test('a sheet about something else is known by its columns, and the example is a good one', () => {
  expect(missingColumns(['name', 'x'])).toContain('img');
  expect(missingColumns(Object.keys(layoutExample[0]!))).toEqual([]);
  const lines = readLayout(layoutExample.map((record) => ({ line: 2, record })));
  // The example's addresses are a bare beginning, which is read as no picture yet and not as a
  // fault.
  expect(lines.flatMap(({ faults }) => faults)).toEqual([]);
});

test('lines that the room’s record has no space for are told before anything is stored', () => {
  const way = (name: string) => ({ [`${name}id`]: 1, [`${name}x`]: 0, [`${name}y`]: 0, [`${name}z`]: 0 });
  const full = { ...cell, ...none, ...way('s'), ...way('e'), ...way('i'), ...way('d') };
  const lines = readLayout(Array.from({ length: 5000 }, (_, line) => ({ line, record: full })));
  markOverflow({ id: '1' }, lines);
  // A line takes about 286 bytes, 168 of them for its four ways, so some 3500 lines fit into
  // 1,000,000. The size only grows, so every line after the first that is too much is marked as
  // well.
  const fits = lines.findIndex(({ faults }) => faults.length);
  expect(fits).toBeGreaterThan(2000);
  expect(lines.slice(fits).every(({ faults }) => faults[0]?.is === 'noSpace')).toBe(true);
});
