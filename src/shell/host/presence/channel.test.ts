/*
 * Tries channelFor on places sorted highest channel first: with 1, 1, 1, 0 and room for three,
 * channel 1 is full and gives 2, while 1, 1, 0 still leaves a place in it.
 */
import { expect, test } from 'vitest';
import { channelFor } from './channel';

test.each<[used: number[], capacity: number, channel: number]>([
  [[], 3, 0],
  [[], 1, 0],
  [[0], 2, 0],
  [[0, 0], 2, 1],
  [[0], 1, 1],
  [[1, 1, 1, 0], 3, 2],
  [[1, 1, 0], 3, 1],
])(
  'with people in channels %j and room for %i in each, the next one goes to %i',
  (used, capacity, channel) => {
    expect(
      channelFor(
        used.map((ch) => ({ ch })),
        capacity,
      ),
    ).toBe(channel);
  },
);
