/*
 * Checks that an aim gives the number of the cup it hits, or else the reason for the miss. Heights
 * above the hand are negative here, as the page measures them.
 */
import { expect, test } from 'vitest';
import { cupAt, missOf } from './aim';

test.each<[top: number, left: number, what: string]>([
  [-157, -92, '1'],
  [157, 0, '2'],
  [-157, 92, '3'],
  [-112, -60, '4'],
  [-112, 16, '5'],
  [-50, 44, '6'],
  // On the edge between two rows, and between two cups.
  [-140, 0, 'between'],
  [-82, 0, 'between'],
  [-157, -60, 'between'],
  [-112, 0, 'between'],
  [-175, 0, 'far'],
  [-25, 0, 'short'],
  [-50, -45, 'left'],
  [-112, 80, 'right'],
])('a ball aimed at %i, %i: %s', (top, left, what) => {
  expect(cupAt(top, left)?.number ?? missOf(top, left)).toBe(what);
});
