/*
 * Boots a whole platform on a free local port, with the rooms' game server as a child process, and
 * speaks to them over real sockets as a page, as a stranger and as a backend client. The tests
 * share one platform and its stored room, so what one writes is there for the next. The last one
 * closes the platform and starts it again without a game server, so tests that enter a room have
 * to come before it.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { once } from 'node:events';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { KEY_RECIPE } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { startPlatform, type RunningPlatform } from '../platform';
import { startRoomsBeside, type RoomsBeside } from './beside';
import { connectBackend } from './link/connect';
import { Page } from './testing/page';

const dataDir = mkdtempSync(join(tmpdir(), 'rooms-'));
const KEY = 'only the two of them know it';
const settings = {
  host: '127.0.0.1',
  port: 0,
  documentPorts: 0,
  dataDir,
  demoPassword: 'segredos',
  roomsKey: KEY,
};
/**
 * Ana's bag holds the key of room 7, Ben has none, and `cpf` is there to be held back from the
 * link. A function gives each start fresh maps.
 */
const seed = () => ({
  accounts: [{ uid: 'ana', name: 'Ana', email: 'ana@x.org', note: '' }],
  documents: new Map<string, Fields>([
    ['users/ana', { full_name: 'Ana', cpf: '123' }],
    ['user-container/ana/itens/k', { recipeId: KEY_RECIPE, param: { room: '7' } }],
    [
      'rooms/7',
      { name: 'Praça', key: 'Silver', tileSize: 40, defaultPlace: { x: 5, y: 5 }, company: 'no/company' },
    ],
  ]),
  realtime: new Map(),
});

let running: RunningPlatform;
let rooms: RoomsBeside;
let token: string;
/**
 * Asked anew each time, because port 0 becomes a real port only at the start and `running` is
 * replaced later.
 */
const origin = () => `http://127.0.0.1:${running.port}`;
/**
 * Pages connect to the platform's port and are handed over to the child, so the address outlives
 * any one child.
 */
const enter = (page: Page) => page.enter(`ws://127.0.0.1:${running.port}/rooms`, 'ana', '7', token);

beforeAll(async () => {
  running = await startPlatform(settings, seed, async (_platform, backend, key) => {
    rooms = await startRoomsBeside({ backend, key });
    return rooms;
  });
  const body = JSON.stringify({ email: 'ana@x.org', password: 'segredos' });
  const address = `${origin()}/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword`;
  token = ((await (await fetch(address, { method: 'POST', body })).json()) as { idToken: string }).idToken;
});
afterAll(async () => {
  await running.close();
  rmSync(dataDir, { recursive: true });
});

test('the rooms’ own process follows what is stored, and one that dies is replaced at the same address', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const page = await enter(new Page());
  expect(page.find('ana')!.texts.volume).toBe('-1');
  await running.platform.documents.update('rooms/7', { voiceStatus: 1 });
  await page.until(() => page.find('ana')!.texts.volume === '1');

  const { pid } = rooms;
  // A child younger than 5 s is replaced after 200 ms, the first pause doubled, an older one after
  // 100 ms.
  process.kill(pid!, 'SIGKILL');
  await page.until(() => page.lost);
  // The pid changes as soon as the new process is forked, before it is ready, so entering may
  // still fail for a while.
  while (rooms.pid === pid) await pause(50);
  const back = new Page();
  // Each try waits longer than the one before: a busy computer takes its time.
  for (let patience = 400; !back.network.connected; patience *= 1.5)
    await Promise.race([enter(back).catch(() => pause(100)), pause(patience)]);
  // The new process can know this volume only from the stored `voiceStatus`.
  await back.until(() => back.find('ana')?.texts.volume === '1');
  back.network.stop();
});

test('with the room’s key one is heard everywhere, until somebody changes who is heard', async () => {
  const page = await enter(new Page());
  // The two scales differ: status 0 shows as volume "-1", 1 as "1" and -1 as "0".
  const rule = (voiceStatus: number) => running.platform.documents.update('rooms/7', { voiceStatus });
  const isHeard = (volume: string) => page.until(() => page.find('ana')!.texts.volume === volume);
  // The test before left the status at 1.
  await rule(0);
  await isHeard('-1');
  page.network.send('updateUserStatus', { volume: 1 });
  await isHeard('1');
  await running.platform.documents.update('rooms/7', { name: 'Largo' });
  await rule(-1);
  await isHeard('0');
  page.network.stop();
});

test('who doesn’t know the key learns nothing, and who does only what rooms need', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const stranger = new WebSocket(`${origin().replace('http', 'ws')}/rooms-link`);
  const heard: string[] = [];
  // Listens before the socket opens, so that an early message isn't missed.
  stranger.on('message', (data) => heard.push(String(data)));
  await once(stranger, 'open');
  stranger.send(JSON.stringify({ challenge: 'x', seal: 'x' }));
  // Follows the wrong seal at once, without waiting for a refusal, and must stay unanswered.
  stranger.send(JSON.stringify({ n: 1, get: 'users/ana' }));
  await once(stranger, 'close');
  expect(heard.map((text) => Object.keys(JSON.parse(text) as object))).toEqual([['challenge']]);

  const friend = connectBackend(origin(), KEY);
  expect(await Promise.all(['ana', 'ben'].map((uid) => friend.carriesKey(uid, '7')))).toEqual([true, false]);
  await friend.letIn('ben', '7', 60_000);
  // Carrying the key isn't being let in: Ana has no stored time, which never counts as later than
  // now.
  expect(await Promise.all(['ana', 'ben'].map((uid) => friend.wasLetIn(uid, '7')))).toEqual([false, true]);
  expect(await friend.get('users/ana')).toEqual({ full_name: 'Ana' });
  await expect(friend.get('user-container/ana/itens/1')).rejects.toThrow('no business');
  expect(await friend.callerOf({ authorization: `Bearer ${token}` })).toMatchObject({ uid: 'ana' });
  expect(await friend.callerOf({ authorization: `Bearer ${token}x` })).toBeUndefined();
  friend.close();
});

test('rooms go on while the backend is away, and follow it again when it is back', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const { documents } = running.platform;
  const backend = connectBackend(origin(), KEY);
  const told: unknown[] = [];
  backend.watchAll('roomObjects/7/itens', (found) => told.push([...found.keys()]));
  await documents.set('roomObjects/7/itens/1', { kind: 'ball' });
  await vi.waitFor(() => expect(told.at(-1)).toEqual(['1']));
  // The client keeps the address it was given, so the second start must take the same port.
  const { port } = running;
  await running.close();
  running = await startPlatform({ ...settings, port }, seed);
  await running.platform.documents.remove('roomObjects/7/itens/1');
  await running.platform.documents.set('roomObjects/7/itens/2', { kind: 'ball' });
  // Coming back may take longer than the usual second of `waitFor`.
  await vi.waitFor(() => expect(told.at(-1)).toEqual(['2']), 5000);
  backend.close();
});
