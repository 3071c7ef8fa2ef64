/*
 * Pins how a streamed direction splits into clip and yaw, while words without a compass point stay
 * whole as clips.
 */
import { expect, it } from 'vitest';
import { bearingOf } from './direction';

it.each([
  ['N', { clip: 'walk', yaw: -0.785 }],
  ['PSW', { clip: 'stop', yaw: 3.14 }],
  ['rW', { clip: 'run', yaw: 3.925 }],
  ['sitSE', { clip: 'sit', yaw: 1.57 }],
  ['sit', { clip: 'sit' }],
  ['dance', { clip: 'dance' }],
  ['', {}],
])('reads the direction "%s"', (direction, bearing) => {
  expect(bearingOf(direction)).toEqual(bearing);
});
