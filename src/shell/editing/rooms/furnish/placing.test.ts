/*
 * Runs Placing against a small host whose item store is the array `things`, so a test can look at
 * what was stored. `placingOf` makes the page of a given user, and the room and the array are
 * renewed before each test. Through `slow` a test can hold a store back.
 */
import { beforeEach, expect, test } from 'vitest';
import type { ItemBean, ItemDocument } from '../../../../model/item';
import type { DeliveredRoom } from '../../../../model/room';
import type { Host } from '../../../host/core/host';
import { Placing } from './placing';

const sofa = { name: 'Sofa', static: true, collision: true, dimension: { x: 2.1, y: 0.9, z: 0.9 } };
const here = { position: { x: 3, y: 4, z: 0 }, space: 'b' };
let room: DeliveredRoom;
let things: ItemBean[];
/** Others are stored at once. */
let slow: Promise<void>[] = [];

const placingOf = (uid: string) =>
  new Placing({
    state: { room, instagramUser: { uid }, grounds: { room } },
    world: { send: () => undefined },
    backend: {
      items: {
        add: async (_place: unknown, item: ItemBean) => {
          // With nothing queued this awaits undefined and goes straight on; a queued promise holds
          // back one item.
          await slow.shift();
          things.push(item);
        },
        remove: async (_place: unknown, { objectId }: ItemDocument) =>
          void (things = things.filter((one) => one.objectId !== objectId)),
      },
    },
  } as unknown as Host);

beforeEach(() => {
  room = { id: '1', user: 'ana' };
  things = [];
});

test('each click puts one more, and undoing takes the last away', async () => {
  const placing = placingOf('ana');
  await placing.put(here);
  // Nothing is chosen yet, so `put` returns before it reaches the store.
  expect(things).toEqual([]);
  placing.choose({ id: 'sofa', thing: sofa });
  await placing.put(here);
  await placing.put({ ...here, position: { x: 8, y: 4, z: 0 } });
  // Two different ids from one sofa: removal goes by `objectId`, so a shared id would take both
  // away.
  expect(new Set(things.map(({ objectId }) => objectId)).size).toBe(2);
  await placing.undo();
  expect(things).toMatchObject([{ name: 'Sofa', ...here, room: '1', owner: 'ana', location: 'ground' }]);
});

test('whoever takes a thing back before it is stored means this one', async () => {
  const placing = placingOf('ana');
  placing.choose({ id: 'sofa', thing: sofa });
  await placing.put(here);
  let store = () => {};
  slow = [new Promise((done) => (store = done))];
  const putting = placing.put({ ...here, position: { x: 8, y: 4, z: 0 } });
  // `put` lists the thing before it first waits, so `undo` already finds the second sofa and waits
  // for its id.
  const undone = placing.undo();
  store();
  await Promise.all([putting, undone]);
  expect(things).toMatchObject([here]);
  // The first sofa is still listed.
  expect(placing.canUndo()).toBe(true);
});

test('on tiles a large thing blocks all that it stands on', async () => {
  const placing = placingOf('ana');
  placing.choose({ id: 'sofa', thing: sofa });
  await placing.put(here);
  // The sofa's 2.1 by 0.9 becomes 2 by 1 whole tiles.
  expect(things[0]!.storedForm()).toMatchObject({ collisionData: { x: 0, y: 0, width: 2, height: 1 } });
});

test('a visitor’s page puts nothing into somebody else’s room', async () => {
  const placing = placingOf('eve');
  placing.choose({ id: 'sofa', thing: sofa });
  await placing.put(here);
  expect(things).toEqual([]);
});
