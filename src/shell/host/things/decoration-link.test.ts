/*
 * Runs askLink against a host cut down to a room, a dialog that answers at once and a store held
 * in `stored`, then takes the step back. The edit goes through `edit`, which notes before and
 * after; the link is read from the store and the last message from the faked port.
 */
import { expect, test, vi } from 'vitest';
import { takeBack, type RoomEdit, type RoomRecord } from '../../../model/room';
import type { DialogOptions } from '../../kit/dialogs/dialog-options';
import type { Host } from '../core/host';
import { undoStep } from '../core/steps';
import { postedToWorld } from '../core/world-port';
import { askLink } from './decoration-link';

// Vitest lifts this above the imports, so askLink sends into the fake as well.
vi.mock('../core/world-port', () => ({ postedToWorld: { send: vi.fn() } }));

test('a decoration’s new link can be taken back, and what others have changed since stays', async () => {
  const board = { objectId: 'board', param: { link: 'https://a.example/' } };
  let stored = { id: 'links', roomObjects: [board, { objectId: 'sign' }] } as unknown as RoomRecord;
  // `stored` is replaced, never changed in place, so `before` keeps the old list.
  const edit = async (_room: unknown, next: (room: RoomRecord) => Partial<RoomRecord>) => {
    const step = { before: { roomObjects: stored.roomObjects }, after: next(stored) };
    stored = { ...stored, ...step.after };
    return step;
  };
  const undo = (room: unknown, step: RoomEdit) => edit(room, (now) => takeBack(step, now)!);
  const ask = ({ work }: DialogOptions) => work!({ link: 'b.example' });
  const host = {
    state: { room: { id: 'links' } },
    backend: { rooms: { edit, undo } },
    dialogs: { ask },
    text: vi.fn(),
  } as unknown as Host;
  const linkOf = () => stored.roomObjects!.find(({ objectId }) => objectId === 'board')!.param!['link'];

  expect(await askLink({ id: 'board' }, host)).toMatch('b.example');
  expect(linkOf()).toMatch('b.example');
  // Somebody else’s change comes after the step: putting the whole old list back would lose 'new'.
  stored = { ...stored, roomObjects: [...stored.roomObjects!, { objectId: 'new' }] } as RoomRecord;
  await undoStep(host);
  expect(linkOf()).toBe('https://a.example/');
  expect(postedToWorld.send).toHaveBeenLastCalledWith('updateObjectParams', {
    param: { objectId: 'board', param: board.param },
  });
  expect(stored.roomObjects!.map(({ objectId }) => objectId)).toEqual(['board', 'sign', 'new']);
});
