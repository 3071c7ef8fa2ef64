/*
 * Plays through land, rooms, keys and titles over HTTP and then reads the stored documents to see
 * what came of it. The tests share one town and run in order, so bags, keys and names left by one
 * are still there for the next. At the end the ledger of everything they did is audited before the
 * town closes.
 */
import { afterAll, beforeAll, expect, it, test } from 'vitest';
import { DEFAULT_WORLD, KEY_RECIPE } from '../../src/model/platform';
import { opensRoom } from '../../src/model/rights';
import { GeoPoint, type Fields } from '../contracts';
import { ledgerFaults } from '../wealth/audit';
import { openTown, type Town } from './testing';

const people = ['ana', 'ben', 'helena'];
/**
 * Three kinds of ownership are laid out here: rooms 1 and 2 name their user, room 2 also has a
 * lock, and room 3 names nobody, so ana's right to it can only come from the owner of location 3.
 */
const documents = new Map<string, Fields>([
  ...people.map((uid): [string, Fields] => [`users/${uid}`, { uid, event: DEFAULT_WORLD }]),
  [`events/${DEFAULT_WORLD}`, { admins: ['helena'] }],
  [
    `eventRecipes/${DEFAULT_WORLD}/recipes/${KEY_RECIPE}`,
    { id: KEY_RECIPE, name: 'Key', tokenId: 'key', action: 'key' },
  ],
  ['rooms/1', { id: '1', user: 'ana', roomName: 'Studio' }],
  ['rooms/2', { id: '2', user: 'ben', roomName: 'Vault', key: 'gold' }],
  // Bought on the map: nobody but the plot’s owner has any right to it.
  ['rooms/3', { id: '3', map: { lat: 1, lng: 2 } }],
  [
    `maps/${DEFAULT_WORLD}/locations/3`,
    { id: '3', room: '3', owner: 'ana', name: 'Hill 3', location: new GeoPoint(1, 2) },
  ],
]);

let town: Town;
beforeAll(async () => {
  town = await openTown(people, documents);
});
afterAll(async () => {
  // The audit comes last so that it covers what all the tests left behind, and before closing,
  // while the documents are still in use.
  expect(await ledgerFaults(town.documents)).toEqual([]);
  await town.close();
});

/**
 * The name is appended to a path, so '../wallet/transferToken' leads out of main to
 * /functions/wallet/transferToken.
 */
const ask = (uid: string, name: string, question: object) =>
  town.ask(`/functions/main/${name}`, { as: uid, body: question }) as Promise<{
    status: number;
    body: Fields;
  }>;
const stored = (path: string) => town.documents.get(path);
const bagOf = async (uid: string) => [...(await town.documents.list(`user-container/${uid}/itens`)).values()];

const place = { event: DEFAULT_WORLD, latitude: -22.9, longitude: -43.2 };

test('a plot is laid out with its deed and its room, bought, and then its owner’s to build on', async () => {
  const wish = { ...place, name: 'Hill', price: 0, neighbour: 'Lapa', request: 'r1' };
  // Both calls carry the request id r1, so the second must give the first one's answer instead of
  // laying out another plot.
  const [first, again] = [await ask('helena', 'layOutPlot', wish), await ask('helena', 'layOutPlot', wish)];
  const room = String(first.body.room);
  expect(again.body).toEqual(first.body);
  const plot = (await stored(`maps/${DEFAULT_WORLD}/locations/${room}`))!;
  // The price of 0 that was asked for is stored as 100, and the plot starts with an empty owner.
  // The neighbour is stored under the key 'neightbour', spelled that way.
  expect(plot).toMatchObject({ price: 100, neightbour: 'Lapa', owner: '', location: { latitude: -22.9 } });
  expect(await stored(`nfts/${String(plot.nft)}`)).toMatchObject({ holder: `event_${DEFAULT_WORLD}` });
  // Plot and room share one id and point to the same nft, whose holder is the world itself until
  // somebody else owns it.
  expect(await stored(`rooms/${room}`)).toMatchObject({ map: { lat: -22.9, lng: -43.2 }, nft: plot.nft });
});

test('a room built inside another is its builder’s, at the place where they stood', async () => {
  const { body } = await ask('ana', 'buildRoom', { father: '3', name: 'Shed', at: { x: 4, y: 5 } });
  const room = (await stored(`rooms/${String(body.room)}`))!;
  expect(room).toMatchObject({ user: 'ana', father: '3', fatherLocation: { x: 4, y: 5 } });
  // Only rooms that are plots have a place on the map. A room inside another has its father and
  // the spot within it instead, and no location document either.
  expect(room).not.toHaveProperty('map');
  expect(await stored(`maps/${DEFAULT_WORLD}/locations/${String(body.room)}`)).toBeUndefined();
});

test('a plot is found by the name that its room is given, and by no other room’s', async () => {
  const root = 'projects/virtual-worlds/databases/(default)/documents';
  // The rename is a raw document write, not a call to a function, and the address that takes such
  // writes depends on the backend under test.
  const address = process.env.BACKEND === 'emulator' ? '/door' : `/v1/${root}:commit`;
  const rename = (room: string, roomName: string) => {
    const update = { name: `${root}/rooms/${room}`, fields: { roomName: { stringValue: roomName } } };
    return town.ask(address, {
      as: 'ana',
      body: { writes: [{ update, updateMask: { fieldPaths: ['roomName'] } }] },
    });
  };
  const land = () => stored(`maps/${DEFAULT_WORLD}/locations/3`);
  const before = await land();
  // The order matters: the blank name comes after the long one, so that it can be seen to leave
  // the earlier name standing.
  for (const name of ['Pottery school', 'x'.repeat(10_000), ' ']) {
    expect((await rename('3', name)).status).toBe(200);
    // Names are cut to 120 characters: 10,000 x become 120, and the single space that follows
    // changes nothing, so 120 x are still expected.
    const known = name.trim() ? name.slice(0, 120) : 'x'.repeat(120);
    // Comparing with the whole earlier document shows that a rename touches no other field of the
    // plot.
    expect(await land()).toEqual({ ...before, name: known });
  }
  // Room 1 belongs to ana too but is not the room of location 3, so the plot keeps its name.
  await rename('1', 'Atelier');
  expect(await land()).toMatchObject({ name: 'x'.repeat(120) });
});

test('a key is made, handed to a friend, and opens its room and no other of that name', async () => {
  const key = (await ask('ana', 'makeRoomKey', { room: '1', name: ' Silver ' })).body;
  const room = (await stored('rooms/1'))!;
  // Room 1 had no key before; making the first one names the lock, with the spaces around the name
  // trimmed.
  expect(room.key).toBe('Silver');
  // The lock keeps its name.
  await ask('ana', 'makeRoomKey', { room: '1', name: 'Other' });
  expect((await stored('rooms/1'))!.key).toBe('Silver');
  expect((await ask('ana', 'giveItem', { item: key.objectId, to: 'ben' })).status).toBe(200);
  const bag = await bagOf('ben');
  expect(opensRoom({ uid: 'ben' }, { id: '1', key: 'Silver' }, bag)).toBe(true);
  // Both rooms are presented with a lock called 'Silver', so the name alone would open either. The
  // key is bound to the room it was made for, and room 2 stays shut.
  expect(opensRoom({ uid: 'ben' }, { id: '2', key: 'Silver' }, bag)).toBe(false);
});

test('a title lies in the bag once', async () => {
  const titles = [await ask('ana', 'takeTitle', { room: '3' }), await ask('ana', 'takeTitle', { room: '3' })];
  // The id is the letter r followed by the room's id, so taking the title again lands on the same
  // object instead of adding a second.
  expect(titles.map(({ body }) => body.objectId)).toEqual(['r3', 'r3']);
  expect((await bagOf('ana')).filter(({ kind }) => kind === 'terrain')).toHaveLength(1);
});

test('a title and the deed of a plot change hands in no way but with the plot', async () => {
  const title = (await ask('ana', 'takeTitle', { room: '3' })).body;
  const { room } = (await ask('ana', 'buildRoom', { father: '3', name: 'Loft' })).body;
  const deed = (await stored(`rooms/${String(room)}`))!.nft as string;
  // The stall, the chest, the company and ana's presence in room 3 are set up so that the ways
  // below have a seller, a container and a receiver to work with, and the refusal is about the
  // thing itself.
  await town.documents.set('npcs/stall', { id: 'stall', owner: 'ana', name: 'Stall' });
  const chest = {
    objectId: 'chest',
    owner: 'ana',
    triggers: { onClick: [{ kind: 'container', param: {} }] },
  };
  await town.documents.set('roomObjects/3/itens/chest', chest);
  await town.documents.set('companies/c', { dbId: 'c', workers: [{ uid: 'ana', admin: true }] });
  await town.enter('ana', '3');
  const item = 'r3';
  const wallets = { kindFrom: 'user', idFrom: 'ana', kindTo: 'user', idTo: 'ben', quantity: 1 };
  const position = { x: 1, y: 1, z: 0 };
  // The transfer is tried with the item, with the token alone, towards a company and with the
  // loft's deed, because each could otherwise be a way round a check made on the item only.
  const ways: [name: string, question: object][] = [
    ['giveItem', { item, to: 'ben' }],
    ['offerTrade', { to: 'ben', things: [{ item, quantity: 1 }], price: 5 }],
    ['putOnSale', { npc: 'stall', item, price: 5 }],
    ['storeItem', { item, room: '3', container: 'chest' }],
    ['dropItem', { item, room: '3', position }],
    ['../wallet/transferToken', { ...wallets, token: title.tokenId, item: title }],
    ['../wallet/transferToken', { ...wallets, token: title.tokenId }],
    [
      '../wallet/transferToken',
      { ...wallets, token: title.tokenId, item: title, kindTo: 'company', idTo: 'c' },
    ],
    ['../wallet/transferToken', { ...wallets, token: deed }],
  ];
  for (const [name, question] of ways) {
    const { status, body } = await ask('ana', name, question);
    // The reason is compared as well as the status, since 409 is also the answer to missing
    // rights. The name is in the list so that a failure shows which way let the title through.
    expect([name, status, body.reason]).toEqual([name, 409, 'unique']);
  }
  expect(await stored('user-container/ana/itens/r3')).toEqual(title);
});

test('a title that was put up for sale in earlier years is sold to nobody, and comes back', async () => {
  const title = (await ask('ana', 'takeTitle', { room: '1' })).body;
  await town.documents.set('npcs/kiosk', { id: 'kiosk', owner: 'ana', name: 'Kiosk' });
  // Written straight into the stall's container and taken out of the bag, because putOnSale
  // refuses titles, as the test above shows.
  await town.documents.set('npcs/kiosk/container/r1', { ...title, cost: 0 });
  await town.documents.remove('user-container/ana/itens/r1');
  // A cost of 0 matches the stored offer, so neither a wrong price nor a lack of money explains
  // the refusal.
  const purchase = { dbKindFrom: 'npcs', dbIdFrom: 'kiosk', item: { objectId: 'r1' }, quantity: 1, cost: 0 };
  const wallets = { kindFrom: 'npc', idFrom: 'kiosk', kindTo: 'user', idTo: 'ben', token: title.tokenId };
  expect((await ask('ben', '../wallet/buyFromVantora', { ...wallets, ...purchase })).body.reason).toBe(
    'unique',
  );
  expect((await ask('ana', 'takeOffSale', { npc: 'kiosk', item: 'r1' })).status).toBe(200);
});

// A question that is wrong in itself, such as latitude 91 or a name of two spaces, gets 400.
// Missing rights and a negative price get 409, and an unknown room 404.
it.each<[what: string, uid: string, name: string, question: object, status: number]>([
  ['laying out land in a world of others', 'ana', 'layOutPlot', { ...place, name: 'x', price: 5 }, 409],
  ['a plot that pays its buyer', 'helena', 'layOutPlot', { ...place, name: 'x', price: -5 }, 409],
  ['a plot beyond the map', 'helena', 'layOutPlot', { ...place, name: 'x', price: 5, latitude: 91 }, 400],
  ['building in a room of others', 'ana', 'buildRoom', { father: '2', name: 'x' }, 409],
  ['building without a name', 'ana', 'buildRoom', { father: '1', name: '  ' }, 400],
  ['the title of a room of others', 'ben', 'takeTitle', { room: '1' }, 409],
  ['the key of a room of others', 'ben', 'makeRoomKey', { room: '1' }, 409],
  ['a room that isn’t there', 'ana', 'makeRoomKey', { room: '404', name: 'x' }, 404],
])('%s is refused, and nothing comes of it', async (_what, uid, name, question, status) => {
  // The caller's bag and the list of rooms are taken before and after, so a refusal that came only
  // after something was written would show up here.
  const before = [await bagOf(uid), await town.documents.list('rooms')];
  expect((await ask(uid, name, question)).status).toBe(status);
  expect([await bagOf(uid), await town.documents.list('rooms')]).toEqual(before);
});

test('whoever forges a key of a room on the floor doesn’t get it into the bag', async () => {
  // It has the recipe of a real key and names ben's room 2, but it was written straight onto the
  // floor of room 1 and no makeRoomKey stands behind it.
  const forged = {
    objectId: 'f',
    name: 'x',
    recipeId: KEY_RECIPE,
    param: { room: '2' },
    owner: 'ana',
    version: 4,
  };
  // Ana is brought into the room first and owns both the room and the object, so the refusal is
  // not for being elsewhere or for touching what belongs to others.
  await town.enter('ana', '1');
  await town.documents.set('roomObjects/1/itens/f', forged);
  expect((await ask('ana', 'collectItem', { room: '1', item: 'f' })).status).toBe(409);
});

test('whatever a room’s key is called, others collect and drop things of that name', async () => {
  // The lock of ben's room now has the same name as an ordinary cup, which has neither a key's
  // recipe nor a room in its param. Sharing the name must not get the cup treated as a forged key.
  await town.documents.update('rooms/2', { key: 'cup' });
  const cup = { objectId: 'cup', name: 'cup', owner: 'ana', version: 4, quantity: 1 };
  await town.documents.set('roomObjects/1/itens/cup', cup);
  const collected = await ask('ana', 'collectItem', { room: '1', item: 'cup' });
  expect(collected.status).toBe(200);
  // The id comes from the answer to collecting, as the object need not keep the id it had on the
  // floor.
  const dropped = { item: collected.body.objectId, room: '1', position: { x: 1, y: 1, z: 0 } };
  expect((await ask('ana', 'dropItem', dropped)).status).toBe(200);
  const bag = await bagOf('ana');
  expect(opensRoom({ uid: 'ana' }, { id: '2', key: 'cup' }, bag)).toBe(false);
});
