/*
 * Tests doors from the geometry up to the whole walk through `openDoor`. The pure functions are
 * checked with tables of cases; the rest runs `openDoor` against small hand-made hosts, whose
 * dialogs answer at once and note what was asked. What the user was asked, together with what
 * reached the backend, the world or the router, shows which way the door took.
 */
import { expect, it, vi } from 'vitest';
import { call } from '../../../backend/call';
import { arrivalBehind, openDoor, otherSide } from './doors';

// Backend calls succeed with no result unless a test queues one. That is enough for turning a
// lock, while the password test has to queue its own answer.
vi.mock('../../../backend/call', () => ({ call: vi.fn(async () => undefined) }));

/**
 * Wider than deep, 4 by 1, so one passes it along y. The standing door below is 1 by 4 and is
 * passed along x.
 */
const lying = { position: { x: 5, y: 10, z: 0 }, dimension: { x: 4, y: 1, z: 0 } };
/**
 * Equal sizes say nothing, so the distance between the door's two sides decides.
 */
const unsized = { position: { x: 5, y: 10, z: 0 }, dimension: { x: 0, y: 0, z: 0 } };
const standing = { position: { x: 5, y: 10, z: 0 }, dimension: { x: 1, y: 4, z: 0 } };

// Each row gives the door's sides, the thing, where the user stands and where they come out. From
// above, y 11 lies past the door's 10 and the inner side 8 is less than the outer 12, so the user
// goes in to (1, 8). The unsized thing has sides 4 apart in y and 0 in x, which makes y the axis.
// With equal sides neither comparison holds, and the inner side is taken.
it.each([
  ['from above', { xIn: 1, yIn: 8, xOut: 2, yOut: 12 }, lying, { x: 5, y: 11 }, { x: 1, y: 8 }],
  ['from below', { xIn: 1, yIn: 8, xOut: 2, yOut: 12 }, lying, { x: 5, y: 9 }, { x: 2, y: 12 }],
  ['from the right', { xIn: 9, yIn: 3, xOut: 2, yOut: 4 }, standing, { x: 6, y: 10 }, { x: 2, y: 4 }],
  [
    'of a thing without a size',
    { xIn: 5, yIn: 8, xOut: 5, yOut: 12 },
    unsized,
    { x: 4, y: 9 },
    { x: 5, y: 12 },
  ],
  ['between equal sides', { xIn: 7, yIn: 8, xOut: 2, yOut: 8 }, lying, { x: 5, y: 11 }, { x: 7, y: 8 }],
])('leads to the other side %s', (_where, door, place, user, location) => {
  expect(otherSide(door, place, user).location).toEqual(location);
});

// The list holds a single point, which makes the random draw predictable. An x of 0 counts as no
// point, so the door's own x, y and z are used.
it.each([
  ['a point', { x: 3, y: 4 }, { x: 3, y: 4, z: 0 }],
  ['a list', [{ x: 3, y: 4 }], { x: 3, y: 4, z: 0 }],
  ['a point at x 0, which older doors mean as none', { x: 0, y: 4 }, { x: 1, y: 2, z: 3 }],
  ['nothing', false, { x: 1, y: 2, z: 3 }],
])('arrives at %s', (_what, teleport, arrival) => {
  expect(arrivalBehind({ teleport, x: 1, y: 2, z: 3 })).toEqual(arrival);
});

// The last value is the space in which the crowd stands. An older door has an empty space and
// falls back to the room's default, here 7.
it.each([
  ['between two tiles of a grid', { spaceSpec: { columns: 3, rows: 2, x: 1, y: 10 } }, '', 4],
  ['in a space that the door names', { spaceSpec: undefined, defaultSpace: 7 }, 2, 2],
  ['by an older door', { defaultSpace: 7 }, '', 7],
])('is full where one would stand %s', async (_where, room, space, part) => {
  const crowd = Array.from({ length: 4000 }, (_, index) => ({ uid: String(index), sp: part }));
  const asked: string[] = [];
  const went = async (places: object[]) => {
    const go = vi.fn();
    await openDoor({ ...lying, param: { kind: 'toRoom', roomToGo: '9', space, x: 1.95, y: 10 } }, {
      accounts: { change: async () => undefined },
      backend: {
        rooms: { load: async () => ({ id: '9', ...room }) },
        records: { read: async () => undefined, count: async () => 4000, list: async () => places },
        feeds: { read: async () => Object.fromEntries(crowd.map(({ uid }) => [uid, { tab: true }])) },
      },
      dialogs: { ask: async ({ title }: { title: string }) => (asked.push(title), { by: 'confirm' }) },
      go: { room: go },
      state: { instagramUser: { uid: 'ana' }, room: { id: '1' }, grounds: {} },
      text: (key: string) => key,
    } as never);
    return go.mock.calls.length > 0;
  };
  // The same 4000 people stop the user only when they stand in the space behind the door; moved to
  // space 99 they don't matter.
  expect(await went(crowd)).toBe(false);
  expect(await went(crowd.map((one) => ({ ...one, sp: 99 })))).toBe(true);
  // The full room asks its own question and never gets to the one about entering, which is asked
  // on the second try alone.
  expect(asked).toEqual(['DOOR_BEAN_1', 'TRANSITION_TITLE']);
});

it('locks for whoever has the key, and offers it to nobody else', async () => {
  const ask = vi.fn(async (_options: { second?: string }) => ({ by: 'second' }));
  const send = vi.fn();
  const host = {
    dialogs: { ask },
    state: {
      instagramUser: { uid: 'ana' },
      room: { id: '1' },
      grounds: {},
      eventRecipes: [{ id: '5', name: 'brass' }],
      userEventContainer: [{ recipeId: '5' }],
    },
    text: (key: string) => key,
    toasts: { show: vi.fn() },
    world: { send },
  };
  // The key is matched by its recipe's name: 'brass' is recipe 5, and the user holds an item of
  // recipe 5.
  const used = { ...lying, id: '7', param: { kind: 'openClose', xIn: 5, key: 'brass' } };
  await openDoor(used as never, host as never);
  // Without that item the same door no longer offers its lock.
  host.state.userEventContainer = [];
  await openDoor(used as never, host as never);
  expect(ask.mock.calls.map(([{ second }]) => second)).toEqual(['DOOR_LOCK', undefined]);
  expect(vi.mocked(call).mock.calls[0]).toEqual(['lockDoor', { room: '1', item: '7', locked: true }]);
  // Choosing the lock is not going through, so nobody is moved. The room lists no objects either,
  // so the world is not told of new params.
  expect(send).not.toHaveBeenCalled();
});

it('asks nothing more after the right password, and has people look the way it says', async () => {
  vi.mocked(call).mockResolvedValueOnce({ open: true } as never);
  const titles: string[] = [];
  const send = vi.fn();
  const host = {
    dialogs: {
      ask: async ({ title, work }: { title: string; work?: (values: object) => Promise<unknown> }) => {
        titles.push(title);
        // `work` gives back nothing for a right password and an error text for a wrong one, so an
        // empty result counts as confirmed.
        return { confirmed: !(await work?.({ password: 'sim' })), by: 'cancel' };
      },
    },
    state: { instagramUser: { uid: 'ana' }, room: { id: '1' }, grounds: {}, eventRecipes: [] },
    text: (key: string) => key,
    world: { send },
  };
  const used = { ...lying, id: '7', param: { kind: 'openClose', xIn: 5, password: '•', nextAngle: 2 } };
  await openDoor(used as never, host as never);
  // With the password right and no key in play, the question about passing is skipped.
  expect(titles).toEqual(['DOOR_ASKS_PASSWORD']);
  expect(send.mock.calls).toMatchObject([['updateUserStatus', { params: { location: { yaw: 2 } } }]]);
});

// The first door fails when its room can't be loaded. The second has neither sides, space nor
// arrival point, and is turned away before the user is moved.
it.each([
  ['whose room is gone', { kind: 'toRoom', roomToGo: '9' }],
  ['that was never told where it leads', { kind: 'openClose' }],
])('says that a door leads nowhere %s', async (_what, param) => {
  const ask = vi.fn(async (_options: { text: string }) => ({ by: 'close' }));
  const send = vi.fn();
  const host = {
    backend: { rooms: { load: async () => undefined } },
    dialogs: { ask },
    state: { instagramUser: { uid: 'ana' }, room: { id: '1' }, grounds: {} },
    text: (key: string) => key,
    world: { send },
  };
  await openDoor({ ...lying, id: '7', param }, host as never);
  expect(ask.mock.calls.map(([{ text }]) => text)).toEqual(['DOOR_LEADS_NOWHERE']);
  expect(send).not.toHaveBeenCalled();
});
