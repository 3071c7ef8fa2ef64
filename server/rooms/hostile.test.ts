/*
 * Sends a real game server malformed, excessive or unauthorised messages and checks that the
 * others in a room go on undisturbed. One server and one witness, who enters the room at the
 * start, serve all the tests, so what one test leaves behind the next one meets. The tests speak
 * through bare sockets and judge by what the witness sees, by errors printed and by connections
 * that close.
 */
import { once } from 'node:events';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startGameServer, type GameServer } from '.';
import { encodeCommand, encodeHello } from '../../src/engine/core/network/messages';
import type { Value } from '../../src/engine/core/network/values';
import { commandNames } from '../../src/game/commands';
import { Page } from './testing/page';
import { HERE, fakeBackend } from './testing/backend';

const ROOM = { id: 'r', tileSize: 40, defaultPlace: { x: 5, y: 5 } };

let server: GameServer;
const address = () => `ws://127.0.0.1:${server.port}`;
const witness = new Page();
/**
 * The spy is not reset between tests, so an error printed earlier also fails the payload cases
 * that follow.
 */
const failures = vi.spyOn(console, 'error');

beforeAll(async () => {
  server = await startGameServer(fakeBackend({ 'rooms/r': ROOM }), HERE);
  await witness.enter(address(), 'witness', 'r');
});
afterAll(async () => {
  witness.network.stop();
  await server.close();
});

async function connect(headers: Record<string, string> = {}): Promise<WebSocket> {
  const socket = new WebSocket(address(), { headers });
  await once(socket, 'open');
  return socket;
}

const enterRoom = () => encodeCommand(commandNames.indexOf('playerEntity'), { room: 'r' });

const place = (x: Value, y: Value = 1) => ({
  x,
  y,
  room: 'r',
  bid: 'b',
  nid: 'n',
  uid: 'witness',
  roundX: x,
  roundY: y,
});
const nasty: [string, Value][] = [
  ['nothing', undefined],
  ['a list', [1, 2, 3]],
  ['a text', 'x'.repeat(5_000)],
  ['places that are no numbers', place(NaN, Infinity)],
  ['places at the end of the world', place(1e300, -1e300)],
  ['texts for numbers', place('1', {})],
  ['a path for a room', { ...place(1), room: '../../users/witness' }],
  [
    'the room itself as a value',
    { ...place(1), initPos: 'r', hp: 'lots', stam: null, param: 7, object: [], pos: {} },
  ],
  ['walls everywhere', { ...place(1), force: true, pos: [{ x: -1e6, y: -1e6, width: 2e6, height: 2e6 }] }],
];

test.each(nasty)('%s as the payload of every command harms nobody', async (_, payload) => {
  const socket = await connect();
  socket.send(encodeHello('mallory'));
  socket.send(enterRoom());
  commandNames.forEach((_name, index) => socket.send(encodeCommand(index, payload)));
  // Messages on one connection keep their order: once the witness sees this status, the server has
  // got past all the payloads without cutting the sender off.
  socket.send(encodeCommand(commandNames.indexOf('updateUserStatus'), { action: 'still-here' }));
  await witness.until(() => witness.find('mallory')?.texts.action === 'still-here');
  // The witness still stands in the middle of its default tile: 5 * 40 + 20 = 220.
  expect(witness.find('witness')).toMatchObject({ x: 220, y: 220, texts: { direction: 'stop', action: '' } });
  expect(failures).not.toHaveBeenCalled();
  socket.close();
  // The next case reuses the name; with this visitor still there, its old status could pass for
  // the new one.
  await witness.until(() => !witness.find('mallory'));
});

// The noise is the same on every run: its bytes begin 13, 110, 207, 48.
test.each<[string, () => Uint8Array]>([
  ['empty messages', () => new Uint8Array()],
  ['noise', () => Uint8Array.from({ length: 64 }, (_, at) => (at * 97 + 13) % 256)],
  ['commands before saying who is there', () => enterRoom()],
  ['more than anybody types', () => encodeHello('mallory')],
])('a page that keeps sending %s is cut off, and others go on', async (_, message) => {
  const socket = await connect();
  // Listened for before anything is sent, since a close that came earlier would be missed and the
  // test would hang.
  const closed = once(socket, 'close');
  for (let sent = 0; sent < 400; sent++) socket.send(message());
  await closed;
  await witness.until(() => !witness.lost && witness.find('witness'));
});

test('a session counts from our own pages only, and without one nobody is let in', async () => {
  const answerTo = async (headers: Record<string, string>) => {
    const socket = await connect(headers);
    const answer = Promise.race([
      once(socket, 'message').then(() => 'welcome'),
      once(socket, 'close').then(() => 'closed'),
    ]);
    socket.send(encodeHello(''));
    const said = await answer;
    socket.terminate();
    return said;
  };
  const cookie = 'session=ana';
  expect(await answerTo({ cookie, origin: 'http://127.0.0.1:8000' })).toBe('welcome');
  expect(await answerTo({ cookie, origin: 'http://elsewhere.example' })).toBe('closed');
  expect(await answerTo({ cookie, origin: 'null' })).toBe('closed');
  // With neither cookie nor authorization the backend isn't even asked.
  expect(await answerTo({})).toBe('closed');
});

test('a page from before a release is cut off at once, so that it begins anew', async () => {
  const socket = await connect();
  // Only the first byte of today's greeting is kept; what follows it is no longer a greeting of
  // today.
  const [kind] = encodeHello('');
  socket.send(Uint8Array.of(kind!, 1, 0));
  await once(socket, 'close');
});
