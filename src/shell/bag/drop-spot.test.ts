/*
 * Runs dropSpot over a table of rooms and positions and compares the spot and the picture that
 * come back. The user's space is 'hall' in each case, so only the room and the position vary.
 */
import { expect, test } from 'vitest';
import type { PanoramaSpace } from '../../model/room';
import { dropSpot } from './drop-spot';

/**
 * People come in at x 100 and the limit is 500: x 600 still counts as placed, while 601 is 501
 * away and falls back to the entrance.
 */
const entrance = { defaultPlace: { x: 100, y: 50, z: 0 } };
/**
 * The user at x 0 is nearer to gate and roof than to hall, so a search by distance would pick the
 * wrong one.
 */
const pictures = [
  { id: 'gate', x: 0, y: 0, ra: 10 },
  { id: 'hall', x: 50, y: 0, ra: 10 },
  { id: 'roof', x: 0, y: 0, ra: 10 },
] as PanoramaSpace[];

test.each([
  ['where the user stands', entrance, { x: 600, y: 7, z: 0 }, { x: 600, y: 7 }, 'hall'],
  ['where the user stands in the middle of a room', entrance, { x: 0, y: 7, z: 0 }, { x: 0, y: 7 }, 'hall'],
  ['at the entrance, for who is nowhere yet', entrance, undefined, { x: 100, y: 50 }, 'hall'],
  ['at the entrance, for who stands far out', entrance, { x: 601, y: 7, z: 0 }, { x: 100, y: 50 }, 'hall'],
  ['far out on the other side', entrance, { x: -2000, y: 7, z: 0 }, { x: -2000, y: 7 }, 'hall'],
  ['in the user’s picture', { backgroundPhoto: pictures }, { x: 0, y: 3, z: 0 }, { x: 0, y: 3 }, 'hall'],
  [
    'in the first, for who is in none',
    { backgroundPhoto: [{}, {}] },
    { x: 3, y: 1, z: 0 },
    { x: 3, y: 1 },
    0,
  ],
])('a thing lands %s', (_, room, position, spot, space) => {
  expect(dropSpot(room, { position, space: 'hall' })).toMatchObject({ position: spot, space });
});
