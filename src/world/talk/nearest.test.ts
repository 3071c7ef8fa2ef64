/*
 * Runs one mixed group of five members through the choice, with limits of four heard and two seen.
 */
import { expect, test } from 'vitest';
import { chooseNearest } from './nearest';

test('the nearest are heard, fewer are seen, and who steps aside is kept a while', () => {
  const now = 10_000;
  const someone = (name: string, volume: number, awayFor = 0) => ({ name, volume, nearAt: now - awayFor });
  const members = [
    someone('far', 0.01, 60_000),
    someone('beside', 0.9),
    someone('a step away', 0.4),
    someone('just gone', 0.01, 2000),
    someone('at the table', 0.6),
  ];
  // By volume the order is 0.9, 0.6, 0.4, then two at 0.01, where the later `nearAt` goes first
  // and gets the fourth place, 2000 ms being within the 4000 allowed.
  const asked = chooseNearest(members, now, { heard: 4, seen: 2 });
  expect(members.map((member) => [member.name, asked.get(member)])).toEqual([
    ['far', { audio: false, video: false }],
    ['beside', { audio: true, video: true }],
    ['a step away', { audio: true, video: false }],
    ['just gone', { audio: true, video: false }],
    ['at the table', { audio: true, video: true }],
  ]);
});
