import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { documents as places } from '../../src/catalogue';
import { DEFAULT_WORLD, KEY_RECIPE } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { startPlatform, type RunningPlatform } from '../platform';
import { ticket, ticketedEvent } from '../standins/ticketing';

const folder = mkdtempSync(join(tmpdir(), 'tickets-'));
const people = ['ana', 'ben'];
const documents = new Map<string, Fields>([
  ...people.map((uid): [string, Fields] => [
    `users/${uid}`,
    { uid, full_name: uid, avatarId: `figure-${uid}` },
  ]),
  ['rooms/hall', { symplaToken: 'secret', symplaEvent: 'party', key: 'Backstage' }],
  [places.recipes(DEFAULT_WORLD).at(KEY_RECIPE).path, { id: KEY_RECIPE, name: 'Key' }],
  ['rooms/shed', {}],
  [ticketedEvent('party'), { name: 'Party', token: 'secret' }],
  [ticket('party', 'A1'), { name: 'Dalva', email: 'd@x.org' }],
  [ticket('party', 'A2'), { name: 'Nara', email: 'n@x.org', cancelled: true }],
]);

let running: RunningPlatform;
const tokens = new Map<string, string>();
beforeAll(async () => {
  const settings = {
    host: '127.0.0.1',
    port: 0,
    gamePort: 0,
    documentPorts: 0,
    dataDir: folder,
    demoPassword: 'segredos',
  };
  const accounts = people.map((uid) => ({ uid, name: uid, email: `${uid}@x.org` }));
  running = await startPlatform(settings, () => ({ accounts, documents, realtime: new Map() }));
  for (const uid of people) tokens.set(uid, await signIn(uid));
});
afterAll(async () => {
  await running.close();
  rmSync(folder, { recursive: true });
});

async function ask(path: string, options: { as?: string; body?: object } = {}) {
  const { as, body } = options;
  const answer = await fetch(`http://127.0.0.1:${running.port}${path}`, {
    method: body ? 'POST' : 'GET',
    headers: {
      ...(as && { Authorization: `Bearer ${tokens.get(as)}` }),
      ...(body && { 'Content-Type': 'application/json' }),
    },
    body: body && JSON.stringify(body),
  });
  const text = await answer.text();
  return { status: answer.status, said: text && (JSON.parse(text) as { [field: string]: string }) };
}

async function signIn(uid: string): Promise<string> {
  const path = '/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword';
  const { said } = await ask(path, { body: { email: `${uid}@x.org`, password: 'segredos' } });
  return (said as { idToken: string }).idToken;
}

const enter = (as: string, ticketId: string, room = 'hall') =>
  ask(`/functions/main/makeSymplaCheckin?${new URLSearchParams({ eventId: 'other', ticketId, room })}`, {
    as,
  });

test('a ticket lets one person in, once, as who they are', async () => {
  const answers = await Promise.all([enter('ana', 'A1'), enter('ben', 'A1')]);
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 401]);
  const [winner] = people.filter((_, at) => answers[at]!.status === 200);
  expect(answers.find(({ status }) => status === 200)!.said).toMatchObject({ uid: winner });
  expect(await running.platform.documents.get(ticket('party', 'A1'))).toMatchObject({ usedBy: winner });
  const bags = await Promise.all(
    people.map((uid) => running.platform.documents.query(`user-container/${uid}/itens`, {})),
  );
  const keys = bags.map((bag) => [...bag.values()].map(({ name }) => name));
  expect(keys).toEqual(people.map((uid) => (uid === winner ? ['Backstage'] : [])));
  expect((await enter(winner!, 'A1')).status).toBe(400);
});

test.each([
  ['A2', 'hall', 401],
  ['A9', 'hall', 404],
  ['../A1', 'hall', 404],
  ['A1', 'shed', 401],
])('the ticket %s in the room %s: %i', async (number, room, status) => {
  expect((await enter('ben', number, room)).status).toBe(status);
});

test('nobody dresses the avatar of another', async () => {
  const dress = (avatarId: string) =>
    ask('/functions/main/equipAvatar', { as: 'ana', body: { avatarId, assetId: 'hat' } });
  expect((await dress('figure-ben')).status).toBe(403);
  expect((await dress('figure-ana')).status).toBe(200);
  expect(await running.platform.documents.get('avatarOutfits/figure-ana')).toEqual({ assets: ['hat'] });
});
