import { expect, test } from 'vitest';
import type { Client } from '../client/client';
import { openGround } from '../client/ground';
import { Pose } from '../client/pose';
import { Walk } from '../control/walk';
import type { Thing } from './kinds';
import { use } from './use';

/** Somebody with legs of their own, on open ground. */
function walker(more: object = {}) {
  const sent: string[] = [];
  const client = {
    pose: new Pose(),
    visit: {},
    room: { id: 'r' },
    ground: openGround,
    engine: {},
    page: { lg: 'pt' },
    postMessage: (kind: string) => sent.push(kind),
    ...more,
  } as unknown as Client;
  const walk = (client.walk = new Walk(client));
  return { client, walk, sent };
}

test.each([
  ['a thing far away walks there and takes it once', undefined, ['collect']],
  ['an opponent walks up, and takes nobody', 'npc', []],
])('whoever clicks twice on %s', (_what, kind, done) => {
  const { client, walk, sent } = walker();
  // With no click list the reach is 2.2. From x 0 the walk aims at 9 - 0.9 = 8.1, near enough to
  // take the cup.
  const cup = { objectId: 'cup', triggers: {}, place: { x: 9, y: 0, z: 0 }, dbObject: { kind } } as Thing;
  use(client, cup);
  walk.step(1);
  use(client, cup);
  expect(sent).toEqual([]);
  for (let seconds = 0; seconds < 10; seconds += 1) walk.step(1);
  expect(sent).toEqual(done);
});

const talker = (place: object) => {
  const triggers = { onClick: [{ kind: 'npcTalk', param: { npcId: 'ventania' } }] };
  return { objectId: 'v', triggers, place, dbObject: {} } as unknown as Thing;
};

test('on tiles a click on a character far away leads to them, also when they have walked on', () => {
  const { client, walk, sent } = walker({ flat: {} });
  const place = { x: 9, y: 0, z: 0 };
  use(client, talker(place));
  walk.step(1);
  // The thing holds this same object, so the character moves while the walk is under way. At 8.1
  // it is still 10.9 off, beyond the 3 of earshot, and use() sets out again.
  place.x = 19;
  for (let seconds = 0; seconds < 20; seconds += 1) walk.step(1);
  expect(sent).toEqual(['registerClick', 'npcTalk']);
});

test('whoever thinks better of it on the way to a character is left alone', () => {
  const { client, walk, sent } = walker({ flat: {} });
  use(client, talker({ x: 9, y: 0, z: 0 }));
  walk.step(1);
  // A new goal replaces the walk to the character, and what was to happen on arrival must lapse
  // with it.
  walk.move({ x: 2, y: 4, z: 0 });
  for (let seconds = 0; seconds < 20; seconds += 1) walk.step(1);
  expect(client.pose.at).toMatchObject({ x: 2, y: 4 });
  expect(sent).toEqual([]);
});
