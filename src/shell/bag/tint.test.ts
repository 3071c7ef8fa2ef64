/*
 * Checks that a colour and a percentage become a tint and can both be read back from it unchanged.
 */
import { expect, test } from 'vitest';
import { colourOf, strengthOf, tintOf } from './tint';

test.each([
  ['#ff0000', 50, 'rgb(255,0,0,0.5)'],
  ['#0a10ff', 100, 'rgb(10,16,255,1)'],
  ['#ffffff', 0, 'rgb(255,255,255,0)'],
])('%s at %i percent is %s, there and back', (colour, percent, tint) => {
  expect(tintOf(colour, percent)).toBe(tint);
  expect([colourOf(tint), strengthOf(tint)]).toEqual([colour, percent]);
});
