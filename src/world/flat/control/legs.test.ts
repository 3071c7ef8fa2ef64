/*
 * Runs the legs against a real engine, tile map and pose, with a makeshift client and stage around
 * them. Each test calls move or steer, lets time pass in small steps, and reads the pose that the
 * legs write or the commands that reach the game connection. Who moves the user depends on the
 * people's streamed map: while it has no entry for 'ana' the page does so itself, and once a body
 * stands there the legs follow that body.
 */
import { expect, test } from 'vitest';
import { Emitter, Engine, TileMap, vector, type Tile } from '../../../engine/core';
import { block } from '../../../game/ground';
import type { Client } from '../../client/client';
import { People } from '../../client/people';
import { Pose } from '../../client/pose';
import { FlatGround } from '../ground';
import type { FlatStage } from '../stage';
import { FlatLegs } from './legs';

const TILE = 40;

/** A room with a wall from (5, 0) to (5, 8) and a bench on (3, 6). The user has been put on (2, 2). */
function room() {
  const engine = new Engine();
  const foreground = new TileMap(TILE).mount(engine);
  // The bench's tile is blocked like the wall, so it is entered only as a seat.
  block(foreground, [
    { x: 5, y: 0, w: 1, h: 9 },
    { x: 3, y: 6, w: 1, h: 1 },
  ]);
  const people = new People();
  people.uid = 'ana';
  const sent: unknown[] = [];
  const client = {
    engine,
    people,
    uid: 'ana',
    pose: new Pose(),
    visit: { mySpace: 0 },
    ground: new FlatGround(foreground, {}, () => 0),
    game: { connected: true, send: (...command: unknown[]) => void sent.push(command) },
  };
  // An object, so that a test can take the bench away after the stage was built.
  const bench = { stands: true };
  const stage = Object.assign(new Emitter(), {
    tile: TILE,
    foreground,
    seatAt: ({ x, y }: Tile) => (bench.stands && x === 3 && y === 6 ? { orientation: 'W' } : undefined),
    keep: () => undefined,
  });
  // Must come before the legs are made: their constructor puts the steps where the pose is.
  client.pose.at.x = client.pose.at.y = 2.5;
  const legs = new FlatLegs(client as unknown as Client, stage as unknown as FlatStage);
  const pass = (seconds: number) => {
    // Twenty rounds of 50 ms make a second. The engine goes first, as the legs copy what it has
    // moved.
    for (let left = seconds * 20; left > 0; left -= 1) {
      engine.step(engine.time + 50);
      legs.step();
    }
  };
  const { pose } = client;
  const now = () => [pose.at.x, pose.at.y, pose.clip];
  return { client, legs, pass, sent, now, bench };
}

test('without a game server one walks round walls, sits down on benches and gets up again', () => {
  const { legs, pass, now } = room();
  const go = (x: number, y: number) => {
    legs.move({ x, y });
    pass(12);
    return now();
  };
  // The place is cut down to tile (7, 2), whose middle is the goal. The way leads below the wall's
  // end at y 8.
  expect(go(7.2, 2.9)).toEqual([7.5, 2.5, 'PS']);
  // A tile in the wall has no way to it, so the user stays.
  expect(go(5, 2)).toEqual([7.5, 2.5, 'stop']);
  expect(go(3, 6)).toEqual([3.5, 6.5, 'sitSW']);
  legs.steer({ up: true, down: false, left: false, right: false });
  pass(10);
  expect(now()[1]).toBeLessThan(0);
});

test('whoever sits stands up when the bench is taken away', () => {
  const { legs, pass, now, bench } = room();
  legs.move({ x: 3, y: 6 });
  pass(12);
  expect(now()[2]).toBe('sitSW');
  bench.stands = false;
  // The next step finds a sitting pose without a seat, and puts the user on the same spot,
  // standing.
  pass(0.2);
  expect(now()).toEqual([3.5, 6.5, 'stop']);
});

test('keys end at a wall, and slide along it', () => {
  const { legs, pass, now } = room();
  const keys = { up: false, down: false, left: false, right: true };
  legs.steer(keys);
  pass(4);
  expect(now()[0]).toBeGreaterThan(4.5);
  expect(now()[0]).toBeLessThan(5);
  // The step to the right stays barred, so only its downward part is made.
  legs.steer({ ...keys, down: true });
  pass(1);
  expect(now()[1]).toBeGreaterThan(3);
});

test('the game server moves the user from where the page has them, and the page goes on without it', () => {
  const { client, pass, sent, now } = room();
  const body = { translation: vector(20.5 * TILE, 10.5 * TILE), direction: 'stop' };
  client.people.streamed.set('ana', body);
  pass(0.2);
  // Sent once, on the change to the server's body, although the legs step four times.
  expect(sent).toEqual([['updateUserStatus', { location: { x: 2.5, y: 2.5 } }]]);
  // The body is still far off, but 0.2 seconds are less than the 1500 ms that the legs wait for
  // it, so the pose holds.
  expect(now()).toEqual([2.5, 2.5, 'stop']);
  // Once the body is within 1.5 tiles of the pose the wait is over, and the pose follows it from
  // then on.
  Object.assign(body.translation, { x: 2.5 * TILE, y: 2.5 * TILE });
  pass(0.1);
  Object.assign(body, { translation: vector(4.5 * TILE, 2.5 * TILE), direction: 'SE' });
  pass(0.1);
  expect(now()).toEqual([4.5, 2.5, 'SE']);
  client.people.streamed.delete('ana');
  pass(0.2);
  // The page's own steps take over at the last place, and the walk becomes its standing pose.
  expect(now()).toEqual([4.5, 2.5, 'PSE']);
});

test('keys are let go before the server would turn the user back at a wall, and held again along it', () => {
  const { client, legs, pass, sent } = room();
  const body = { translation: vector(2.5 * TILE, 2.5 * TILE), direction: 'stop' };
  client.people.streamed.set('ana', body);
  pass(0.1);
  sent.length = 0;
  const keys = { up: false, down: false, left: false, right: true };
  const steer = (x: number, controls = keys) => {
    body.translation.x = x * TILE;
    legs.steer(controls);
    return sent.splice(0).map((command) => (command as string[])[0]);
  };
  expect(steer(3.5)).toEqual(['playerControlRightDown']);
  expect(steer(4.7)).toEqual(['playerControlRightUp']);
  expect(steer(4.7)).toEqual([]);
  // Only the way down is sent: to the right the wall still bars the user.
  expect(steer(4.7, { ...keys, down: true })).toEqual(['playerControlDownDown']);
});

test('who is put elsewhere while a key is held walks on from there', () => {
  const { client, legs, pass, sent } = room();
  client.people.streamed.set('ana', {
    translation: vector(2.5 * TILE, 2.5 * TILE),
    direction: 'stop',
  });
  pass(0.1);
  const keys = { up: true, down: false, left: false, right: false };
  legs.steer(keys);
  sent.length = 0;
  // The jump puts the user on the tile's middle, and the key counts as not yet sent, so the same
  // steering sends it again.
  client.pose.jump(1, 7, 0);
  legs.steer(keys);
  expect(sent).toEqual([
    ['updateUserStatus', { location: { x: 1.5, y: 7.5 } }],
    ['playerControlUpDown', undefined],
  ]);
});
