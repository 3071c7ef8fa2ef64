/*
 * Runs the code that moves or adds things of a room against a host made of plain objects, so no
 * backend is needed. Stored items land in an array, changes to the room are written straight into
 * it, and opening a dialog writes its fields into the state. The tests call the code as one user
 * or another and then read that array and the room's `roomObjects`.
 */
import { expect, test } from 'vitest';
import type { ItemDocument } from '../../../model/item';
import type { DeliveredRoom } from '../../../model/room';
import type { Host } from '../../host/core/host';
import { addObject, thingToEdit } from './decorations';

function hostOf(uid: string) {
  // Filled by `items.add` alone, so its length tells how many things were stored.
  const stored: ItemDocument[] = [];
  const room: DeliveredRoom = {
    id: '1',
    user: 'ana',
    roomObjects: [
      { objectId: '7', position: { x: 4, y: 5 }, texture: 'bench', kind: 'sittable', orientation: 'SE' },
      {
        objectId: '8',
        position: { x: 1, y: 1 },
        triggers: { onClick: [{ kind: 'openLink', param: { link: '/welcome' } }] },
      },
    ],
  };
  // `state.room` is the same object as the returned `room`, so what `rooms.change` writes shows up
  // in both.
  const host = {
    state: {
      room,
      instagramUser: { uid, space: 'b' },
      grounds: { room },
      object: null as ItemDocument | null,
    },
    open: { open: async (_id: string, fields: object) => void Object.assign(host.state, fields) },
    backend: {
      items: { add: async (_place: unknown, item: ItemDocument) => (stored.push(item), item) },
      rooms: { change: async (changed: object, fields: object) => void Object.assign(changed, fields) },
    },
  };
  return { host: host as unknown as Host, room, stored };
}

test('an older decoration moves to the room’s things as it is, and is there once', async () => {
  const { host, room, stored } = hostOf('ana');
  // The record is found by its id alone: the place given here, 9/9, gives way to the stored 1/1.
  const thing = await thingToEdit({ objectId: '8', position: { x: 9, y: 9 } }, host);
  expect(thing).toMatchObject({
    ...{ objectId: '8', static: true, room: '1', position: { x: 1, y: 1 } },
    triggers: { onClick: [{ kind: 'openLink', param: { link: '/welcome' } }] },
  });
  // The moved entry is replaced by an empty object, so the list still has two entries and the
  // bench stays at index 0.
  expect([stored.length, room.roomObjects!.map(({ objectId }) => objectId)]).toEqual([1, ['7', undefined]]);
});

test('a visitor’s page moves no decoration and adds none', async () => {
  const { host, room, stored } = hostOf('eve');
  // With no right to edit, `thingToEdit` hands back what it was given before it reaches the store.
  await thingToEdit({ objectId: '8', position: {} }, host);
  await addObject({ object: { position: { x: 1, y: 1 }, room: '1' } }, host);
  expect([stored.length, room.roomObjects!.length]).toEqual([0, 2]);
});

test('a click beside the thing in edit puts another one there, worth nothing, and leaves the first alone', async () => {
  const { host, stored } = hostOf('ana');
  // Its id appears in both actions, once as the container that is opened and once among the things
  // taken away, so each reference can be checked in the copy.
  const first = {
    ...{ objectId: 'a', name: 'Chest', tokenId: 'gold', recipeId: 'r', position: { x: 1, y: 1 } },
    triggers: {
      onClick: [
        { kind: 'container', param: { isDB: true, objectId: 'a' } },
        { kind: 'removeItens', param: { itens: ['a', 'b'] } },
      ],
    },
  };
  host.state.object = first;
  await addObject({ object: { position: { x: 6, y: 2, z: 0 }, room: '1' } }, host);
  // The click's place wins over the copied one, since it is spread later.
  expect(stored[0]).toMatchObject({ name: 'Chest', recipeId: '', position: { x: 6, y: 2 } });
  // Nor does it open what the first one holds, or take that away.
  expect(stored[0]!.triggers).toEqual({
    onClick: [
      { kind: 'container', param: { isDB: true } },
      { kind: 'removeItens', param: { itens: [stored[0]!.objectId, 'b'] } },
    ],
  });
  // The new id is made before the actions are copied, because 'a' is mapped to it there; 'b' isn't
  // in that map and stays.
  expect(stored[0]!.objectId).not.toBe('a');
  expect(stored[0]!.tokenId).not.toBe('gold');
  expect(first.position).toEqual({ x: 1, y: 1 });
});
