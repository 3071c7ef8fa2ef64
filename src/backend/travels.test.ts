/*
 * Checks that the progress `Travels` reports rises with each arrival and ends at one, even when
 * most of the size is announced late.
 */
import { expect, test } from 'vitest';
import { Travels } from './travels';

test('the way travelled never goes back, and ends when all is there, however late it is known how much that is', () => {
  const travels = new Travels();
  const seen: number[] = [];
  const arrive = (bytes: number) => {
    travels.arrive(bytes);
    seen.push(travels.part);
  };
  travels.expect(300_000);
  for (let i = 0; i < 3; i += 1) arrive(100_000);
  // `part` is 0.6 here, since 300,000 counted against the usual 500,000; the other 0.4 spreads
  // over these 9,700,000.
  travels.expect(9_700_000);
  for (let i = 0; i < 97; i += 1) arrive(100_000);
  expect(seen.every((part, i) => part > (seen[i - 1] ?? 0))).toBe(true);
  expect(travels.part).toBeCloseTo(1);
});
