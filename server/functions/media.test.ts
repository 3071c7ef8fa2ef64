import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { startPlatform, type RunningPlatform } from '../platform';

const folder = mkdtempSync(join(tmpdir(), 'media-'));
const password = 'segredos';
const place = `events/${DEFAULT_WORLD}/rooms/7/media/icons/url`;
let running: RunningPlatform;
let session = {};

beforeAll(async () => {
  const settings = {
    host: '127.0.0.1',
    port: 0,
    gamePort: 0,
    documentPorts: 0,
    dataDir: folder,
    demoPassword: password,
  };
  const accounts = [{ uid: 'ana', name: 'Ana', email: 'ana@x.org' }];
  running = await startPlatform(settings, () => ({ accounts, documents: new Map(), realtime: new Map() }));
  const signIn = '/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword';
  const { idToken } = (await post(signIn, { email: 'ana@x.org', password })).body as { idToken: string };
  session = { Authorization: `Bearer ${idToken}` };
});
afterAll(async () => {
  await running.close();
  rmSync(folder, { recursive: true });
});

async function ask(path: string, options?: RequestInit) {
  const answer = await fetch(`http://127.0.0.1:${running.port}${path}`, { headers: session, ...options });
  const isJson = answer.headers.get('content-type')?.includes('json');
  return { status: answer.status, body: (isJson ? await answer.json() : await answer.text()) as unknown };
}
const post = (path: string, body: object) => ask(path, { method: 'POST', body: JSON.stringify(body) });
const assets = (question: Record<string, string>) =>
  ask(`/functions/main/getAdminAssets?${new URLSearchParams(question)}`);
const copy = (externalLink: string, path = place) =>
  post('/functions/main/downloadAndStore', { externalLink, path });

test('something is found in any of the languages, and copied into a room', async () => {
  const { body } = await assets({ term: 'lampara', kind: 'iconSearch' });
  const [found] = (body as { data: { model: string }[] }).data;
  const copied = await copy(found!.model);
  const [address] = copied.body as string[];
  expect(address).toMatch(/icons%2Furl%2F\d+\.glb\?/);
  expect((await ask(address!)).body).toMatch(/^glTF/);
});

test('pictures are made for a text, and nobody reaches this machine’s other files by copying', async () => {
  const { body } = await assets({ term: 'um lago', kind: 'imageIA' });
  const { task_id: task } = (body as { data: { task_id: string } }).data;
  const made = () => running.platform.documents.get(`roomIASnapshot/${task}`);
  await expect.poll(made, { timeout: 10_000 }).toBeDefined();
  const [picture] = (await made())!['generated'] as string[];
  expect((await copy(picture!)).status).toBe(200);
  for (const address of [
    '/assets/../../package.json',
    '/v0/b/x/o/userprofile%2Fben%2Fa.png?alt=media',
    'file:///etc/hosts',
  ])
    expect((await copy(address)).status).toBe(400);
  expect((await copy(picture!, 'userprofile/ben/a')).status).toBe(403);
});

test('what two people write into a shared document stays, from both', async () => {
  const type = 'application/vnd.google-apps.document';
  const { body: address } = await post('/functions/main/addFilesOnFolder', {
    user: 'ben',
    type,
    name: '<b>Lista</b>',
  });
  expect((await ask(String(address))).body).toContain('&#60;b&#62;Lista');
  await post(`${address}?lines`, { before: [], mine: ['pão', 'café'] });
  await post(`${address}?lines`, { before: ['pão', 'café'], mine: ['pão', 'café', 'leite'] });
  const { body } = await post(`${address}?lines`, { before: ['pão', 'café'], mine: ['pão doce', 'café'] });
  expect(body).toEqual({ lines: ['pão doce', 'café', 'leite'] });
  expect((await ask(`${address}?lines`, { headers: {} })).status).toBe(401);
});
