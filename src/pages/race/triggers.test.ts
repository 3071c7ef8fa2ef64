/*
 * Drives a real Race over triggers and checks where the car stops, what is told and how often. The
 * stop callback merely counts, so nothing holds the race afterwards and a test can go on stepping
 * it by hand.
 */
import { expect, test } from 'vitest';
import type { RoomRecord, TrackTrigger } from '../../model/room';
import { Race } from './race';
import { STEP } from './settings';
import { Triggers } from './triggers';

/**
 * The length of the default track, as track.test.ts has it too.
 */
const END = 1_341_000;

/** Drives over what waits on the track, and says where it stopped and what it was told there. */
function pass(
  triggers: RoomRecord['triggers'],
  { from = 0, lap = 0, steps = 30 }: { from?: number; lap?: number; steps?: number } = {},
) {
  const told: [string | undefined, place: number][] = [];
  let stops = 0;
  const waiting = new Triggers(
    { triggers },
    () => (stops += 1),
    ({ room }, place) => told.push([room, place]),
  );
  const race = new Race((player) => waiting.check(player));
  race.reset();
  // Nobody else is on the road.
  for (const segment of race.track.segments) Object.assign(segment, { cars: [], sprites: [] });
  race.traffic.cars.length = 4;
  // Four standing cars, far off and laps ahead, leave the player fifth without getting in the way.
  for (const car of race.traffic.cars) Object.assign(car, { z: from + 90_000, speed: 0, lap: 9 });
  Object.assign(race.player, { position: from, myLap: lap, speed: 12_000, keyFaster: true, keyLeft: true });
  // Ends with the first step that stops the car, so two triggers at one spot must both be told
  // within a single check.
  for (let i = 0; i < steps && !stops; i++) race.update(STEP);
  return { race, told, stops };
}

const at = (position: number, lap: TrackTrigger['lap'], room = 'a'): TrackTrigger => ({
  position,
  lap,
  room,
});

test('the car stands just past what it came upon, and the place is told', () => {
  const { race, told } = pass([at(2000, 0)]);
  expect(told).toEqual([['a', 5]]);
  // 2000 plus the window of 500 plus 1. Steering is let go, but the accelerator stays pressed,
  // which is why the car drives on below.
  expect(race.player).toMatchObject({ position: 2501, speed: 0, keyLeft: false, keyFaster: true });
  // From there it doesn't come upon it again.
  for (let i = 0; i < 60; i++) race.update(STEP);
  expect(told).toHaveLength(1);
  expect(race.player.position).toBeGreaterThan(2600);
});

// The columns are the triggers, the lap that the player is on, and the rooms that should be told,
// in order.
test.each([
  ['on another lap', [at(2000, 1)], 0, []],
  ['on its lap, kept as text', [at(2000, '1')], 1, ['a']],
  ['two at one spot', [at(2000, 0, 'a'), at(2000, 0, 'b')], 0, ['a', 'b']],
  ['what greets people who come in', [{ kind: 'everytime', id: '1', text: 'Oi' }] as const, 0, []],
  ['beyond the finish', [at(END + 10, 0)], 0, []],
  ['none', undefined, 0, []],
] as const)('%s', (_, triggers, lap, rooms) => {
  const { told } = pass(triggers as RoomRecord['triggers'], { lap });
  expect(told.map(([room]) => room)).toEqual(rooms);
});

test('a stop at the very end leaves the car beyond the line, where the next lap begins', () => {
  const { race } = pass([at(END - 300, 0)], { from: END - 2000 });
  // END - 300 + 501 is END + 201: the position isn't wrapped by the stop, only by the next step,
  // which also counts the lap.
  expect(race.player.position).toBe(END + 201);
  race.update(STEP);
  expect(race.player).toMatchObject({ myLap: 1 });
  expect(race.player.position).toBeLessThan(300);
});
