/*
 * Pins down three behaviours of a flat room's pictures: which backdrop is seen from which space,
 * how edits reach each form a room stores backdrops in, and how a thing's picture is looked up.
 */
import { expect, it, test } from 'vitest';
import type { RoomRecord } from '../../../model/room';
import { thingSheet } from '../textures';
import { backdropsOf, isSeenFrom } from './backdrops';
import { addBackground, changeBackground } from './changes';

// Cellar has no x or y and attic has 0 and 0, yet both count as one place. Space 2 has no picture
// of its own there, so it sees what space 0 sees.
test('of pictures at one place only that of the own space is seen, others lie beside it', () => {
  const all = backdropsOf({
    background2d: [
      { bg: 'cellar', fg: 'beams' },
      { bg: 'attic', x: 0, y: 0 },
      { bg: 'garden', x: 40 },
    ],
  });
  const seen = (space: number) => all.filter((one) => isSeenFrom(one, space, all)).map(({ url }) => url);
  expect(seen(0)).toEqual(['cellar', 'beams', 'garden']);
  expect(seen(1)).toEqual(['attic', 'garden']);
  expect(seen(2)).toEqual(['cellar', 'beams', 'garden']);
});

test('the editor adds and moves pictures in every form a room keeps them', () => {
  const single: Pick<RoomRecord, 'background' | 'textures'> = { textures: { background: 'floor' } };
  addBackground(single, { x: 0, y: 0, background: 'new' });
  // The single floor holds index 0, so the added picture is 1. The null index that follows must
  // leave that one at 3, 4.
  changeBackground(single, { data: { x: 3, y: 4, idx: 1 } });
  changeBackground(single, { data: { x: 0, y: 0, idx: null } });
  expect(backdropsOf(single)).toMatchObject([
    { url: 'floor', x: 0 },
    { url: 'new', x: 3, y: 4 },
  ]);
  const listed: Pick<RoomRecord, 'background2d'> = { background2d: [{ bg: 'a' }] };
  changeBackground(listed, { background: 'b', x: 1, y: 2, idx: 0 });
  expect(listed.background2d).toEqual([{ bg: 'b', x: 1, y: 2 }]);
});

/**
 * The hat has no id, so its address serves as its name.
 */
const room = {
  textures: {
    icons: [{ id: 5, i2d: 'cup.png', cols: 4, rows: 2 }, { i2d: 'hat.png' }],
    images: [{ url: 'sea.png' }],
    bola: { path: 'ball.png', cols: 2, rows: 1 },
  },
};
it.each([
  ['an older name', { texture: 'bola' }, { url: 'ball.png', cols: 2, rows: 1 }],
  ['a reference', { thumbnail: 'i3d-5' }, { url: 'cup.png', cols: 4, rows: 2 }],
  ['an address that the room lists', { thumbnail: 'hat.png' }, { url: 'hat.png' }],
  ['an address', { thumbnail: 'x.png', thumbnailColumn: 3 }, { url: 'x.png', cols: 3 }],
  ['a reference to nothing', { thumbnail: 'i3d-99' }, undefined],
  ['nothing', {}, undefined],
])('finds a thing’s picture by %s', (_what, thing, sheet) => {
  // toEqual passes over undefined fields, so a sheet without cols and rows still matches.
  expect(thingSheet(room, thing)).toEqual(sheet);
});
