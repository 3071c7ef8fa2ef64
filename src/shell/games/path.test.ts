/*
 * Checks the path arithmetic on an area of 800 by 500, without a component or a timer.
 */
import { expect, test } from 'vitest';
import { deviation, isPast, PATHS, placeAt } from './path';

const size = { x: 800, y: 500 };
const across = PATHS[0]!;

test('the target is half way at half time, and past its end with the first step after it', () => {
  // The way runs from x 80 to 720, so half of it is 400.
  expect(placeAt(5000, across, size)).toEqual({ x: 400, y: 50 });
  expect(isPast(placeAt(9900, across, size), across, size)).toBe(false);
  expect(isPast(placeAt(10_100, across, size), across, size)).toBe(true);
});

test('every way can be swum to its end', () => {
  for (const path of PATHS) expect(isPast(placeAt(100, path, size), path, size)).toBe(false);
});

test('somebody is off by the square of the distance, and as far as can be when they are not there', () => {
  // 200 pixels apart gives 40,000, divided by the area of 400,000.
  expect(deviation({ x: 100, y: 100 }, { x: 300, y: 100 }, size)).toBe(0.1);
  expect(deviation({ x: 100, y: 100 }, undefined, size)).toBe(1);
});
