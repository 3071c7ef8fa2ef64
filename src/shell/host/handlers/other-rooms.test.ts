/*
 * Sends goElsewhere to the same locked room twice, first without the key and then with it in the
 * bag. The dialogs give one fixed answer throughout, so the two runs differ by the user's rights
 * alone.
 */
import { expect, test, vi } from 'vitest';
import { KEY_RECIPE } from '../../../model/platform';
import type { DialogOptions } from '../../kit/dialogs/dialog-options';
import type { Host } from '../core/host';
import { goElsewhere } from './other-rooms';

test('only the holder of a room’s key unlocks it from outside, and stays there', async () => {
  const titles: (string | undefined)[] = [];
  const link = vi.fn();
  const change = vi.fn(async (room: object, fields: object) => void Object.assign(room, fields));
  const host = {
    dialogs: {
      ask: async (asked: DialogOptions) => {
        titles.push(asked.title);
        // The visitor's question reads only confirmed and takes this as a no; the holder's
        // question reads by and takes it as the wish to unlock.
        return { by: 'second', confirmed: false, values: {} };
      },
    },
    open: { open: vi.fn() },
    go: { link, room: vi.fn() },
    text: (key: string) => key,
    state: { instagramUser: { uid: 'ana' }, room: { id: '1' } },
    backend: {
      rooms: { load: async () => ({ id: '7', key: 'gold', locked: true }), change },
      records: { read: async () => undefined, count: async () => 0 },
    },
  } as unknown as Host;
  const door = { param: { room: '7', link: '/x', name: 'Ateliê' } };
  await goElsewhere(door, host);
  expect([titles, change.mock.calls.length]).toEqual([['Ateliê trancada'], 0]);
  host.state.userEventContainer = [{ recipeId: KEY_RECIPE, param: { room: '7' } }] as never;
  await goElsewhere(door, host);
  expect(change).toHaveBeenCalledWith(expect.anything(), { locked: false });
  // The door has a link, so going in would have called it. Changing the lock must end without
  // leaving.
  expect(link).not.toHaveBeenCalled();
});
