/*
 * Checks how positions in a room resolve to spaces, who sees a user there, what a room keeps when
 * stored, and where media references lead. Each case passes small literal rooms to the model's
 * functions and compares the plain results, so no state carries over between tests.
 */
import { describe, expect, it } from 'vitest';
import { findMedia, mediaAddress } from '../media-reference';
import { gridSpaces, spaceAt, storedRoom, visibilityOf, type RoomRecord } from '.';

describe('the spaces of a room', () => {
  const grid = { columns: 3, rows: 2, x: 100, y: 100 };

  it('numbers a grid line after line', () => {
    // Cell 4 of three columns is column 4 % 3 = 1 and line floor(4 / 3) = 1, so both corners start
    // at 100.
    expect(gridSpaces(grid)[4]).toMatchObject({ id: 4, x0: 100, y0: 100, x1: 199, y1: 199 });
    expect(spaceAt(gridSpaces(grid), { x: 199, y: 100 })).toBe(4);
    // Bounds name whole tiles: x1 = 199 holds everything below 200, so fractional positions leave
    // no gap between cells.
    expect(spaceAt(gridSpaces(grid), { x: 199.5, y: 100 })).toBe(4);
    expect(spaceAt(gridSpaces(grid), { x: 900, y: 0 })).toBe(0);
  });

  it.each<[string, Partial<RoomRecord>, number | string | undefined, unknown]>([
    [
      'a cell is seen from its neighbours',
      { spaceSpec: grid },
      undefined,
      { space: 5, spa: [1, 2, 3, 4, 5, 6, 7, 8, 9] },
    ],
    [
      'a scene from the scenes it leads to',
      { background3d: [{ id: 2, transitions: [{ idx: 4 }] }] },
      '2',
      { space: '2', spa: ['2', 4] },
    ],
    ['a scene without ways from itself', { background3d: [{ id: 0 }, { id: 2 }] }, 2, { space: 2, spa: [2] }],
    ['a place without a name as space 0', { background3d: [{ id: 0 }] }, '', { space: 0, spa: [0] }],
    ['a panorama from itself', { backgroundPhoto: [{ id: 'a' }] }, 'a', { space: 'a', spa: ['a'] }],
    [
      'a picture from where its list says',
      { background2d: [{ bg: '', spa: [0, 1] }] },
      0,
      { space: 0, spa: [0, 1] },
    ],
  ])('%s', (_, room, space, expected) => {
    // The position matters only to the grid case: floor(150 / 100) * 3 + floor(250 / 100) = 5. Its
    // neighbours run to 9 although the grid ends at 5, because they aren't clamped.
    expect(visibilityOf({ id: '1', ...room }, { x: 250, y: 150 }, space)).toEqual(expected);
  });
});

it('stores a room without what the pages add to it', () => {
  const transition = { idx: 1, panoramaIndex: 3 };
  const room = { id: '1', userItens: [], npcs: [], backgroundPhoto: [{ id: 0, transitions: [transition] }] };
  expect(storedRoom(room)).toEqual({ id: '1', backgroundPhoto: [{ id: 0, transitions: [{ idx: 1 }] }] });
});

describe('media references', () => {
  const room: Pick<RoomRecord, 'textures' | 'packs'> = {
    textures: {
      images: [
        { transaction: '12', url: 'own' },
        { id: 3, url: 'by id' },
      ],
      icons: [{ id: 1, i2d: 'icon' }],
    },
    packs: {
      '7': { id: '7', videos: [{ id: 3, url: 'packed' }], icons: [{ id: 5, i2d: 'flat', i3d: 'deep' }] },
    },
  };
  it.each([
    ['pack-7-id-3', 'packed'],
    ['pack-7-i3d-5', 'deep'],
    ['texture-12', undefined],
    ['i3d-1', 'icon'],
    ['https://example.com/a-b-c.mp4', 'https://example.com/a-b-c.mp4'],
    ['pack-9-id-3', undefined],
    ['', undefined],
  ])('%s leads to %s', (reference, address) => {
    // The list asked for is 'videos' in every row, yet the i3d references still reach icons, while
    // texture-12 finds nothing because its match is an image.
    expect(mediaAddress(room, reference, 'videos')).toBe(address);
  });

  it('goes by id, and by position only where no id fits', () => {
    expect(findMedia(room, 'texture-3', 'images')).toMatchObject({ url: 'by id' });
    expect(findMedia(room, 'texture-0', 'images')).toMatchObject({ url: 'own' });
  });
});
