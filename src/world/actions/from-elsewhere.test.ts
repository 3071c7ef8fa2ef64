import { afterEach, expect, test, vi } from 'vitest';
import type { Client } from '../client/client';
import { fromElsewhere } from './from-elsewhere';

afterEach(() => vi.unstubAllGlobals());

test('a sound of another room is found in that room’s record, which is asked for once', async () => {
  const record = { id: '2', textures: { audios: [{ id: 5, url: 'bell.mp3' }] } };
  const ask = vi.fn(() => Promise.resolve(Response.json(record)));
  vi.stubGlobal('fetch', ask);
  const client = { room: { id: '1' }, page: { config: { functions: '/functions' } } } as unknown as Client;
  const bell = (room: string) => ({ kind: 'audioShow', param: { url: 'texture-5', room } });
  const both = await Promise.all([fromElsewhere(client, bell('2')), fromElsewhere(client, bell('2'))]);
  expect(both.map((param) => param?.url)).toEqual(['bell.mp3', 'bell.mp3']);
  expect(ask).toHaveBeenCalledOnce();
  expect(fromElsewhere(client, bell('1'))).toBeUndefined();
});
