/*
 * Runs saveGrid and undoLook against a host whose store is a plain array, so that what happens to
 * other people's painting can be seen without a backend. The first test tries three users on one
 * room and compares what ends up stored. The second paints, changes the array as somebody else
 * would, and then takes the painting back.
 */
import { expect, it, vi } from 'vitest';
import { takeBack, type GridRectangle, type RoomRecord } from '../../../model/room';
import type { Host } from '../../host/core/host';
import { saveGrid } from './grids';
import { undoLook } from './edits';

const wall = { x: 1, y: 1, w: 1, h: 1, v: 1 };
const other = { x: 5, y: 1, w: 1, h: 1, v: 1 };

it.each([
  ['an administrator of the room', 'eva', true],
  ['its owner', 'ana', true],
  ['a visitor', 'ben', false],
])('lets only those who may edit the room paint it: %s', async (_who, uid, may) => {
  const room: RoomRecord = { id: 'r', user: 'ana', admin: ['eva'], collisions: [] };
  let stored: GridRectangle[] = [other];
  // The callback gets the list as the store has it, holding `other`, while the room in the page's
  // state has no collisions.
  const edit = vi.fn((_room: RoomRecord, next: (room: RoomRecord) => RoomRecord) => {
    stored = next({ id: 'r', collisions: stored }).collisions!;
    return Promise.resolve(undefined);
  });
  const state = { room, grounds: { room }, instagramUser: { uid } };
  const host = { state, backend: { rooms: { edit } } } as unknown as Host;
  // The null has to be dropped before merging, and the empty `before` makes `wall` count as newly
  // painted.
  await saveGrid({ data: [wall, null as never], type: 'collisions', before: [], room: 'r' }, host);
  // What somebody else has painted meanwhile stays.
  expect(stored).toEqual(may ? [wall, other] : [other]);
});

it('takes a painting back, and leaves what others have painted since', async () => {
  const room = { id: 'undo', user: 'ana', collisions: [] as GridRectangle[] };
  let stored: GridRectangle[] = [];
  const edit = (_room: unknown, next: (room: object) => { collisions: GridRectangle[] }) => {
    const before = { collisions: stored };
    const after = next({ id: 'undo', collisions: stored });
    stored = after.collisions;
    return Promise.resolve({ before, after });
  };
  // The step is taken back from whatever is stored at that moment, so changes made after the
  // painting count.
  const undo = (_room: unknown, step: Record<'before' | 'after', typeof room>) =>
    edit(_room, (now) => takeBack(step, now as typeof room) as typeof room);
  const state = { room, admin: true, grounds: { room }, instagramUser: { uid: 'ana' } };
  const host = { state, world: { send: vi.fn() }, backend: { rooms: { edit, undo } } } as unknown as Host;
  await saveGrid({ data: [{ ...wall, w: 3 }], type: 'collisions', before: [], room: 'undo' }, host);
  // Covers the middle tile of the painting, which runs from x 1 to x 3.
  const theirs = { ...wall, x: 2, v: 2 };
  // The middle of it has been painted over, which leaves its two ends.
  stored = [wall, theirs, { ...wall, x: 3 }, other];
  await undoLook(host);
  expect(stored).toEqual([theirs, other]);
});
