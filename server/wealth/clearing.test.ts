/*
 * Deletes chests and rooms in one running town and checks where their contents end up after the
 * clearing in the background. The tests share the town and its people's containers, so their order
 * matters: the attic's expects exactly a, b and c with ana, before the barn's adds the zither.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { openTown, type Town } from '../functions/testing';
import { CLEARING } from '../rules/documents/remains';

const people = ['ana', 'ben', 'rita'];
const MANY = 1000;
/** Few, but each as large as a thing may be. */
const HEAVY = 240;

/**
 * `more` comes last and may replace any default, even `objectId`. The name stays the one from the
 * path, so the vase that claims to be a lamp is still counted as a vase.
 */
const thing = (place: string, objectId: string, more: Fields = {}): [string, Fields] => [
  `${place}/${objectId}`,
  {
    objectId,
    name: objectId,
    tokenId: `${objectId}-mint`,
    recipeId: 'card',
    quantity: 1,
    version: 4,
    ...more,
  },
];
/** What lies in it is kept under a name that others may say as well. */
const chest = (place: string, objectId: string, inside: string) =>
  thing(place, objectId, {
    owner: 'rita',
    triggers: { onClick: [{ kind: 'container', param: { isDB: true, objectId: inside } }] },
  });
const room = (id: string): [string, Fields] => [`rooms/${id}`, { id, user: 'rita' }];
const floor = (id: string) => `roomObjects/${id}/itens`;

/**
 * In the shop and the attic three chests name the same box. Its a, b and c carry the room they
 * belong to, while 'elsewhere' names the hall and has to stay behind when the others are moved.
 */
const documents = new Map<string, Fields>([
  ...people.map((uid): [string, Fields] => [`users/${uid}`, { uid }]),
  [`events/${DEFAULT_WORLD}`, { admins: [] }],
  ...['shop', 'attic', 'hall', 'barn', 'quarry'].map(room),
  ...['shop', 'attic'].flatMap((at) => [
    ...['one', 'two', 'three'].map((id) => chest(floor(at), `${at}-${id}`, `${at}-box`)),
    ...['a', 'b', 'c'].map((id) =>
      thing(`container/${at}-box/itens`, id, { owner: 'ana', quantity: 4, room: at }),
    ),
    thing(`container/${at}-box/itens`, 'elsewhere', { owner: 'ana', room: 'hall' }),
  ]),
  // A chest in a chest, and a thing whose record claims to be another.
  chest('container/attic-box/itens', 'small', 'small'),
  thing('container/small/itens', 'ring', { owner: 'ben', room: 'container/attic-box/itens' }),
  thing(floor('attic'), 'vase', { owner: 'ben', objectId: 'lamp' }),
  thing(floor('attic'), 'lamp', { owner: 'ben' }),
  ...Array.from({ length: MANY }, (_, at) =>
    thing(floor('barn'), `straw${at}`, { recipeId: '', tokenId: '' }),
  ),
  thing(floor('barn'), 'zither', { owner: 'ana' }),
  ...Array.from({ length: HEAVY }, (_, at) =>
    thing(floor('quarry'), `rock${at}`, { recipeId: '', tokenId: '', description: 'x'.repeat(28_000) }),
  ),
]);

let town: Town;
beforeAll(async () => void (town = await openTown(people, documents)));
// If opening the town failed, there is nothing to close.
afterAll(() => town?.close());

const root = 'projects/virtual-worlds/databases/(default)/documents';
const nameOf = (path: string) => `${root}/${path}`;
/** With hosted documents pages write through the door. */
const address = process.env.BACKEND === 'emulator' ? '/door' : `/v1/${root}:commit`;
const commit = async (as: string, ...writes: object[]): Promise<number> =>
  (await town.ask(address, { as, body: { writes } })).status;
/**
 * All paths go in one commit, so the rules judge the deletions together.
 */
const remove = (as: string, ...paths: string[]) =>
  commit(as, ...paths.map((path) => ({ delete: nameOf(path) })));
const found = (as: string, id: string) =>
  commit(as, {
    update: {
      name: nameOf(`rooms/${id}`),
      fields: { id: { stringValue: id }, user: { stringValue: as } },
    },
  });

/**
 * Ends when no note of remaining work is left. Call it after the deletion was answered, or it may
 * find nothing to wait for yet.
 */
async function cleared(): Promise<void> {
  while ((await town.documents.list(CLEARING)).size) await pause(20);
}

/** How many of each there are, by the names with which they began. */
async function lying(place: string): Promise<Record<string, number>> {
  const sums: Record<string, number> = {};
  // Adds quantities, not documents: a stack of 4 given back by each of three chests would show as
  // 12.
  for (const { name, quantity } of (await town.documents.list(place)).values())
    sums[String(name)] = (sums[String(name)] ?? 0) + Number(quantity);
  return sums;
}

test('what several chests name is there once, when they are deleted together', async () => {
  const chests = ['one', 'two', 'three'].map((id) => `${floor('shop')}/shop-${id}`);
  expect(await remove('rita', ...chests)).toBe(200);
  await cleared();
  // The room still stands, so the things land on its floor.
  expect(await lying(floor('shop'))).toEqual({ a: 4, b: 4, c: 4 });
  expect(await lying('container/shop-box/itens')).toEqual({ elsewhere: 1 });
});

test('a room that goes with its chests gives everything back once, whatever it lay in', async () => {
  // The chest is deleted by name and also goes with its room; its contents mustn't be given back
  // twice for that.
  expect(await remove('rita', 'rooms/attic', `${floor('attic')}/attic-two`)).toBe(200);
  await cleared();
  expect(await lying('user-container/ana/itens')).toEqual({ a: 4, b: 4, c: 4 });
  // The ring lay two chests deep. Vase and lamp both say they are 'lamp', and neither may
  // overwrite the other in ben's container.
  expect(await lying('user-container/ben/itens')).toEqual({ ring: 1, vase: 1, lamp: 1 });
  expect(await lying(floor('attic'))).toEqual({});
  expect(await lying('container/attic-box/itens')).toEqual({ elsewhere: 1 });
});

test('a full room is cleared in pieces, and nobody founds it anew meanwhile', async () => {
  expect(await remove('rita', 'rooms/barn')).toBe(200);
  // Both requests start before either is awaited, so the founding is asked for while the barn is
  // still being cleared.
  const [left, again] = [town.documents.list(floor('barn')), found('rita', 'barn')];
  // More than 500 of the pieces still lie there: the deletion was answered before the bulk was
  // gone.
  expect((await left).size).toBeGreaterThan(MANY / 2);
  expect(await again).toBe(403);
  await cleared();
  expect(await lying(floor('barn'))).toEqual({});
  expect(await lying('user-container/ana/itens')).toMatchObject({ zither: 1 });
  // Once cleared, the id is still refused to ben, while rita, who had the room, gets it again.
  expect(await found('ben', 'barn')).toBe(403);
  expect(await found('ben', 'npcs')).toBe(403);
  expect(await found('rita', 'barn')).toBe(200);
});

test('heavy things go in smaller pieces than light ones', async () => {
  expect(await remove('rita', 'rooms/quarry')).toBe(200);
  // The descriptions alone make 240 times 28,000, or 6,720,000 characters. More than 120 rocks
  // must be left at this point, so fewer than half went at first.
  expect((await town.documents.list(floor('quarry'))).size).toBeGreaterThan(HEAVY / 2);
  await cleared();
  expect(await lying(floor('quarry'))).toEqual({});
});
