/*
 * Calls `saveGrid` as three people with different rights, against a backend made up of one `edit`
 * function, and compares what is stored afterwards.
 */
import { expect, it, vi } from 'vitest';
import type { GridRectangle, RoomRecord } from '../../model/room';
import type { Host } from '../host/core/host';
import { saveGrid } from './grids';

const wall = { x: 1, y: 1, w: 1, h: 1, v: 1 };
const other = { x: 5, y: 1, w: 1, h: 1, v: 1 };

it.each([
  ['an administrator of the room', 'eva', true],
  ['its owner', 'ana', true],
  ['a visitor', 'ben', false],
])('lets only those who may edit the room paint it: %s', async (_who, uid, may) => {
  const room: RoomRecord = { id: 'r', user: 'ana', admin: ['eva'], collisions: [] };
  // Differs from the empty grid in the state, as if another person had painted since the room was
  // loaded.
  let stored: GridRectangle[] = [other];
  const edit = vi.fn((_room: RoomRecord, next: (room: RoomRecord) => RoomRecord) => {
    // Hands the change the stored grid, not the one in the state.
    stored = next({ id: 'r', collisions: stored }).collisions!;
    return Promise.resolve(undefined);
  });
  const state = { room, grounds: { room }, instagramUser: { uid } };
  const host = { state, backend: { rooms: { edit } } } as unknown as Host;
  await saveGrid({ data: [wall, null as never], type: 'collisions', before: [], room: 'r' }, host);
  // What somebody else has painted meanwhile stays.
  expect(stored).toEqual(may ? [wall, other] : [other]);
});
