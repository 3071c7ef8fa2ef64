/*
 * Runs the door against one world that is set up once and shared, so whatever a test stores stays
 * there for those after it. The first test compares pages that use the stores beside the door with
 * what the rules allow. The others knock with a wish, look at the HTTP status, and where it
 * matters read the stores directly to see what was really kept.
 */
import { setLogLevel } from 'firebase/app';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { spoilt } from '../documents/testing/spoilt';
import { differencesBesideDoor } from '../rules/cases';
import { worldWithDoor } from './testing';

let world: Awaited<ReturnType<typeof worldWithDoor>>;

beforeAll(async () => {
  // The SDK tells of every refusal.
  setLogLevel('silent');
  world = await worldWithDoor();
});
afterAll(() => world.close());

test('with values and files everybody may do what they may without a door, and nothing else', async () => {
  // The whole list is compared, so one more difference fails as surely as this one going missing.
  expect(await differencesBesideDoor(world)).toEqual([
    // Our own store sees that all pages of its holder have closed; the hosted one waits until he is cleared away.
    expect.stringMatching(/inHand\/1\/book: "ana" may$/),
  ]);
});

test('a change of several values is written as a whole, or refused as a whole', async () => {
  const path = 'eventImages/7/mural';
  await world.realtime.set(path, { ana: { uid: 'ana' } });
  const own = { ben: { uid: 'ben', url: 'p' } };
  // The null would delete the entry of somebody else. All values are judged together before the
  // update, so Ben's own entry, which passes alone below, isn't written either.
  expect(await world.knock('ben', { realtime: { path, change: { ...own, ana: null } } })).toBe(403);
  expect(await world.realtime.get(path)).toEqual({ ana: { uid: 'ana' } });
  expect(await world.knock('ben', { realtime: { path, change: own } })).toBe(200);
  // An update touches just the names it is given, so Ana's entry outlives it.
  expect(await world.realtime.get(path)).toEqual({ ...own, ana: { uid: 'ana' } });
});

test('whoever talks much is heard to the end', async () => {
  const said = Array.from({ length: 40 }, (_, n) => `talk/room/1/${n}`);
  const statuses: number[] = [];
  for (const path of said)
    statuses.push(
      await world.knock('rui', { realtime: { path, set: { text: 'Oi', user: { _id: 'rui' } } } }),
    );
  expect(new Set(statuses)).toEqual(new Set([200]));
});

test('nobody has the door fetch what is said in all rooms', async () => {
  // The door looks values up through this same object, so the spy sees its reads too. The path
  // with one name is refused for its length; the one with two passes that check and must still be
  // refused without a read.
  const fetched = vi.spyOn(world.realtime, 'get');
  const set = { user: { _id: 'ben' } };
  for (const path of ['talk', 'talk/room'])
    expect(await world.knock('ben', { realtime: { path, set } })).toBe(403);
  expect(fetched.mock.calls).toEqual([]);
});

test.each<[what: string, path: string, set: unknown]>([
  ['wrapped, so that rules overlook it', 'room_notifications/1/-N', { kind: { '.value': 'video' } }],
  ['a megabyte long', 'room_notifications/1/-N', { text: 'x'.repeat(1_000_000) }],
  ['under a name that no store keeps', 'room_notifications/1/a.b', { kind: 'seeLink' }],
])('a notice is refused that is %s', async (_, path, set) => {
  // The answer is 400 and not 403 because path, form and size are checked before the access rules
  // are asked.
  expect(await world.knock('ben', { realtime: { path, set } })).toBe(400);
});

test('a file gives way only to one that has arrived, and nobody hands in another’s', async () => {
  const path = 'events/7/rooms/1/media/song.mp3';
  const put = (name: string, text: string) => world.files.put(name, Buffer.from(text), 'audio/mpeg');
  const held = async (name: string) => (await world.files.read(name))?.bytes.toString();
  const replace = (uid: string, from: string) => world.knock(uid, { file: { path, from } });
  // The first lies in Rita's own arriving folder but isn't uploaded yet, hence 404. The second is
  // outside it, hence 403, and is refused before the step that would remove a rejected upload, so
  // the letter survives.
  const [own, letter] = ['userprofile/rita/arriving/1', 'userprofile/ana/chatFiles/1'];
  await Promise.all([put(path, 'old'), put(letter, 'secret')]);
  expect([await replace('rita', own), await replace('rita', letter)]).toEqual([404, 403]);
  expect([await held(path), await held(letter)]).toEqual(['old', 'secret']);

  await put(own, 'new');
  expect(await replace('rita', own)).toBe(200);
  expect([await held(path), await held(own)]).toEqual(['new', undefined]);
  const remove = (uid: string) => world.knock(uid, { file: { path } });
  // The elements are awaited in order: Ana's refusal comes while the file is still there, and the
  // read comes after Rita's removal.
  expect([await remove('ana'), await remove('rita'), await held(path)]).toEqual([403, 200, undefined]);
});

test('a wish for values or files that makes no sense is its sender’s fault', async () => {
  const failed = vi.spyOn(console, 'error');
  const notice = { kind: 'kick', senderUid: 'ben', senderName: 'Ben', event: '7' };
  const wishes = [
    { realtime: { path: 'user_notifications/ana/-K', set: notice } },
    { realtime: { path: 'chatOnRoom/1', change: { '-K': { text: 'x', user: { _id: 'ben' } } } } },
    { file: { path: 'events/7/a.png', from: 'userprofile/ben/arriving/1' } },
  ];
  const faults: unknown[] = [];
  // A status below 500 passes, since a spoilt wish may still be a permitted one. Failing wishes
  // are gathered so that the assertion shows them.
  for (const wish of wishes.flatMap((one) => [...spoilt(one)]))
    if ((await world.knock('ben', wish)) >= 500) faults.push(wish);
  expect([faults, failed.mock.calls]).toEqual([[], []]);
});
