/*
 * Runs the ledger and the things in bags, rooms and chests against a real document service, mostly
 * through `settle`, which makes each callback one deal. Nearly all tests share the service started
 * in `beforeAll` and nothing is cleared between them, so each keeps to people and places of its
 * own. The checks read the stored records afterwards, because a right answer alone wouldn't show
 * what was written.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { recipeOf } from '../../src/model/recipe';
import { DEFAULT_WORLD, platform } from '../../src/model/platform';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Documents } from '../contracts';
import { startService } from '../documents/testing/service';
import { bagOf, bringLooksAfter, makeItem, moveItem, pay, person, roomOf, settle, useUp, world } from '.';
import { ledgerFaults } from './audit';
import { tradeAndKill } from './testing/kill';
import { MONEY, PIECES, WildTown } from './testing/town';

let service: Awaited<ReturnType<typeof startService>>;
let documents: Documents;

beforeAll(async () => {
  service = await startService();
  documents = service.api;
});
afterAll(() => service.close());

/**
 * Uses `home` from further down, which works because nobody calls this before the whole module has
 * run.
 */
const give = (uid: string, amount: number) =>
  settle(documents, { by: 'test', reason: 'start' }, (deal) => pay(deal, home, person(uid), amount));
/**
 * The default world pays out the platform's money without being given any first, which other
 * worlds can't.
 */
const home = world(DEFAULT_WORLD);
const cup = { name: 'Cup', tokenId: 'cup', cost: 3 };
/**
 * Old records may hold their quantity as a string, and adding those unconverted would join texts.
 */
const piecesIn = async (path: string) =>
  [...(await documents.list(path)).values()].reduce((sum, { quantity }) => sum + Number(quantity), 0);

test('after a wild hour of trading every sum agrees', async () => {
  const town = new WildTown(documents);
  await town.found();
  let deals = 0;
  await town.live(40, () => deals++);
  // Without this floor the sums would also agree in a town where hardly anything was traded.
  expect(deals).toBeGreaterThan(200);
  expect(await ledgerFaults(documents)).toEqual([]);
  expect(await town.sums()).toEqual({ money: 20 * MONEY, pieces: 2 * PIECES });
});

test('killed in the middle of trading, it has lost nothing and made nothing', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'killed-trade-'));
  // The three runs use the same folder one after another. It is removed only if none of them finds
  // a fault.
  for (const requests of [30, 200, 500]) expect(await tradeAndKill(folder, requests, requests)).toEqual([]);
  await rm(folder, { recursive: true });
});

test('a repeated request moves nothing twice, and hears the same answer', async () => {
  await give('ana', 10);
  let runs = 0;
  // The count goes up with each run of the callback, so purchases that were settled separately
  // would answer with different numbers.
  const buy = () =>
    settle(documents, { by: 'ana', reason: 'vendor', request: '1' }, async (deal) => {
      await pay(deal, person('ana'), person('ben'), 4);
      return ++runs;
    });
  const answers = await Promise.all([buy(), buy(), buy()]);
  expect(new Set(answers).size).toBe(1);
  // Of 10, a single payment of 4 leaves 6, and wallets count in billionths: 6e9. Three payments
  // would have asked for 12.
  expect((await documents.get('wallets/user_ana'))?.held).toEqual({ [platform.currency]: 6e9 });
  // The same person uses the same request id for another reason. That must be refused, not
  // answered with the result of the purchase.
  const other = settle(documents, { by: 'ana', reason: 'gift', request: '1' }, async () => 1);
  await expect(other).rejects.toMatchObject({ reason: 'otherRequest' });
});

test('part of a stack becomes a thing of its own, and joins its like again', async () => {
  const bag = bagOf('cleo', 'w');
  const made = await settle(documents, { by: 'cleo', reason: 'craft' }, (deal) =>
    makeItem(deal, home, bag, cup, 3),
  );
  // One of three cups goes, so the part needs an id of its own while the two left keep the old
  // one. The last argument ends up in the record of the dropped cup.
  const dropped = await settle(documents, { by: 'cleo', reason: 'drop' }, (deal) =>
    moveItem(deal, bag, roomOf('r2'), made.objectId!, 1, { position: { x: 4, y: 5, z: 0 } }),
  );
  expect(dropped).toMatchObject({ quantity: 1, room: 'r2', location: 'ground', position: { x: 4 } });
  expect(dropped.objectId).not.toBe(made.objectId);
  expect(await piecesIn(bag.path)).toBe(2);
  // No number is given, so all of what was dropped moves: 1 cup joins the 2 in the bag under the
  // first id.
  await settle(documents, { by: 'cleo', reason: 'collect' }, (deal) =>
    moveItem(deal, roomOf('r2'), bag, dropped.objectId!),
  );
  expect([...(await documents.list(bag.path)).keys()]).toEqual([made.objectId]);
  expect(await piecesIn(bag.path)).toBe(3);
});

test.each([
  ['a token', { tokenId: 'seed', recipeId: 'r7' }],
  ['nothing but a recipe', { recipeId: 'r7' }],
])('new seeds join those of years ago, whose record says less: they have %s', async (what, signs) => {
  // A bag for each case, or the seeds of the first would be found by the second.
  const bag = bagOf(`gardener with ${what}`, 'w');
  const seeds = { name: 'Seeds', ...signs };
  // The old record has no `objectId` and holds its quantity as text. Joining must still reckon 4 +
  // 2 = 6, not put the digits side by side.
  await documents.set(`${bag.path}/old`, { ...seeds, event: 'w', quantity: '4', version: 3 });
  await settle(documents, { by: 'flora', reason: 'craft' }, (deal) =>
    makeItem(
      deal,
      home,
      bag,
      recipeOf({ id: 'r7', ...seeds })
        .toItem()
        .storedForm(),
      2,
    ),
  );
  // The list must have exactly one entry, so a second stack beside the old one fails here.
  expect([...(await documents.list(bag.path))]).toMatchObject([['old', { quantity: 6 }]]);
});

test('a chest that is used up leaves all that lay in it, in chests too, beside what is called the same', async () => {
  const bag = bagOf('tess');
  const chest = { triggers: { onClick: [{ kind: 'container', param: { isDB: true } }] }, quantity: 1 };
  // The recipe is named after the object, so both pearls share id and recipe and differ only in
  // their token. Neither may overwrite the other or join it.
  const put = (place: string, objectId: string, more: object) =>
    documents.set(`${place}/${objectId}`, { objectId, name: 'x', recipeId: objectId, quantity: 1, ...more });
  const inside = (id: string) => `container/${id}/itens`;
  await put(bag.path, 'trunk', chest);
  await put(bag.path, 'pearl', { tokenId: 'black' });
  await put(inside('trunk'), 'pearl', { tokenId: 'white', room: bag.path });
  await put(inside('trunk'), 'purse', { ...chest, room: bag.path });
  await put(inside('purse'), 'coin', { room: inside('trunk') });
  await settle(documents, { by: 'tess', reason: 'craft' }, (deal) => useUp(deal, bag, 'trunk'));
  const tokens = [...(await documents.list(bag.path)).values()].map(({ tokenId }) => tokenId);
  // The two pearls and the purse, which has no token. The trunk has none either, so had it stayed
  // there would be a fourth entry.
  expect(tokens.sort()).toEqual(['black', 'white', undefined]);
  // The coin stays in the purse, but its `room` names where the purse lies, and that has changed
  // from the trunk to the bag.
  expect(await documents.get(`${inside('purse')}/coin`)).toMatchObject({ room: bag.path });
});

// One is stored as 1e9 units, so 1e-10 would be a tenth of a unit, and 1e16 would be 1e25 units,
// more than a number holds exactly. 5.01 is a proper amount that the wallet lacks.
test.each([
  [-1, 'wrongAmount'],
  [0, 'wrongAmount'],
  [NaN, 'wrongAmount'],
  [Infinity, 'wrongAmount'],
  [1e-10, 'wrongAmount'],
  [1e16, 'wrongAmount'],
  [5.01, 'notEnough'],
])('paying %f out of 5 is refused, and what went before is undone', async (amount, reason) => {
  const uid = `payer${amount}`;
  await give(uid, 5);
  const made = await settle(documents, { by: uid, reason: 'craft' }, (deal) =>
    makeItem(deal, home, bagOf(uid), cup, 2),
  );
  const half = settle(documents, { by: uid, reason: 'gift' }, async (deal) => {
    // Comes before the payment on purpose: the refusal then has something to undo, and both cups
    // must be there again.
    await useUp(deal, bagOf(uid), made.objectId!);
    await pay(deal, person(uid), person('ben'), amount);
  });
  await expect(half).rejects.toMatchObject({ reason });
  expect(await piecesIn(bagOf(uid).path)).toBe(2);
});

test('a world gives the money and tokens that are its own to give, and of others what it has', async () => {
  const give = (event: string, amount: number, token?: string) =>
    settle(documents, { by: 'test', reason: 'reward' }, (deal) =>
      pay(deal, world(event), person('dora'), amount, token),
    );
  // The fair was never given medals, yet may hand them out as its own. The other world has to hold
  // some first.
  await give('fair', 3, 'medal');
  await expect(give('other', 1, 'medal')).rejects.toMatchObject({ reason: 'notEnough' });
  await expect(give('fair', 1)).rejects.toMatchObject({ reason: 'notEnough' });
  await settle(documents, { by: 'test', reason: 'transfer' }, (deal) => pay(deal, home, world('fair'), 2));
  await give('fair', 1);
  // It received 2 and gave 1. The medals it handed out leave no entry, not even a negative one.
  expect((await documents.get('wallets/event_fair'))?.held).toEqual({ [platform.currency]: 1e9 });
  expect(await ledgerFaults(documents)).toEqual([]);
});

test('a thing that leaves a room keeps its look, and one that left earlier gets it back', async () => {
  // `model-5` means something only beside the room's record, which lists the file under id 5.
  // Outside the room the thing needs the address itself.
  const bowl = { objectId: 'bowl', name: 'Bowl', quantity: 1, model: 'model-5' };
  const room = { id: 'kiln', textures: { models: [{ id: 5, model: 'https://files/bowl.glb' }] } };
  await documents.set('rooms/kiln', room);
  await documents.set('roomObjects/kiln/itens/bowl', bowl);
  const take = (id: string, from = roomOf('kiln')) =>
    settle(documents, { by: 'eva', reason: 'collect' }, (deal) => moveItem(deal, from, bagOf('eva'), id));
  expect(await take('bowl')).toMatchObject({ model: 'https://files/bowl.glb' });

  await documents.set('roomObjects/kiln/itens/older', { ...bowl, objectId: 'older' });
  // Earlier nobody looked into the room's record.
  await take('older', { ...roomOf('kiln'), arrival: {} });
  const older = async () => (await documents.get('user-container/eva/itens/older'))?.model;
  expect(await older()).toBe('model-5');
  await bringLooksAfter(documents);
  expect(await older()).toBe('https://files/bowl.glb');
});
