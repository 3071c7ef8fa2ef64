/*
 * Checks when a repeated wish keeps its id: only while it has no answer, isn't still under way,
 * and nothing else was done with the same thing.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { makeWish } from './wishes';

beforeEach(() => {
  const kept = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  });
});

/** Sends a wish, which is over at once; gives its id. */
function send(wish: string, answer?: 'done' | 'refused', about?: string): string {
  const { request, end } = makeWish(wish, about);
  end(answer);
  return request;
}

test('a wish without an answer is the same when it is sent again, and a new one afterwards', () => {
  const lost = send('a cup');
  // The jar's answer leaves the cup's id alone, because an empty `about` ties no wishes together.
  expect(send('a jar', 'done')).not.toBe(lost);
  expect(send('a cup', 'done')).toBe(lost);
  expect(send('a cup', 'done')).not.toBe(lost);
});

test('who presses twice before there is an answer wants two', () => {
  const [first, second] = [makeWish('a cup'), makeWish('a cup')];
  expect(second.request).not.toBe(first.request);
});

test('a hat that was taken off meanwhile is put on anew', () => {
  const lost = send('hat on', undefined, 'hat');
  // Being done with the same `about`, this drops the unanswered wish, so its id isn't found again.
  send('hat off', 'done', 'hat');
  expect(send('hat on', 'done', 'hat')).not.toBe(lost);
});
