/*
 * Plays reported places to one person on a simulated clock and collects the directions shown.
 * Reporting and following share `now`, which only following advances, so the order of the calls is
 * the order in time.
 */
import { expect, test } from 'vitest';
import type { Tile } from '../../../engine/core';
import type { FlatStage } from '../stage';
import { Whereabouts } from './whereabouts';

test('somebody whom only presence tells of walks, stands, and sits where there is a seat', () => {
  const seatAt = ({ x, y }: Tile) => (x === 9 && y === 4 ? { orientation: 'N' } : undefined);
  const person = new Whereabouts({ isometric: true, seatAt } as unknown as FlatStage);
  const seen: string[] = [];
  let now = 0;
  const report = (x: number, f?: true) => person.reported({ uid: 'rui', x, y: 4.5, t: now, f }, now);
  const pass = (time: number) => {
    // Steps of 20 ms match the 0.02 seconds handed to `follow`, which divides the distance by them
    // to get the speed.
    for (const end = now + time; now < end; now += 20) {
      person.follow(now, 0.02);
      if (seen.at(-1) !== person.direction) seen.push(person.direction);
    }
  };
  report(7.5);
  pass(1000);
  // Reports from 7.7 to 8.3, 0.2 tiles every 100 ms, make 2 tiles a second, far above the 0.25
  // that counts as standing.
  for (let x = 7.7; x < 8.4; x += 0.2) {
    report(x);
    pass(100);
  }
  report(8.5, true);
  pass(1000);
  report(9.5, true);
  pass(1500);
  expect(seen).toEqual(['stop', 'SE', 'PSE', 'SE', 'sitNE']);
  expect(person.place.x).toBeCloseTo(9.5);
});
