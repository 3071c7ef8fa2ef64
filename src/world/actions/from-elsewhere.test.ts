/*
 * Checks how the address of a sound chosen from another room is found, with `fetch` replaced so
 * that requests can be counted or made to fail.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Client } from '../client/client';
import { fromElsewhere } from './from-elsewhere';

afterEach(() => vi.unstubAllGlobals());

const record = { id: '2', textures: { audios: [{ id: 5, url: 'bell.mp3' }] } };
const bell = (room: string) => ({ kind: 'audioShow', param: { url: 'texture-5', room } });
/**
 * Records are kept per client, so a new one begins with none known.
 */
const visit = () =>
  ({ room: { id: '1' }, page: { config: { functions: '/functions' } } }) as unknown as Client;

test('a sound of another room is found in that room’s record, which is asked for once', async () => {
  const ask = vi.fn(() => Promise.resolve(Response.json(record)));
  vi.stubGlobal('fetch', ask);
  const client = visit();
  // The second call comes before any answer, so it has to share the first one's promise.
  const both = await Promise.all([fromElsewhere(client, bell('2')), fromElsewhere(client, bell('2'))]);
  expect(both.map((param) => param?.url)).toEqual(['bell.mp3', 'bell.mp3']);
  expect(ask).toHaveBeenCalledOnce();
  expect(fromElsewhere(client, bell('1'))).toBeUndefined();
});

test('a room that could not be asked is asked again when its sound is next needed', async () => {
  const ask = vi.fn(() => Promise.resolve(Response.json(record)));
  ask.mockRejectedValueOnce(new TypeError('The line is down.'));
  vi.stubGlobal('fetch', ask);
  const client = visit();
  // A failed request hands the parameters back as they were and forgets its promise.
  expect((await fromElsewhere(client, bell('2')))?.url).toBe('texture-5');
  expect((await fromElsewhere(client, bell('2')))?.url).toBe('bell.mp3');
});
