/*
 * Checks that a place in a 3D room survives writing and reading, and that malformed text gives
 * undefined.
 */
import { expect, test } from 'vitest';
import { readStanding, writeStanding } from './standing';

test.each(['0', 'sala/2', ''])(
  'others read where somebody stands as it was written, in space "%s"',
  (space) => {
    // No number has more than two decimals, since writing rounds to hundredths.
    const place = { x: -12.34, y: 5, z: 0.05, yaw: -3.14, space, hasShell: space === '0' };
    expect(readStanding(writeStanding(place))).toEqual(place);
  },
);

test.each(['', '1,2/0', '1,2,3,4,1', '1e9,0,0,0,1/0', '99999999,0,0,0,1/0', '1,2,3,4,1/a¬b'])(
  '"%s" is no place',
  (text) => {
    expect(readStanding(text)).toBeUndefined();
  },
);
