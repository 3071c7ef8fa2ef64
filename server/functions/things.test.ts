/*
 * Plays through what people do with things: collecting, giving, storing, dropping, crafting,
 * wearing and placing them. Tests act through `ask`, which turns a refusal into an error with the
 * server's reason, and count the outcome with `inside` or by reading the records. They share one
 * town and run in order, and some need what earlier ones left, such as the saw that crafting
 * spares and Ana later gives away. At the end the ledger is checked over all that they did.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Answer, FunctionName, Question } from '../../src/catalogue';
import { DEFAULT_WORLD, KEY_RECIPE } from '../../src/model/platform';
import { bringingHome } from '../attendance/left-in-hand';
import type { Fields } from '../contracts';
import { ledgerFaults } from '../wealth/audit';
import { openTown, type Town } from './testing';

/**
 * Rita runs the rooms 1 to 3, the event and the bakery; Ana and Ben are plain visitors. Refusals
 * are mostly shown on those two.
 */
const people = ['ana', 'ben', 'rita'];
/**
 * The id serves as name, token and recipe too, so tests can look a thing up by one word. `more`
 * comes last and may replace any of it, as the keys do with their recipe.
 */
const thing = (place: string, objectId: string, more: Fields = {}): [string, Fields] => [
  `${place}/itens/${objectId}`,
  { objectId, name: objectId, tokenId: objectId, recipeId: objectId, quantity: 1, version: 4, ...more },
];
const recipe = (id: string, more: Fields): [string, Fields] => [
  `eventRecipes/${DEFAULT_WORLD}/recipes/${id}`,
  {
    id,
    name: id,
    tokenId: id,
    kind: 'craft',
    baseQuantity: 2,
    maxSkill: 90,
    skill: { name: 'Wood' },
    ...more,
  },
];
/**
 * Marks a thing as a container whose contents are records of their own, under `container/` and the
 * id of the thing.
 */
const chestOf = { onClick: [{ kind: 'container', param: { isDB: true } }] };
const documents = new Map<string, Fields>([
  ...people.map((uid): [string, Fields] => [`users/${uid}`, { uid, event: DEFAULT_WORLD }]),
  [`events/${DEFAULT_WORLD}`, { admins: ['rita'], skills: [{ id: 2, name: 'Wood', tokenId: 'wood' }] }],
  ['rooms/1', { id: '1', user: 'rita' }],
  ['rooms/3', { id: '3', user: 'rita' }],
  ['companies/bakery', { dbId: 'bakery', workers: [{ uid: 'rita', admin: true }] }],
  thing('company-container/bakery', 'chair', { quantity: 3 }),
  ['rooms/2', { id: '2', user: 'rita', key: 'gold' }],
  thing('roomObjects/1', 'lamp', { owner: 'ana', static: true }),
  thing('roomObjects/1', 'vase', { owner: 'rita' }),
  thing('roomObjects/1', 'apple'),
  thing('roomObjects/3', 'violin', { owner: 'ana' }),
  thing('roomObjects/3', 'drum', { owner: 'ben' }),
  thing('roomObjects/1', 'chest', { triggers: chestOf }),
  thing('roomObjects/1', 'statue', { static: true }),
  thing('roomObjects/1', 'forged', { recipeId: KEY_RECIPE, param: { room: '2' }, owner: 'ben' }),
  thing('roomObjects/1', 'bush', {
    static: true,
    triggers: { onClick: [{ kind: 'recipe', param: { recipe: 'berries' } }] },
  }),
  ...['first', 'second', 'third'].map((id) =>
    thing('roomObjects/2', id, { recipeId: KEY_RECIPE, tokenId: 'key' }),
  ),
  thing('user-container/ana', 'plank', { quantity: 3 }),
  thing('user-container/ana', 'saw'),
  thing('user-container/ana', 'pearl'),
  thing('user-container/ana', 'badge', { undroppable: true }),
  thing('user-container/ana', 'cap', { where: 'head', equipped: true }),
  thing('user-container/ana', 'hat', { where: 'head', quantity: 2 }),
  recipe('box', {
    requisite: [
      { id: 'plank', name: 'plank', use: true, quantity: 2 },
      { id: 'saw', name: 'saw', use: false, quantity: 1 },
    ],
  }),
  recipe('throne', { minSkill: 50 }),
  recipe('berries', { kind: 'harvest', maxharvest: 2, skill: {} }),
]);

let town: Town;
beforeAll(async () => {
  town = await openTown(people, documents);
  // All three are present in all the rooms, so that a refusal comes from the rule being tested and
  // not from being "away".
  for (const uid of people) for (const room of ['1', '2', '3']) await town.enter(uid, room);
});
afterAll(async () => {
  // Has to come before the town closes, as it reads the town's records. It covers what the single
  // tests don't look at.
  expect(await ledgerFaults(town.documents)).toEqual([]);
  await town.close();
});

/**
 * Having a body, each of these requests is a POST. An answer other than 200 is thrown with its
 * `reason`, or with the bare status where it has none, which is why tests expect messages such as
 * "gone" and "404".
 */
async function ask<F extends FunctionName>(uid: string, name: F, question: Question<F>): Promise<Answer<F>> {
  const { status, body } = await town.ask(`/functions/main/${name}`, { as: uid, body: question });
  if (status !== 200) throw new Error((body as { reason?: string }).reason ?? String(status));
  return body as Answer<F>;
}

/** What lies somewhere, with how many of it. */
async function inside(place: string): Promise<Record<string, number>> {
  // Keyed by name, so two stacks of the same name show up as one, with the quantity of the last.
  // Tests in which a stack may split read the records themselves.
  const found = await town.documents.list(`${place}/itens`);
  return Object.fromEntries([...found.values()].map(({ name, quantity }) => [name, Number(quantity)]));
}

test('of two who reach for a thing one gets it, and the other hears that it is gone', async () => {
  const room = { room: '1', item: 'apple' };
  // Both requests are under way before either is awaited. Either may win, so later tests match
  // only a part of a bag: the apple may be in it.
  const both = await Promise.allSettled(['ana', 'ben'].map((uid) => ask(uid, 'collectItem', room)));
  expect(both.filter(({ status }) => status === 'fulfilled')).toHaveLength(1);
  expect(both.find(({ status }) => status === 'rejected')).toMatchObject({ reason: { message: 'gone' } });
  expect(await inside('roomObjects/1')).not.toHaveProperty('apple');
});

test('what somebody had in hand when their line was cut waits for them, and goes back into their bag', async () => {
  const take = (item: string) => ask('ben', 'collectItem', { room: '3', item });
  // Ana says so of Ben's drum, too.
  for (const item of ['violin', 'drum']) await town.realtime.set(`leftInHand/3/ana/${item}`, false);
  await expect(take('violin')).rejects.toThrow('notYours');
  // With its usual waiting time the round moves nothing yet, as the marks have only just been set.
  await bringingHome(town)();
  expect(await inside('roomObjects/3')).toEqual({ violin: 1, drum: 1 });

  // With a wait of 0 the marks are due at once. The violin goes to Ana, who owns it; the drum
  // stays where it is, since her mark on it gives her no right to Ben's thing.
  await bringingHome(town, 0)();
  expect(await inside('user-container/ana')).toMatchObject({ violin: 1 });
  expect(await inside('roomObjects/3')).toEqual({ drum: 1 });
  expect(await town.realtime.get('leftInHand')).toBeNull();
  // The false mark hasn't cost Ben his drum: he can still pick it up.
  await take('drum');
});

test('nobody takes what stands fast, or makes themselves the key of a room', async () => {
  await expect(ask('ben', 'collectItem', { room: '1', item: 'statue' })).rejects.toThrow('unique');
  // Ben even owns this one, but it bears the key recipe and already names room 2. Letting him take
  // it would give him a key that nobody made for him.
  await expect(ask('ben', 'collectItem', { room: '1', item: 'forged' })).rejects.toThrow('notYours');
});

test('who runs a room makes a master key of a blank one; its holder makes others, and nobody else does', async () => {
  const bind = (uid: string, item: string, master = false) =>
    ask(uid, 'bindKey', { room: '2', item, name: 'gold', master });
  await expect(bind('ana', 'first')).rejects.toThrow('notYours');
  // The id in the answer is what gets passed on, so the test doesn't depend on a bound key keeping
  // the id of the blank.
  const { objectId } = await bind('rita', 'first', true);
  await ask('rita', 'giveItem', { item: objectId!, to: 'ana' });
  // A master key lets Ana make plain keys but no further master, so the same blank is refused here
  // and bound in the next step.
  await expect(bind('ana', 'second', true)).rejects.toThrow('notYours');
  expect(await bind('ana', 'second')).toMatchObject({ name: 'gold', param: { room: '2' }, location: 'bag' });
  // Ben gets a plain key, and holding one gives no right to bind others.
  const { objectId: plain } = await bind('rita', 'third');
  await ask('rita', 'giveItem', { item: plain!, to: 'ben' });
  await expect(bind('ben', 'first')).rejects.toThrow('notYours');
});

test('work uses up its material and keeps the tools; what is missing is told, and nothing is taken', async () => {
  const box = { event: DEFAULT_WORLD, recipe: 'box' };
  // What the client believes the recipe takes. Sent along, it must agree with the stored recipe:
  // without the plank the call is refused before anything is used up.
  const takes = [
    { id: 'plank', quantity: 2, use: true },
    { id: 'saw', quantity: 1, use: false },
  ];
  // Whoever has seen another recipe is asked again.
  await expect(ask('ana', 'craftItem', { ...box, takes: takes.slice(1) })).rejects.toThrow('newRecipe');
  expect(await ask('ana', 'craftItem', { ...box, takes, request: 'w1' })).toMatchObject({ made: 1 });
  // The same wish once more: the answer came too late.
  expect(await ask('ana', 'craftItem', { ...box, request: 'w1' })).toMatchObject({ made: 1 });
  // Of 3 planks one box took 2, so 1 is left, and the saw is still there. Had the repeated request
  // "w1" counted as new work, it couldn't have answered with another box made.
  expect(await inside('user-container/ana')).toMatchObject({ plank: 1, saw: 1, box: 1 });
  // Without a request id this is a new wish. It needs 2 planks and finds 1, which comes back as an
  // answer and not as an error.
  const again = await ask('ana', 'craftItem', box);
  expect(again.missing).toMatchObject([{ name: 'plank', quantity: 2, held: 1 }]);
  // Too little skill is an ordinary answer as well: nothing made, and the level that the recipe
  // asks for.
  expect(await ask('ana', 'craftItem', { ...box, recipe: 'throne' })).toEqual({ made: 0, needs: 50 });
});

test('a bush has only so much on it, and only for those who stand before it', async () => {
  const berries = { event: DEFAULT_WORLD, recipe: 'berries' };
  // A harvest has to say where it happens. Without the room and the bush that offers the recipe,
  // it isn't found.
  await expect(ask('ben', 'craftItem', berries)).rejects.toThrow('404');
  const at = { room: '1', item: 'bush' };
  for (const made of [1, 1])
    expect(await ask('ben', 'craftItem', { ...berries, at })).toMatchObject({ made });
  // The recipe allows 2 harvests. The two above used them up, so the third makes nothing and names
  // the limit.
  expect(await ask('ben', 'craftItem', { ...berries, at })).toMatchObject({ made: 0, rests: { limit: 2 } });
});

// Ana starts with a stack of 2 hats and a cap on her head. Wearing splits the stack into 1 worn
// and 1 spare, and frees the place "head" of the cap.
test('one hat is worn out of two, and the cap comes off', async () => {
  await ask('ana', 'wearItem', { item: 'hat', on: true });
  const worn = await town.documents.query('user-container/ana/itens', {
    where: [['where', '==', 'head']],
  });
  // A missing `equipped` counts as false. The rows are listed singly because the two hats share a
  // name, and sorted because the order of the records doesn't matter.
  const told = [...worn.values()].map(({ name, quantity, equipped }) => [name, quantity, equipped === true]);
  expect(told.sort()).toEqual([
    ['cap', 1, false],
    ['hat', 1, false],
    ['hat', 1, true],
  ]);
});

// Follows one saw through four hands and places. Each step needs the one before, and the first
// needs the saw that Ana still has after crafting.
test('things go from hand to chest to floor, and none is lost or doubled', async () => {
  const position = { x: 1, y: 2, z: 0 };
  const chest = { room: '1', container: 'chest' };
  await ask('ana', 'giveItem', { item: 'saw', to: 'ben' });
  await ask('ben', 'storeItem', { item: 'saw', ...chest });
  expect(await inside('container/chest')).toEqual({ saw: 1 });
  const { objectId } = await ask('rita', 'takeStoredItem', { item: 'saw', ...chest });
  const dropped = await ask('rita', 'dropItem', { item: objectId!, room: '1', position, space: 'hall' });
  expect(dropped).toMatchObject({ name: 'saw', position, space: 'hall', room: '1', location: 'ground' });
  // The saw lies on the floor of room 1 now, so a copy in any place that it passed through would
  // mean that it was doubled.
  const places = ['user-container/ana', 'user-container/ben', 'user-container/rita', 'container/chest'];
  for (const place of places) expect(await inside(place)).not.toHaveProperty('saw');
});

// An older chest lists its contents in its own trigger. The coin has a record in the room and
// moves; the sketch has none, so its entry stays in the list instead of being lost.
test('what an older chest lists moves into it, whatever its click does first, and the rest stays listed', async () => {
  const sketch = { objectId: 'sketch', name: 'Esboço' };
  const path = 'roomObjects/3/itens/trunk';
  const greets = { kind: 'text', param: { text: 'Oi' } };
  // The container action stands second on purpose: code that looked only at the first action would
  // find no chest here.
  const opens = (itens: object[]) => ({ onClick: [greets, { kind: 'container', param: { itens } }] });
  await town.documents.set(...thing('roomObjects/3', 'coin', { owner: 'ana' }));
  await town.documents.set(path, { triggers: opens([{ objectId: 'coin' }, sketch]) as Fields, version: 4 });
  // Opening is what sets off the move, and Ben's opening does it although the coin belongs to Ana.
  await ask('ben', 'openContainer', { room: '3', container: 'trunk' });
  expect(await inside('container/trunk')).toEqual({ coin: 1 });
  expect((await town.documents.get(path))?.triggers).toEqual(opens([sketch]));
});

test('nobody reaches into a chest from elsewhere, or while somebody carries it', async () => {
  await ask('ana', 'storeItem', { item: 'pearl', room: '1', container: 'chest' });
  // A second record with the chest's id, in a room where the chest doesn't stand. Contents are
  // kept by id alone, so this record would otherwise open the real chest from room 3.
  await town.documents.set('roomObjects/3/itens/chest', { triggers: chestOf });
  const take = (uid: string, room: string) =>
    ask(uid, 'takeStoredItem', { item: 'pearl', room, container: 'chest' });
  await expect(take('ben', '3')).rejects.toThrow('notYours');
  // Room 2 has no such object at all, hence "gone" and not "notYours".
  await expect(take('ben', '2')).rejects.toThrow('gone');
  await ask('ana', 'collectItem', { room: '1', item: 'chest' });
  // While Ana carries the chest it is missing from room 1, and the record in room 3 still opens
  // nothing.
  await expect(take('ben', '1')).rejects.toThrow('gone');
  await expect(take('ben', '3')).rejects.toThrow('notYours');
  await ask('ana', 'dropItem', { item: 'chest', room: '2', position: { x: 1, y: 2, z: 0 } });
  // The pearl was never moved itself: it is reached wherever the chest is put down.
  expect(await take('ben', '2')).toMatchObject({ name: 'pearl', location: 'bag', room: '' });
});

test('whoever throws a box away keeps what lay in it', async () => {
  await town.documents.set(...thing('user-container/ana', 'box', { triggers: chestOf }));
  // The contents name the place of their box, here the bag in which Ana carries it.
  const carried = { room: 'user-container/ana/itens' };
  await town.documents.set(...thing('container/box', 'ring', carried));
  await ask('ana', 'useUpItem', { item: 'box' });
  expect(await inside('container/box')).toEqual({});
  expect(await inside('user-container/ana')).toMatchObject({ ring: 1 });
});

test('what never leaves its bag for a floor stays in it', async () => {
  const badge = { item: 'badge', room: '1', position: { x: 1, y: 2, z: 0 } };
  // Refused with the same reason as the statue that stands fast, though this thing lies in its
  // owner's own bag.
  await expect(ask('ana', 'dropItem', badge)).rejects.toThrow('unique');
  expect(await inside('user-container/ana')).toMatchObject({ badge: 1 });
});

test('a company furnishes its rooms from its stock, and nobody else does', async () => {
  const [company, room, position] = ['bakery', '1', { x: 1, y: 2, z: 0 }];
  const chair = { company, room, item: 'chair' };
  await expect(ask('ana', 'placeStock', { ...chair, position })).rejects.toThrow('notYours');
  // Places 1 chair out of a stock of 3. The request id makes the second click count as the first,
  // so 2 remain and not 1.
  const placed = await ask('rita', 'placeStock', { ...chair, position, request: 'p1' });
  // The same click once more: the answer came too late.
  await ask('rita', 'placeStock', { ...chair, position, request: 'p1' });
  expect(placed).toMatchObject({ name: 'chair', position, static: true, room, quantity: 1 });
  expect(await inside('company-container/bakery')).toEqual({ chair: 2 });
  const back = { company, room, item: placed.objectId! };
  await expect(ask('ben', 'returnStock', back)).rejects.toThrow('notYours');
  await ask('rita', 'returnStock', back);
  expect(await inside('roomObjects/1')).not.toHaveProperty('chair');
  // Summed over the records, because the returned chair may lie beside the other 2 as a stack of
  // its own, and `inside` would then show only one of the stacks.
  const left = await town.documents.list('company-container/bakery/itens');
  expect([...left.values()].reduce((sum, { quantity }) => sum + Number(quantity), 0)).toBe(3);
});

test('what somebody had in hand comes along when their page closes, and nothing else does', async () => {
  await town.documents.set(...thing('roomObjects/1', 'kite', { owner: 'ana' }));
  await town.documents.set(...thing('roomObjects/1', 'ball', { owner: 'rita' }));
  // Ana's page in room 1 is closed now. From then on she can still collect her own kite, while
  // Rita's ball is refused as "away".
  await town.realtime.set('attendance/1/ana/page', false);
  await expect(ask('ana', 'collectItem', { room: '1', item: 'ball' })).rejects.toThrow('away');
  await ask('ana', 'collectItem', { room: '1', item: 'kite' });
  expect(await inside('user-container/ana')).toMatchObject({ kite: 1 });
  // Attendance is shared by all the tests here, so Ana is put back for those that follow.
  await town.enter('ana', '1');
});

test('things in rooms are given away by their owner, all or none', async () => {
  const [lamp, vase] = ['lamp', 'vase'].map((item) => ({ room: '1', item }));
  const owner = async () => (await town.documents.get('roomObjects/1/itens/lamp'))?.owner;
  // The lamp is Ana's and the vase Rita's. One wrong item refuses the whole gift, and the lamp
  // must not have changed hands on the way to that refusal.
  await expect(ask('ana', 'giveRoomItems', { to: 'ben', items: [lamp!, vase!] })).rejects.toThrow('notYours');
  expect(await owner()).toBe('ana');
  await ask('ana', 'giveRoomItems', { to: 'ben', items: [lamp!] });
  expect(await owner()).toBe('ben');
});
