/*
 * Checks the colours of the fixed guests and of 300 people made by chance, so the first test meets
 * different people at each run.
 */
import { expect, test } from 'vitest';
import { linear } from './colour';
import { guests } from './guests';
import { anybody, type Recipe } from './recipe';

/** Seen from across a room, in parts of the way from black to white. */
function apart(one: string, other: string): number {
  const [a, b] = [linear(one), linear(other)];
  // Square roots bring linear light closer to what the eye sees; dividing by the root of 3 makes
  // black against white exactly 1.
  return Math.hypot(...a.map((part, i) => Math.sqrt(part) - Math.sqrt(b[i]!))) / Math.sqrt(3);
}

const inOneColour = ({ hair, hairColour, topColour, bottomColour }: Recipe) =>
  apart(topColour, bottomColour) < 0.15 || (hair === 'scarf' && apart(hairColour, topColour) < 0.15);

test('no guest, and nobody whom chance dresses, goes in one colour from head to foot', () => {
  const others = Array.from({ length: 300 }, () => anybody());
  expect([...guests, ...others].filter(inOneColour)).toEqual([]);
});

test('guests who come after each other differ in what they wear above, and no two have the same clothes', () => {
  // At 0, `at(-1)` is the last guest, so the row is checked as a ring.
  const twins = guests.filter(({ topColour }, i) => topColour === guests.at(i - 1)!.topColour);
  expect(twins).toEqual([]);
  expect(new Set(guests.map(({ top, topColour }) => top + topColour)).size).toBe(guests.length);
});
