/*
 * Checks how loud a thing is at a distance, when it counts as close, and how streamOf sorts
 * addresses into kinds.
 */
import { expect, test } from 'vitest';
import { streamOf } from '../../services/stream';
import { FAINT, isClose, volumeAt } from './stream';

// The larger of the two axes counts, not the diagonal: 3 and 7 of 10 give 100 * (10 - 7) / 10 =
// 30. At 2 the volume of 80 is not above CLEAR, but 2 is still within CLOSE. At 14 the result
// would be -40 and is held at 0.
test.each([
  [1, 0, 90, true],
  [2, 0, 80, true],
  [3, 0, 70, false],
  [3, 7, 30, false],
  [9.6, 0, 4, false],
  [14, 0, 0, false],
])('at %d and %d of 10 it is heard at %d and shown: %s', (dx, dy, volume, shown) => {
  const near = { distance: 10, dx, dy };
  expect(volumeAt(near)).toBeCloseTo(volume);
  expect(volumeAt(near)! < FAINT).toBe(volume < 5);
  expect(isClose(near)).toBe(shown);
});

test('what reaches everywhere has no volume of its own', () => {
  expect([volumeAt({}), volumeAt({ distance: 0, dx: 3 })]).toEqual([undefined, undefined]);
});

test.each([
  [
    'https://www.youtube.com/embed/x',
    { kind: 'player', address: 'https://www.youtube.com/embed/x?autoplay=1&enablejsapi=1' },
  ],
  [
    'https://www.youtube.com/embed/x?start=9',
    { kind: 'player', address: 'https://www.youtube.com/embed/x?start=9&autoplay=1&enablejsapi=1' },
  ],
  ['/v0/b/x/o/a%2Fshow.mp4?alt=media', { kind: 'film', address: '/v0/b/x/o/a%2Fshow.mp4?alt=media' }],
  ['/assets/sounds/door.mp3', { kind: 'sound', address: '/assets/sounds/door.mp3' }],
  [
    'https://maps.example/streetview/@1,2,3a',
    { kind: 'street', address: 'https://maps.example/streetview/@1,2,3a' },
  ],
  ['https://example.com', { kind: 'page', address: 'https://example.com' }],
  ['javascript:alert(1)', undefined],
])('%s is shown as %j', (address, stream) => expect(streamOf(address)).toEqual(stream));
