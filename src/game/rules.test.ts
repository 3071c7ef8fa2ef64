/*
 * Pins down the rules of play with worked numbers: fighting, kicking balls, where NPCs go, held
 * keys and poses. Swings and wandering take their chance from a `random` passed in, and swings
 * their time from `now`, so the results repeat. The last test alone builds a world, an engine with
 * a map and a body on it, and steps it while a `Walker` changes the body's pose.
 */
import { expect, test } from 'vitest';
import { Engine } from '../engine/core/engine';
import { Entity } from '../engine/core/entity';
import { Path } from '../engine/core/path';
import { TileMap } from '../engine/core/tile-map';
import { kickTarget, pushedOff } from './ball';
import { blowOf, fightingSkills, hitChance, swingInterval, trySwing, type Skill } from './combat';
import { released, turnedBack, wayOf } from './controls';
import { standing } from './direction';
import { nextNpcPlace } from './npc';
import { Walker } from './walker';

const skill = (kind: string, value: number, mod = 1): Skill => ({ kind, value, mod });

test.each([
  [0, 2000],
  [59, 1750],
  [60, 1500],
  [90, 1250],
  [150, 1250],
])('stamina %i swings every %i ms', (stamina, interval) => expect(swingInterval(stamina)).toBe(interval));

// The last row shows that the chance isn't capped at a hundred.
test.each([
  [30, 30, 50],
  [10, 40, 25],
  [0, 1000, 2],
  [100, 0, 300],
])('skill %i against %i hits in %i of a hundred swings', (attacker, defender, chance) =>
  expect(hitChance(attacker, defender)).toBeCloseTo(chance),
);

test('skills add to the damage and multiply the stamina it costs', () => {
  // The expected numbers work out as 3 × (1 + 20 × 0.65 / 100) = 3.39 hit points, and 3.39 × 0.2 ×
  // 30 × 0.5 / 100 = 0.1017 stamina.
  const blow = blowOf([skill('hpdmg', 20, 0.65), skill('stadmg', 30, 0.5)], 3);
  expect(blow.hp).toBeCloseTo(3.39);
  expect(blow.stam).toBeCloseTo(0.1017);
  expect(blowOf([skill('hit', 50)], 4)).toEqual({ hp: 4, stam: 0.8 });
});

test('a swing needs reach and time, and the better one lands more of them', () => {
  const fighter = { skills: [skill('hit', 30)], staminaPoints: 0 };
  // The default clock is made anew for each call, so one swing doesn't delay the next.
  const swing = (distance: number, now: number, roll: number, clock = { lastSwing: 0 }) =>
    trySwing({
      attacker: fighter,
      defender: fighter,
      distance,
      now,
      clock,
      random: () => roll,
    });
  // Equal skills hit on rolls below 0.5. The distance must stay under 200, and the 2000 ms must be
  // exceeded, not just met.
  expect(swing(199.9, 2001, 0.49)).toEqual({ hp: 2, stam: 0.4 });
  expect(swing(200, 2001, 0.49)).toBeUndefined();
  expect(swing(0, 2000, 0.49)).toBeUndefined();
  const clock = { lastSwing: 0 };
  expect(swing(0, 2001, 0.5, clock)).toBeUndefined();
  // A miss uses up the wait too.
  expect(clock.lastSwing).toBe(2001);
});

test('one fights with the talent for it, however much one knows of gardens, and never worse than a beginner', () => {
  const learnt = {
    1: { kind: 'craft', value: 90 },
    2: { kind: 'hit', value: 0 },
    3: { kind: 'hpdmg', value: 5 },
  };
  // The craft is dropped, the talent of 0 is raised to 20, and the 5 stays.
  expect(fightingSkills(learnt)).toEqual([skill('hit', 20), skill('hpdmg', 5)]);
  const people = { skills: fightingSkills(learnt), staminaPoints: 0 };
  const npc = { skills: [skill('hpdmg', 20, 0.65), skill('hit', 50)], staminaPoints: 0 };
  const clock = { lastSwing: 0 };
  const meets = { distance: 0, now: 9e9, clock, random: () => 0.8 };
  // A roll of 0.8 lands only if the chance is above 80 in a hundred.
  expect(trySwing({ ...meets, attacker: npc, defender: people })).toBeDefined();
});

test('a ball flies away from who touches it, not from who stands a tile away', () => {
  expect(kickTarget({ x: 5, y: 5 }, { x: 4.5, y: 5 })).toEqual({ x: 6, y: 5 });
  expect(kickTarget({ x: 5, y: 5 }, { x: 4, y: 5 })).toBeUndefined();
  // Away from the toucher would be column −1, so there is no target.
  expect(kickTarget({ x: 0, y: 5 }, { x: 0.5, y: 5 })).toBeUndefined();
});

// Walls west and north push the ball one way only, to (5, 6) and not diagonally to (6, 6).
test.each([
  ['west', [[4, 5]], { x: 6, y: 5 }],
  ['west and east', [[4, 5], [6, 5]], { x: 4, y: 5 }],
  ['west and north', [[4, 5], [5, 4]], { x: 5, y: 6 }],
  ['nowhere', [], undefined],
])('a ball with walls %s is pushed off', (_, walls, place) => {
  expect(pushedOff(5, 5, (x, y) => walls.some((wall) => wall[0] === x && wall[1] === y))).toEqual(place);
}); // prettier-ignore

test('a wandering NPC stays near its centre, a chasing one goes beside its user', () => {
  const center = { x: 10, y: 10 };
  // The lowest roll gives 10 + (2 × 0 − 1) × 4 = 6, the edge of the square it wanders in.
  expect(nextNpcPlace(center, 4, undefined, () => 0)).toEqual({ x: 6, y: 6 });
  expect(nextNpcPlace(center, 4, undefined, () => 0.9999).x).toBeLessThan(14);
  expect(nextNpcPlace(center, 4, { x: 3, y: 4 })).toEqual({ x: 2, y: 3 });
});

test('keys lead along the view, and a wall turns the first of them round', () => {
  const keys = { ...released(), up: true, right: true };
  const way = wayOf({ ...released(), up: true }, Math.PI / 2)!;
  // Floating point leaves cos(π/2) slightly off 0, so the parts are compared by closeness.
  expect(way.x).toBeCloseTo(1);
  expect(way.y).toBeCloseTo(0);
  expect(Math.hypot(wayOf(keys)!.x, wayOf(keys)!.y)).toBeCloseTo(1);
  expect(wayOf({ ...released(), left: true, right: true })).toBeUndefined();
  // `up` comes before `right` in `CONTROLS`, so it alone is turned round.
  expect(turnedBack(keys)).toEqual({ ...released(), down: true });
});

test.each([
  ['SE', 'PSE'],
  ['PSE', 'PSE'],
  ['', 'stop'],
  ['stop', 'stop'],
])('after "%s" one stands as "%s"', (walked, stands) => expect(standing(walked)).toBe(stands));

test('walking tells every turn and the pose at the end', () => {
  const engine = new Engine();
  const map = new TileMap(40);
  const body = Object.assign(new Entity(), { direction: '' });
  map.mount(engine);
  body.mount(map).translateToTile(2, 2);
  map.occupy(3, 2);
  const walker = new Walker(body.addComponent(Path, map), body);
  const seen: string[] = [];
  // Each walk starts where the one before ended, so the order of the calls matters. `seen` is
  // emptied and reused, so a result must be checked before the next walk.
  const go = (x: number, y: number, seat?: string) => {
    seen.length = 0;
    walker.walkTo(x, y, { speed: 2, seat });
    for (let time = 1; time < 6000; time += 50) {
      if (seen.at(-1) !== body.direction) seen.push(body.direction);
      engine.step(time + engine.time);
    }
    return seen;
  };
  // 2.9 is cut to column 2, so the way leads straight south.
  expect(go(2.9, 4)).toEqual(['S', 'PS']);
  expect(go(4, 4, 'sitSE')).toEqual(['E', 'sitSE']);
  expect(go(3, 2)).toEqual(['stop']);
  // A bench blocks the way, yet one sits down on it.
  expect(go(3, 2, 'sitNW')).toContain('sitNW');
  expect(go(4, 4)).toContain('PS');
  // `NW` is the straight heading that `walkTo` sets at the start; `W` and `N` are the path's own
  // turns.
  expect(go(2, 2)).toEqual(['NW', 'W', 'N', 'PN']);
  expect(map.tileOf(body.translation)).toEqual({ x: 2, y: 2 });
});
