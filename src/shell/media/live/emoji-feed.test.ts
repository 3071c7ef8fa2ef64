/*
 * Checks on fake timers that a timer running out takes off the newest emoji, not its own.
 */
import { expect, test, vi } from 'vitest';
import { EmojiFeed } from './emoji-feed';

test('of two emojis that come a second apart the first is seen for three seconds, the second for one', () => {
  vi.useFakeTimers();
  let seen: readonly string[] = [];
  const feed = new EmojiFeed<string>((emojis) => (seen = emojis));
  feed.add('clap');
  vi.advanceTimersByTime(1000);
  feed.add('heart');
  expect(seen).toEqual(['clap', 'heart']);
  // At 2000 ms the timer of clap removes heart; at 3000 ms the timer of heart removes clap.
  vi.advanceTimersByTime(1000);
  expect(seen).toEqual(['clap']);
  vi.advanceTimersByTime(1000);
  expect(seen).toEqual([]);
  vi.useRealTimers();
});
