import { expect, test } from 'vitest';
import { Attempts } from './attempts';

test('tries are forgotten after their time, and names without end hold nobody up', () => {
  let now = 0;
  /** How often it has looked at the clock: once for each name that it goes through. */
  let looks = 0;
  const attempts = new Attempts(2, 1000, () => (looks++, now));
  for (let n = 0; n < 40_000; n++) attempts.count(`made up ${n}`);
  expect(looks).toBeLessThan(5 * 40_000);
  for (const [at, many] of [
    [500, false],
    [600, true],
    [1501, false],
    [2400, true],
    [2502, false],
  ] as const) {
    now = at;
    attempts.count('ana');
    expect([at, attempts.tooMany('ana')]).toEqual([at, many]);
  }
});
