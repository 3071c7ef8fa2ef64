/*
 * Drives the endpoints for found, generated and copied media and for shared documents over HTTP,
 * against one town that stays open for the whole file. What getAdminAssets finds or makes is fed
 * into downloadAndStore, which answers with an address that can be asked for in turn. Requests go
 * out as ana unless a test is about guests or about nobody being signed in.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { openTown, type Town } from './testing';

const place = `events/${DEFAULT_WORLD}/rooms/7/media/icons/url`;
let town: Town;
beforeAll(async () => {
  town = await openTown(['ana']);
});
afterAll(async () => {
  await town.close();
});

const ask = (path: string, body?: object) => town.ask(path, { as: 'ana', body });
const assets = (question: Record<string, string>) =>
  ask(`/functions/main/getAdminAssets?${new URLSearchParams(question)}`);
const copy = (externalLink: string, path = place) =>
  ask('/functions/main/downloadAndStore', { externalLink, path });

test('something is found in any of the languages, and copied into a room', async () => {
  const { body } = await assets({ term: 'lampara', kind: 'iconSearch' });
  const [found] = (body as { data: { model: string }[] }).data;
  const copied = await copy(found!.model);
  const [address] = copied.body as string[];
  // The path given to the copy acts as a folder: the stored file gets a number as its name and an
  // extension, and the slashes are encoded as %2F within the address.
  expect(address).toMatch(/icons%2Furl%2F\d+\.glb\?/);
  expect((await ask(address!)).body).toMatch(/^glTF/);
});

test('pictures are made for a text, and nobody reaches this machine’s other files by copying', async () => {
  const { body } = await assets({ term: 'um lago', kind: 'imageIA' });
  const { task_id: task } = (body as { data: { task_id: string } }).data;
  const made = () => town.documents.get(`roomIASnapshot/${task}`);
  // The task id can be answered before the pictures exist, so the snapshot document is polled
  // until it appears.
  await expect.poll(made).toBeDefined();
  const [picture] = (await made())!['generated'] as string[];
  expect((await copy(picture!)).status).toBe(200);
  for (const address of [
    '/assets/../../package.json',
    '/v0/b/x/o/userprofile%2Fben%2Fa.png?alt=media',
    'file:///etc/hosts',
  ])
    expect((await copy(address)).status).toBe(400);
  // The same picture was copied a moment ago, so this 403 comes from the destination, which lies
  // in ben's profile.
  expect((await copy(picture!, 'userprofile/ben/a')).status).toBe(403);
});

test('characters speak to guests too, who look for nothing else there', async () => {
  const { body: session } = await town.ask('/functions/main/guestSession', { body: {} });
  const signIn = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
  const { token } = session as { token: string };
  const { body } = await town.ask(signIn, { body: { token, returnSecureToken: true } });
  // Plain fetch keeps the response headers within reach, as the voice is told by its content type.
  const asked = (kind: string) =>
    fetch(`${town.origin}/functions/main/getAdminAssets?${new URLSearchParams({ kind, term: 'Oi' })}`, {
      headers: { Authorization: `Bearer ${(body as { idToken: string }).idToken}` },
    });
  const spoken = await asked('voiceIA');
  expect([spoken.status, spoken.headers.get('content-type')]).toEqual([200, 'audio/wav']);
  expect((await asked('imageIA')).status).toBe(401);
});

test('what two people write into a shared document stays, from both', async () => {
  const type = 'application/vnd.google-apps.document';
  const { body: address } = await ask('/functions/main/addFilesOnFolder', {
    user: 'ben',
    type,
    name: '<b>Lista</b>',
  });
  expect((await ask(String(address))).body).toContain('&#60;b&#62;Lista');
  await ask(`${address}?lines`, { before: [], mine: ['pão', 'café'] });
  await ask(`${address}?lines`, { before: ['pão', 'café'], mine: ['pão', 'café', 'leite'] });
  // This writer still starts from the two older lines and has not seen 'leite'. Only the change
  // from 'pão' to 'pão doce' counts as theirs, so the line added in between survives the merge.
  const { body } = await ask(`${address}?lines`, { before: ['pão', 'café'], mine: ['pão doce', 'café'] });
  expect(body).toEqual({ lines: ['pão doce', 'café', 'leite'] });
  expect((await town.ask(`${address}?lines`)).status).toBe(401);
});
