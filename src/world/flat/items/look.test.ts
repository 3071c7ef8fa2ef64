/*
 * Checks how a record becomes what is drawn: which cell and whether it is mirrored, how large it
 * comes out on the screen, and which view of a furniture piece is taken over square tiles. The
 * functions get plain records and cell sizes, so no picture is loaded.
 */
import { expect, it } from 'vitest';
import { seatSide, turnedOnTiles, type Orientation } from '../../../model/orientation';
import { lookOf, sideViewOf, sizeOf } from './look';
import { asItem, type FlatRecord } from './record';

/**
 * Two columns are enough for a sheet to count as one with sides, so its cells are picked by
 * orientation and not played.
 */
const sides = { thumbnailColumn: 2, thumbnailRow: 1 };

// Whole numbers 0 to 3 pick a quarter; other numbers are angles, mirrored where their sine is
// negative: 4 gives -0.76, 2.1 gives 0.86. A cell index is cut down to the cells there are, so 1e9
// becomes 1, which is also too few to play.
it.each<[string, FlatRecord, number, object]>([
  ['the third side of a sheet', { ...sides, orientation: 2 }, 2, { cell: 2, mirrored: false }],
  ['the fourth mirrors the first', { ...sides, orientation: 3 }, 2, { cell: 1, mirrored: true }],
  ['an angle to the left', { orientation: 4 }, 1, { cell: 1, mirrored: true }],
  ['an angle to the right', { orientation: 2.1 }, 1, { cell: 1, mirrored: false }],
  ['no side at all', {}, 1, { cell: 1, mirrored: false }],
  ['a decoration’s side by its letters', { orientation: 'NE' }, 4, { cell: 3, mirrored: false }],
  ['a decoration’s own cell', { cellIndex: 5 }, 9, { cell: 5, mirrored: false }],
  [
    'the only cell of a picture that has no others',
    { cellIndex: 1e9, animate: true },
    1,
    { cell: 1, mirrored: false },
  ],
  ['a sheet that plays', {}, 3, { cell: 1, mirrored: false, played: { cells: [1, 2, 3], rate: 10 } }],
  [
    'the first cells of a decoration that plays',
    { animate: true, cellIndex: 3 },
    9,
    { cell: 1, mirrored: false, played: { cells: [1, 2, 3], rate: 2 } },
  ],
])('shows %s', (_, record, cells, look) => expect(lookOf(record, cells)).toEqual(look));

// With a tile of 40 and a picture of 200 by 100, two tiles give 80 / 200 = 0.4. A size of 0.1 is
// raised to 0.6 tiles, thus 24 wide. The tree has no dimension and 200 is within 6 * 40, so it
// stays as drawn.
it.each<[string, FlatRecord, object]>([
  ['items are as large as they say', { dimension: { x: 2, y: 1, z: 1 } }, { width: 80, height: 40 }],
  ['small ones can still be seen', { dimension: { x: 0.1, y: 0.1 } }, { width: 24, height: 12 }],
  [
    'decorations keep the size of their picture',
    asItem({ position: {}, texture: 'tree' }),
    { width: 200, height: 100 },
  ],
  [
    'or a part of it',
    asItem({ position: {}, sizeDistortion: { x: 0.5, y: 0.5 } }),
    { width: 100, height: 50 },
  ],
])('%s', (_, record, size) => expect(sizeOf(record, { cellWidth: 200, cellHeight: 100 }, 40)).toEqual(size));

it.each([
  ['a new picture', undefined],
  ['a seeded one', 0],
  ['one that looks to the right', -Math.PI / 4],
])('each turn of %s shows, and sits people elsewhere', (_, from) => {
  const turns = [from as Orientation];
  for (let turn = 0; turn < 5; turn++) turns.push(turnedOnTiles(turns.at(-1), false));
  const looks = turns.map((orientation) => lookOf({ orientation }, 1).mirrored);
  // Only neighbours are compared: with a single cell, mirroring is the one thing that can show a
  // turn.
  for (let turn = 1; turn < turns.length; turn++) expect(looks[turn]).not.toBe(looks[turn - 1]);
  // The start is left out as it may be undefined. Five turns reach four sides, so one side comes
  // twice.
  expect(new Set(turns.slice(1).map((orientation) => seatSide(orientation))).size).toBe(4);
});

const sofa = { thumbnail: '/assets/furniture/sofa-teal.webp', dimension: { x: 2.1, y: 0.9, z: 0.9 } };
const EIGHTH = Math.PI / 4;

// Each row names only the fields it is about. The left side borrows the right one's picture,
// mirrored. The name "constructor" fits the path pattern but is no entry of the furniture table
// itself, so it must not be found as an inherited property.
it.each<[string, FlatRecord, object | undefined]>([
  ['put there', { orientation: EIGHTH }, { url: '/assets/furniture/front/sofa-teal.webp', scale: 1 }],
  [
    'that was mirrored',
    { orientation: 1 },
    { url: '/assets/furniture/right/sofa-teal.webp', mirrored: false },
  ],
  ['turned on', { orientation: -3 * EIGHTH }, { url: '/assets/furniture/back/sofa-teal.webp', seat: 'NE' }],
  [
    'to the left',
    { orientation: -5 * EIGHTH },
    { url: '/assets/furniture/right/sofa-teal.webp', mirrored: true },
  ],
  [
    'twice as large',
    { dimension: { x: 4.2, y: 1.8, z: 1.8 } },
    { scale: 2, foot: { width: 4.2, depth: 1.8 } },
  ],
  ['with a picture of its own', { thumbnail: '/assets/furniture/constructor.webp' }, undefined],
])('over square tiles a sofa %s shows its side', (_, change, view) => {
  const seen = sideViewOf({ ...sofa, ...change });
  if (view) expect(seen).toMatchObject(view);
  else expect(seen).toBeUndefined();
});
