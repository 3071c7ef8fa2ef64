import { expect, test } from 'vitest';
import type { Client } from '../client/client';
import { Pose } from '../client/pose';
import type { Thing } from './kinds';
import { use } from './use';

test.each([
  ['a thing far away walks there and takes it once', undefined, ['collect']],
  ['an opponent walks up, and takes nobody', 'npc', []],
])('whoever clicks twice on %s', (_what, kind, done) => {
  const pose = new Pose();
  const sent: string[] = [];
  const client = {
    pose,
    visit: {},
    room: { id: 'r' },
    ground: {},
    walk: { move: ({ x, y }: { x: number; y: number }) => Object.assign(pose.at, { x, y }) },
    postMessage: (kind: string) => sent.push(kind),
  } as unknown as Client;
  const cup = { objectId: 'cup', triggers: {}, place: { x: 9, y: 0, z: 0 }, dbObject: { kind } } as Thing;
  use(client, cup);
  pose.at.x = 0;
  use(client, cup);
  expect(sent).toEqual([]);
  pose.emit('stopped');
  pose.emit('stopped');
  expect(sent).toEqual(done);
});

test('on tiles a click on a character far away leads to them, also when they have walked on', () => {
  const pose = new Pose();
  const sent: string[] = [];
  const client = {
    pose,
    flat: {},
    visit: {},
    room: { id: 'r' },
    ground: {},
    walk: { move: ({ x, y }: { x: number; y: number }) => Object.assign(pose.at, { x, y }) },
    postMessage: (kind: string) => sent.push(kind),
    engine: {},
  } as unknown as Client;
  const place = { x: 20, y: 0, z: 0 };
  const triggers = { onClick: [{ kind: 'npcTalk', param: { npcId: 'ventania' } }] };
  use(client, { objectId: 'v', triggers, place, dbObject: {} } as unknown as Thing);
  place.x = 30;
  pose.emit('stopped');
  expect(sent).toEqual([]);
  pose.emit('stopped');
  // Told with every use of a thing.
  expect(sent).toEqual(['registerClick']);
});
