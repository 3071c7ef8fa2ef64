/*
 * Checks that written hands read back unchanged and that malformed text gives undefined.
 */
import { expect, test } from 'vitest';
import { readHands, writeHands } from './hands';

const right = { x: -0.26, y: -0.4, z: 1.1 };
const left = { x: 0.3, y: 0.05, z: 0.9 };

test.each([{}, { right }, { left, right }])('others read hands as they were written: %o', (hands) => {
  // `toEqual` passes over the undefined `left` that reading gives for a missing hand.
  expect(readHands(writeHands(hands))).toEqual(hands);
});

test.each(['1,2', '1,2,3', '1,2,3/4,5', '9999,0,0/', 'x/', '/1,2,3/'])('"%s" tells of no hands', (text) => {
  expect(readHands(text)).toBeUndefined();
});
