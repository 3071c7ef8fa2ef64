import { expect, it, vi } from 'vitest';
import type { Host } from '../host/core/host';
import { saveGrid } from './grids';

const wall = { x: 1, y: 1, w: 1, h: 1, v: 1 };

it.each([
  ['an administrator of the room', 'eva', true],
  ['its owner', 'ana', true],
  ['a visitor', 'ben', false],
])('lets only those who may edit the room paint it: %s', async (_who, uid, stored) => {
  const room = { id: 'r', user: 'ana', admin: ['eva'], collisions: [] };
  const updateRoom = vi.fn();
  const state = { room, grounds: { room }, instagramUser: { uid } };
  const host = { state, backend: { updateRoom } } as unknown as Host;
  await saveGrid({ data: [wall, null as never], type: 'collisions' }, host);
  expect(room.collisions).toEqual(stored ? [wall] : []);
  expect(updateRoom).toHaveBeenCalledTimes(stored ? 1 : 0);
});
