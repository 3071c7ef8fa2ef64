/*
 * Runs setClockBy on fake timers against a stubbed server that has the true time, whatever the
 * device's clock says.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { timeNow } from '../model/time-now';
import { setClockBy } from './set-clock';

const YEAR = 365 * 86_400_000;
const TRUE = Date.UTC(2026, 11, 31, 23);

/** The server's answer, after so many milliseconds in the browser's cache. */
const answer = (kept = 0) =>
  new Response('{}', { headers: { date: new Date(TRUE + performance.now() - kept).toUTCString() } });

beforeEach(() => {
  vi.useFakeTimers({ now: TRUE });
  vi.stubGlobal('fetch', async () => answer());
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  ['right', 0, 0],
  ['right, and the answer is old', 0, 50_000],
  ['years slow', -3 * YEAR, 0],
  ['minutes fast', 10 * 60_000, 0],
])('a page knows the time when its device’s clock is %s', async (_, wrong, kept) => {
  vi.setSystemTime(TRUE + wrong);
  // An answer 50 seconds old is within the 90 allowed for caching, so setClockBy still waits and
  // has fetched nothing when the first check comes.
  void setClockBy(answer(kept));
  await vi.advanceTimersByTimeAsync(1000);
  expect(Math.abs(timeNow() - TRUE)).toBeLessThan(2500);
  // The device finds the time by itself.
  vi.setSystemTime(TRUE + performance.now());
  // A minute is enough for the loop to ask again, find no difference and set the correction back
  // to 0.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(timeNow()).toBe(Date.now());
});
