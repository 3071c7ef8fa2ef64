/*
 * Drives a real race without a canvas, step by step, and checks speed, laps, places and how cars
 * are listed in the segments. Most cases start from an emptied track with a few cars set by hand,
 * change the player directly and then run one step or some seconds. The expected numbers follow
 * from the default settings, such as a top speed of 12,000 and segments of 200, so a change there
 * changes them too.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Car } from './cars';
import { formatTime } from './hud';
import { Race } from './race';
import { STEP } from './settings';
import { SPRITES } from './sheets';

/** Always the same dice, so that each test begins with the same cars. */
beforeEach(() => {
  let seed = 7;
  // The product stays far below 2^53, so it is exact, and the seed never becomes 0, which would
  // repeat for ever. The first value is 7 × 16,807 / 2,147,483,647, about 0.00005.
  vi.spyOn(Math, 'random').mockImplementation(() => (seed = (seed * 16_807) % 2_147_483_647) / 2_147_483_647);
});
afterEach(() => vi.restoreAllMocks());

/** A race on an empty road, but for the cars that are named. */
function raceWith(...cars: Partial<Car>[]): Race {
  // The reset builds the track and fills it with its own cars, so these are cleared afterwards. A
  // car has to be in both traffic.cars and its segment's list: collisions look in the segment
  // alone.
  const race = new Race();
  race.reset();
  for (const segment of race.track.segments) Object.assign(segment, { cars: [], sprites: [] });
  race.traffic.cars = cars.map((car) => ({
    offset: 0.7,
    z: 0,
    sprite: SPRITES.CAR01,
    speed: 0,
    lap: 0,
    percent: 0,
    ...car,
  }));
  for (const car of race.traffic.cars) {
    const segment = race.track.findSegment(car.z);
    segment.cars = [...segment.cars, car];
  }
  return race;
}

function drive(race: Race, seconds: number): void {
  // Rounded, because dividing by 1/60 may miss a whole number by a hair.
  for (let i = 0; i < Math.round(seconds / STEP); i++) race.update(STEP);
}

/**
 * For each car, the indexes of the segments that list it. One index is right; none or two would
 * show a car lost or left behind.
 */
const listed = ({ track, traffic }: Race) =>
  traffic.cars.map((car) =>
    track.segments.filter(({ cars }) => cars.includes(car)).map(({ index }) => index),
  );

describe('the player’s car', () => {
  test.each([
    ['reaches its top speed', 0, 'keyFaster', 5, 12_000],
    ['stops by its brake', 12_000, 'keySlower', 1, 0],
    ['rolls to a stop', 12_000, undefined, 5, 0],
  ] as const)('%s', (_, speed, key, seconds, end) => {
    const race = raceWith();
    race.player.speed = speed;
    if (key) race.player[key] = true;
    // After nine tenths of the time the end must not be reached yet: 4.5 s at 2400 a second make
    // 10,800, not 12,000. One step more than the rest leaves room for rounding, and the limits
    // hold the speed at its end.
    drive(race, seconds * 0.9);
    expect(race.player.speed).not.toBeCloseTo(end, 0);
    drive(race, seconds * 0.1 + STEP);
    expect(race.player.speed).toBeCloseTo(end, 0);
  });

  test('crawls beside the road, and turns only while it moves', () => {
    const race = raceWith();
    race.player.keyLeft = true;
    drive(race, 1);
    expect(race.player.playerX).toBe(0);
    Object.assign(race.player, { playerX: 2, keyFaster: true, keyLeft: false });
    drive(race, 8);
    // Above 3000 a step adds 40 and grass takes 100, below it 40 are just added, so the speed
    // swings a little under 3000.
    expect(Math.abs(race.player.speed - 3000)).toBeLessThan(100);
  });

  test('loses speed and ground to what it runs into', () => {
    const slow = raceWith({ z: 5000, offset: 0, speed: 6000 });
    Object.assign(slow.player, { position: 4200, speed: 10_000 });
    slow.update(STEP);
    // Rolling costs it a little before they meet.
    expect(slow.player.speed).toBeCloseTo(3600, -2);
    expect(slow.player.position).toBeLessThan(4200);

    const off = raceWith();
    // Segment 25 begins at 5000, and the car stands at about 5039. The sprite reaches from 1.5 to
    // 2.4 across, the player from 1.85 to 2.15, so they meet.
    off.track.addSprite(25, SPRITES.PNEUS, 1.5);
    Object.assign(off.player, { position: 4200, speed: 9000, playerX: 2 });
    off.update(STEP);
    expect(off.player.speed).toBe(2400);
    expect(off.player.position + off.settings.playerZ).toBeCloseTo(5000);
  });

  test('has a lap to go again when it is pushed back over the line', () => {
    const race = raceWith({ z: 1000, offset: 0, speed: 100 });
    Object.assign(race.player, { position: 200, speed: 5000, myLap: 1 });
    race.update(STEP);
    // The car is put back to about 283 − 839, which is before the line and so wraps to the end of
    // the track.
    expect(race.player.position).toBeGreaterThan(1_340_000);
    expect(race.player.myLap).toBe(0);
    race.traffic.cars[0]!.offset = 5;
    race.player.keyFaster = true;
    drive(race, 2);
    expect(race.player.myLap).toBe(1);
  });
});

describe('places', () => {
  test('everybody is ahead at the start', () => {
    const race = new Race();
    race.reset();
    race.update(STEP);
    expect(race.traffic.cars).toHaveLength(20);
    expect(formatTime(race.player.myPosition + 1)).toBe('21');
  });

  test('cars stay listed where they are, lap after lap', () => {
    const race = new Race();
    race.reset();
    drive(race, 240);
    const { track, traffic } = race;
    expect(listed(race)).toEqual(traffic.cars.map(({ z }) => [track.findSegment(z).index]));
    // Makes sure that the check above has covered cars that crossed the line.
    expect(traffic.cars.some(({ lap }) => lap > 0)).toBe(true);
  });

  test('a right answer moves the first of those ahead behind, a wrong one the other way round', () => {
    const race = raceWith({ z: 90_000 }, { z: 10_000 }, { z: 70_000 }, { z: 60_000, lap: 1 }, { z: 50_000 });
    race.player.position = 50_000;
    race.traffic.gainPosition(2);
    // Taken in the order of the list, not by distance: 90,000 and 70,000 go 30,000 behind the
    // player, while the car a lap ahead stays.
    expect(race.traffic.cars.map(({ z }) => z)).toEqual([20_000, 10_000, 20_000, 60_000, 50_000]);
    race.traffic.losePosition(1);
    expect(race.traffic.cars.map(({ z }) => z)).toEqual([51_000, 10_000, 20_000, 60_000, 50_000]);
    race.traffic.gainPosition(0);
    race.traffic.losePosition(-1);
    // 51,000, the 60,000 of the next lap, and 50,000, which is level with the player and counts as
    // ahead.
    expect(race.traffic.carsAhead()).toBe(3);
    expect(listed(race)).toEqual([[255], [50], [100], [300], [250]]);
  });

  test('whoever is passed just after the line is still on the lap before', () => {
    const race = raceWith({ z: 90_000, lap: 1 });
    Object.assign(race.player, { position: 10_000, myLap: 1 });
    race.traffic.gainPosition(1);
    expect(race.traffic.cars[0]).toMatchObject({ z: 1_321_000, lap: 0 });
    expect(race.traffic.carsAhead()).toBe(0);
  });

  test('whoever passes just before the line stays ahead beyond it', () => {
    const race = raceWith({ z: 1000, speed: 3000 });
    race.player.position = 1_340_500;
    race.traffic.losePosition(1);
    race.update(STEP);
    expect(race.traffic.cars[0]!.lap).toBe(1);
    expect(race.player.myPosition).toBe(1);
  });
});

// The tenth is cut off, not rounded up, and seconds after a minute have two digits.
test.each([
  [5, '5'],
  [5.25, '5.2'],
  [61.5, '1.01.5'],
])('%d reads %s', (value, text) => expect(formatTime(value)).toBe(text));
