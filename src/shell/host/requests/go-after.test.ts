/*
 * Runs `teleport` against a host whose records are a small table of paths, and reports the title
 * of the first question and the room entered, if any. Because `text` returns its key, titles can
 * be compared as keys.
 */
import { expect, test, vi } from 'vitest';
import { PRESENCE } from '../../../model/position';
import { teleport } from './go-after';

/** Ana's record names a room; whether she still stands there says her place in it. */
async function goAfterAna(place: object | undefined) {
  // Keys must equal the paths that `documents` builds. An undefined place reads like a record that
  // isn't there.
  const stored: Record<string, object | undefined> = {
    'users/ana': { uid: 'ana', full_name: 'Ana', room: '7' },
    'userPosition/7/position/ana': place,
  };
  const ask = vi.fn(async (_question: { title: string }) => ({ confirmed: true }));
  const room = vi.fn();
  await teleport({ uid: 'ana' }, {
    backend: {
      records: { read: async ({ path }: { path: string }) => stored[path], count: async () => 1 },
      rooms: { load: async (id: string) => ({ id, roomName: 'Terraço' }) },
    },
    dialogs: { ask },
    go: { room },
    state: { instagramUser: { uid: 'ben' } },
    text: (key: string) => key,
  } as never);
  return { told: ask.mock.calls[0]![0].title, went: room.mock.calls[0]?.[0] as unknown };
}

test('one goes after somebody who is there, and not into a room they have left', async () => {
  const away = { told: 'PERSON_AWAY', went: undefined };
  // Only the room is compared here, as somebody present leads to the confirming question with
  // another title.
  expect(await goAfterAna({ uid: 'ana', a: 0 })).toMatchObject({ went: '7' });
  expect(await goAfterAna({ uid: 'ana', a: PRESENCE.probed })).toEqual(away);
  expect(await goAfterAna(undefined)).toEqual(away);
});
