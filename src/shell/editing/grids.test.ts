import { expect, it, vi } from 'vitest';
import type { Host } from '../host/core/host';
import { saveGrid } from './grids';

const wall = { x: 1, y: 1, w: 1, h: 1, v: 1 };

it.each([
  ['an administrator of the room', { admin: true }, true],
  ['its owner', { instagramUser: { uid: 'ana' } }, true],
  ['a visitor', { instagramUser: { uid: 'ben' } }, false],
])('lets only those who may edit the room paint it: %s', async (_who, person, stored) => {
  const room = { id: 'r', user: 'ana', collisions: [] };
  const updateRoom = vi.fn();
  const host = { state: { room, ...person }, backend: { updateRoom } } as unknown as Host;
  await saveGrid({ data: [wall, null as never], type: 'collisions' }, host);
  expect(room.collisions).toEqual(stored ? [wall] : []);
  expect(updateRoom).toHaveBeenCalledTimes(stored ? 1 : 0);
});
