/*
 * Checks the choice of a way by heading and the reading of a place from an address.
 */
import { expect, test } from 'vitest';
import { placeIn, wayOf } from './ways';

const ways = [
  { pano: 'north', heading: 2 },
  { pano: 'south', heading: 180 },
];

// From 359 the way at 2 is 3 degrees off, across the north. Back from 359 is 539, just 1 degree
// from 180.
test.each([
  [359, false, 'north'],
  [359, true, 'south'],
  [170, false, 'south'],
])('looking to %d one goes on (back: %s) to the %s', (heading, back, pano) => {
  expect(wayOf(ways, heading, back)?.pano).toBe(pano);
});

test('an address names its place, or none', () => {
  expect(placeIn('https://maps.example/streetview/@-23.5505,-46.6333,3a,75y')).toEqual({
    lat: -23.5505,
    lng: -46.6333,
  });
  expect(placeIn('https://maps.example/streetview')).toBeUndefined();
});
