/*
 * Checks how loud a voice is by distance, and how far apart people talk in different rooms.
 */
import { expect, it } from 'vitest';
import type { RoomRecord } from '../../model/room';
import { earshotOf, loudness } from './hearing';

// With a reach of 6, 6.75 is 0.125 beyond the border, half of the fade of 0.25, so 0.9 falls to
// 0.45.
it.each([
  ['near', -1, { x: 5, y: 5 }, 0.9],
  ['at the border', -1, { x: 6.75, y: 0 }, 0.45],
  ['far along one axis', -1, { x: 0, y: -9 }, 0.01],
  ['near, but muted for all', 0, { x: 1, y: 1 }, 0],
  ['far, but speaking to all', 1, { x: 50, y: 50 }, 1],
] as const)('hears somebody %s', (_where, volume, away, loud) => {
  expect(loudness({ action: '', speech: '', volume }, away, 6)).toBeCloseTo(loud);
});

// No hall here gives a tile size, which then counts as 1.
it.each<[string, Partial<RoomRecord>, number]>([
  ['a room of tiles', { background2d: [{ bg: 'floor.png' }] }, 3],
  ['a meeting on tiles', { background2d: [{ bg: 'floor.png' }], meeting: true }, Infinity],
  ['a hall', { background3d: [{ id: 0 }], talkDistance: 4 }, 4],
  ['a meeting in a hall', { background3d: [{ id: 0 }], talkDistance: 4, meeting: true }, Infinity],
])('people talk across %s', (_what, room, earshot) => {
  expect(earshotOf({ id: '1', ...room })).toBe(earshot);
});
