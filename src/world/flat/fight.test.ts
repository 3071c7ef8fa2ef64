/*
 * Drives the fight on a real engine with a mocked client, and reads the outcome from what was sent
 * to the game server. One helper lines up people and NPCs, steps the clock and returns the blows,
 * which the tests compare. The mocked dice are restored after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Engine, TileMap } from '../../engine/core';
import type { Client } from '../client/client';
import { People } from '../client/people';
import { fight } from './fight';
import { StreamedNpc } from './items/streamed';
import type { FlatStage } from './stage';

const skill = (kind: string, value: number) => ({ kind, value, mod: 1 });
const skills = [skill('hit', 30), skill('hit', 0), skill('hit', 30)];

afterEach(() => vi.restoreAllMocks());

/** The own user "me" among others, by their distance in pixels, for as long as everybody swings once. */
function blowsAmong(others: Record<string, number>, trolls: Record<string, number>, combat = true) {
  // Every swing hits.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const engine = new Engine();
  const foreground = new TileMap(128).mount(engine);
  const people = new People();
  people.uid = 'me';
  for (const [uid, x] of Object.entries({ ...others, me: 0 })) {
    people.meet({ uid }).fight = { skills, staminaPoints: 0, hitPoints: 100 };
    people.streamed.set(uid, { translation: { x, y: 0, z: 0 }, direction: 'stop' });
  }
  for (const [nid, x] of Object.entries(trolls))
    new StreamedNpc([nid, '', '', nid, '', skills, [], nid !== 'friend']).mount(foreground).translateTo(x, 0);
  const send = vi.fn();
  const client = { engine, people, game: { connected: true, send } } as unknown as Client;
  void fight(client, { foreground } as FlatStage, { id: 'r', combat });
  for (let time = 1; time < 2200; time += 50) engine.step(time);
  // The uid is that of whoever is struck: "me user" is the troll's blow at the own user, "troll
  // npc" the one it gets.
  return send.mock.calls.map(([, { uid, foe }]) => `${uid} ${foe ? 'user' : 'npc'}`);
}

test('the own user swings at everybody in reach, and only hostile NPCs swing back', () => {
  // 150 pixels are within reach and 200 are not. The friend is nearest, yet neither strikes nor is
  // struck.
  const blows = blowsAmong({ near: 100, far: 200 }, { troll: 150, friend: 50 });
  expect(blows.sort()).toEqual(['me user', 'near user', 'troll npc']);
});

// Without combat the part returns before it listens for steps, so nothing is sent.
test('elsewhere nobody fights', () => expect(blowsAmong({ near: 100 }, { troll: 50 }, false)).toEqual([]));
