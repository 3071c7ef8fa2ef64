/*
 * Three listeners share one beat under fake timers, and the times at which each was answered are
 * compared afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { gathering, onTheBeat } from './beat';

beforeEach(() => vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => vi.useRealTimers());

/** Listens for half a second, and needs so long to come back after each answer. */
function listener(away: number) {
  const times: number[] = [];
  let last = 0;
  const answer = () => {
    times.push((last = performance.now()));
    setTimeout(fetchNext, away);
  };
  const fetchNext = () => onTheBeat(answer, last);
  fetchNext();
  return times;
}

test('who listens is answered with the others, never too often, and soon when late', () => {
  const [quick, alsoQuick, slow] = [listener(1), listener(20), listener(gathering + 5)];
  vi.advanceTimersByTime(500);
  expect(quick).toEqual(alsoQuick);
  const pauses = (times: number[]) => times.slice(1).map((time, at) => time - times[at]!);
  expect(new Set(pauses(quick))).toEqual(new Set([gathering]));
  // Away for 55 ms, the slow one has been due since 37.5 ms and is answered on the next beat, at
  // 75.
  expect(Math.max(...pauses(slow))).toBeLessThan(2 * gathering);
});
