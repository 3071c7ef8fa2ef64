/*
 * Checks through `lockDoor` who may lock a door and what is stored afterwards. Ana has the room,
 * ben carries the key, and rita has only something of the same name. Both kinds of door are tried,
 * one with a document of its own and one listed in the room's record.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { openTown, type Town } from './testing';

const door = { kind: 'door', param: { key: 'brass', roomToGo: '2' } };
/**
 * Rita's `brass` has no `recipeId`, so this shows that a name alone makes no key.
 */
const documents = new Map<string, Fields>([
  ['rooms/1', { id: '1', user: 'ana', roomObjects: [{ objectId: 5, action: 'door', param: { x: 1 } }] }],
  [
    'roomObjects/1/itens/gate',
    { name: 'Gate', triggers: { onClick: [{ kind: 'sound', param: {} }, door], onNear: [] } },
  ],
  ['eventRecipes/1592880902713/recipes/5', { id: '5', name: 'brass' }],
  ['user-container/ben/itens/k', { name: 'brass', recipeId: '5' }],
  ['user-container/rita/itens/k', { name: 'brass' }],
]);

let town: Town;
beforeAll(async () => {
  town = await openTown(['ana', 'ben', 'rita'], documents);
});
afterAll(() => town.close());

const lock = async (as: string, item: string, locked = true) =>
  (await town.ask('/functions/main/lockDoor', { as, body: { room: '1', item, locked } })).status;

test('a door is locked by who has its key or runs the room, and by nobody else', async () => {
  expect(await lock('rita', 'gate')).toBe(403);
  expect(await lock('ben', 'gate')).toBe(200);
  // Only the door's own action gains `locked`; the sound before it and `onNear` stay as they were.
  expect((await town.documents.get('roomObjects/1/itens/gate'))?.triggers).toEqual({
    onClick: [
      { kind: 'sound', param: {} },
      { ...door, param: { ...door.param, locked: true } },
    ],
    onNear: [],
  });
  // An older door, which has no key of its own.
  expect(await lock('ben', '5')).toBe(403);
  expect(await lock('ana', '5')).toBe(200);
  expect((await town.documents.get('rooms/1'))?.roomObjects).toMatchObject([
    { triggers: { onClick: [{ param: { x: 1, locked: true } }] } },
  ]);
  expect(await lock('ana', 'window')).toBe(404);
});
