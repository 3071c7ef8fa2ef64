/*
 * Checks that a grab released at once still lets its sound play on, whether its address is at hand
 * or must be fetched first.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Client } from '../client/client';
import type { Gesture } from '../client/pointer';
import type { ItemEntity } from '../items/item-entity';
import { doGrab } from './grab';
import './media/audio';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['of this room', '1'],
  ['of another room', '2'],
])('whoever only knocks hears a sound %s', async (_which, room) => {
  const textures = { audios: [{ id: 5, url: 'https://bells.example/bell.mp3' }] };
  const [play, pause] = [vi.fn(async () => undefined), vi.fn()];
  // An arrow function can't be called with `new`; the object returned here stands in for the
  // player.
  vi.stubGlobal('Audio', function Player() {
    return { play, pause };
  });
  vi.stubGlobal('fetch', async () => Response.json({ id: '2', textures }));
  const client = {
    room: { id: '1', textures },
    page: { lg: 'en', config: { functions: '/functions' } },
    hands: {},
    engine: { on: () => 1, off: () => undefined },
  } as unknown as Client;
  const triggers = { onGrab: [{ kind: 'audioShow', param: { url: 'texture-5', room } }] };
  const grip = doGrab(client, { triggers, dbObject: {} } as unknown as ItemEntity, {} as Gesture);
  grip?.tap?.();
  grip?.release?.({} as Gesture);
  // For room 2 the release waits until the record has come and the sound has begun, so less than
  // the 400 ms of a knock pass between them.
  await vi.waitFor(() => expect(play).toHaveBeenCalledOnce());
  expect(pause).not.toHaveBeenCalled();
});
