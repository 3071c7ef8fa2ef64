import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { signInWithCustomToken } from 'firebase/auth';
import {
  connectStorageEmulator,
  deleteObject,
  getDownloadURL,
  getMetadata,
  getStorage,
  list,
  ref,
  uploadBytes,
  uploadBytesResumable,
  type FirebaseStorage,
} from 'firebase/storage';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createAccounts, type AccountsService } from '../accounts';
import { closeClients, newClient } from '../accounts/testing/clients';
import { maySend } from '../fairness/quota';
import { createFileRules } from '../rules/files';
import { openStore, type Store } from '../store';
import { dispatch, listen } from '../web/server';
import { createFiles, storageRoot, type FilesService } from '.';

const folder = mkdtempSync(join(tmpdir(), 'files-'));
/**
 * Lies beside the data folder under the same temporary root, so one rmSync at the end takes both.
 */
const defaults = join(folder, 'defaults');
let store: Store;
let accounts: AccountsService;
let files: FilesService;
let server: Server;
let port: number;
/**
 * The pattern repeats after 251 bytes, which divides no power of two. A piece of 262144 bytes that
 * was dropped or written twice would shift what follows by 100, and the comparisons would see it.
 */
const bytes = Uint8Array.from({ length: 1_000_000 }, (_, at) => at % 251);

beforeAll(async () => {
  mkdirSync(join(defaults, 'icons'), { recursive: true });
  writeFileSync(join(defaults, 'icons/fire.png'), 'default fire');
  store = openStore(join(folder, 'data'));
  accounts = createAccounts(store);
  // Rules that look into the world's records find nothing here, so what a guest may do follows
  // from the caller and the path.
  const rules = createFileRules((caller) => ({
    caller,
    lookUp: () => undefined,
    find: () => [],
    read: () => null,
  }));
  files = createFiles({ store, dataDir: join(folder, 'data'), accounts: accounts.api, rules, defaults });
  server = createServer(dispatch([...accounts.handlers, files.handle]));
  // Port 0 lets the system choose a free one; enter() and the plain fetches need the number it
  // chose.
  port = await listen(server, 0, '127.0.0.1');
});

afterAll(async () => {
  await closeClients();
  // Open connections would hold up the server's close. The store closes after them, and the folder
  // goes once nothing uses it any more.
  server.closeAllConnections();
  server.close();
  await store.close();
  rmSync(folder, { recursive: true });
});

async function enter(): Promise<{ storage: FirebaseStorage; uid: string }> {
  const { app, auth } = newClient(`http://127.0.0.1:${port}`, { storageBucket: 'virtual-worlds' });
  const { uid, token } = await accounts.api.newGuest();
  await signInWithCustomToken(auth, token);
  const storage = getStorage(app);
  connectStorageEmulator(storage, '127.0.0.1', port);
  return { storage, uid };
}

test('a large file arrives in pieces, reports its progress and is read in ranges', async () => {
  const { storage, uid } = await enter();
  const upload = uploadBytesResumable(ref(storage, `userprofile/${uid}/film.mp4`), bytes, {
    contentType: 'video/mp4',
  });
  const progress: number[] = [];
  upload.on('state_changed', ({ bytesTransferred }) => progress.push(bytesTransferred));
  await upload;
  // Two reports could be the start and the end alone; a third shows that the file went out in
  // pieces.
  expect(progress.length).toBeGreaterThan(2);
  expect(progress.at(-1)).toBe(bytes.length);
  const address = await getDownloadURL(upload.snapshot.ref);
  // Both ends of a range count, so this asks for three bytes, where slice() needs 500_003 as its
  // open end.
  const part = await fetch(address, { headers: { Range: 'bytes=500000-500002' } });
  expect([part.status, part.headers.get('content-range')]).toEqual([206, 'bytes 500000-500002/1000000']);
  expect(new Uint8Array(await part.arrayBuffer())).toEqual(bytes.slice(500_000, 500_003));
  // The last byte is number 999999, so a range from 1000000 begins behind the file.
  expect((await fetch(address, { headers: { Range: 'bytes=1000000-' } })).status).toBe(416);
  // A plain fetch carries no sign-in, so with a wrong token nothing gives it the right to read. It
  // hears 404, as if there were no file.
  expect((await fetch(address.replace(/token=.*/, 'token=guess'))).status).toBe(404);
});

test('a piece whose answer is lost comes again, and the file is whole', async () => {
  const { storage, uid } = await enter();
  // Waits for a piece that isn't the last one, whose command would also say finalize. It then
  // takes itself off, so a single answer is lost: the server handles the piece, but end() cuts the
  // connection instead of replying.
  const lose = (request: IncomingMessage, response: ServerResponse) => {
    if (request.headers['x-goog-upload-command'] !== 'upload') return;
    server.off('request', lose);
    response.end = () => response.destroy();
  };
  // Has to run before the dispatcher, which might otherwise answer before end() is replaced.
  server.prependListener('request', lose);
  const film = ref(storage, `userprofile/${uid}/lost.mp4`);
  await uploadBytesResumable(film, bytes);
  // Shows that a piece really was hit; without that the test would pass having lost nothing.
  expect(server.listeners('request')).not.toContain(lose);
  const stored = await fetch(await getDownloadURL(film));
  expect(Buffer.compare(Buffer.from(await stored.arrayBuffer()), bytes)).toBe(0);
});

test('a folder lists what is in it, and a replaced or deleted file leaves no bytes behind', async () => {
  const { storage, uid } = await enter();
  // Blobs of earlier tests still lie here, so the end is compared with this count and not with
  // zero.
  const before = readdirSync(join(folder, 'data/files')).length;
  // The second a.txt replaces the first. Each stored version gets a blob name of its own, so the
  // old bytes would stay and raise the count if keep() didn't drop them.
  for (const name of ['b.txt', 'a.txt', 'sub/c.txt', 'a.txt']) {
    // Callers join folders and names with one slash too many.
    await uploadBytes(ref(storage, `userprofile/${uid}//${name}`), new TextEncoder().encode(name));
  }
  const home = ref(storage, `userprofile/${uid}`);
  const all = await list(home);
  expect([all.items, all.prefixes].map((refs) => refs.map(({ name }) => name))).toEqual([
    ['a.txt', 'b.txt'],
    ['sub'],
  ]);
  const first = await list(home, { maxResults: 1 });
  // Page one stops after a.txt and hands out that path as its token. Page two has room for two
  // entries, b.txt and the folder sub, and a folder shows up in prefixes, not in items.
  const second = await list(home, { maxResults: 2, pageToken: first.nextPageToken! });
  expect([first, second].map(({ items }) => items.map(({ name }) => name))).toEqual([['a.txt'], ['b.txt']]);
  // The listing names sub only as a folder, so the file in it has to be deleted by its own path.
  for (const item of [...all.items, ref(home, 'sub/c.txt')]) await deleteObject(item);
  expect(readdirSync(join(folder, 'data/files')).length).toBe(before);
});

test('an uploaded page, drawing or script never runs as a part of the site', async () => {
  const { storage, uid } = await enter();
  const script = new TextEncoder().encode('<script>alert(1)</script>');
  // Types with html or javascript in them go out as text. A drawing keeps its type, since it must
  // still show as an image, and relies on the sandbox. The é doesn't fit the form of a type, so
  // the last one falls back to plain bytes.
  for (const [contentType, served] of [
    ['text/html', 'text/plain; charset=utf-8'],
    ['application/xhtml+xml', 'text/plain; charset=utf-8'],
    ['text/javascript', 'text/plain; charset=utf-8'],
    ['image/svg+xml', 'image/svg+xml'],
    ['text/html\u00e9', 'application/octet-stream'],
  ] as const) {
    const place = ref(storage, `userprofile/${uid}/evil`);
    await uploadBytes(place, script, { contentType });
    const { headers } = await fetch(await getDownloadURL(place));
    expect(headers.get('content-type')).toBe(served);
    expect(headers.get('x-content-type-options')).toBe('nosniff');
    expect(headers.get('content-security-policy')).toMatch(/default-src 'none'.*; sandbox$/);
  }
});

test('a default file answers without a token, until somebody stores another', async () => {
  const address = `http://127.0.0.1:${port}${storageRoot}icons%2Ffire.png`;
  const answer = await fetch(`${address}?alt=media`);
  expect([answer.headers.get('content-type'), await answer.text()]).toEqual(['image/png', 'default fire']);
  const { storage } = await enter();
  // Metadata, unlike the download of a default file, is subject to the read rules, hence the
  // signed-in client. The size is the 12 bytes of "default fire".
  expect(await getMetadata(ref(storage, 'icons/fire.png'))).toMatchObject({
    size: 12,
    contentType: 'image/png',
  });
  // The server's own put() asks no rules, so it may store where a guest may not. It returns a path
  // with a token but without a host.
  const stored = await files.api.put('icons/fire.png', new TextEncoder().encode('new'), 'image/png');
  expect(await (await fetch(`http://127.0.0.1:${port}${stored}`)).text()).toBe('new');
});

test('nobody writes outside their folder, whatever the name', async () => {
  const [{ storage, uid }, other] = [await enter(), await enter()];
  // Failures are turned into values, so all four attempts are seen. A single one that got through
  // would add "stored" to the set.
  const codes = await Promise.all(
    [`userprofile/${other.uid}/a.png`, 'icons/a.png', 'events/1/rooms/a.png', 'a.png'].map((path) =>
      uploadBytes(ref(storage, path), bytes.slice(0, 10)).then(
        () => 'stored',
        (error: { code: string }) => error.code,
      ),
    ),
  );
  expect(new Set(codes)).toEqual(new Set(['storage/unauthorized']));
  for (const name of [`userprofile/${uid}/../../x`, `userprofile/${uid}/..%5Cx`, '..%2F..%2Fpackage.json']) {
    // Decoding and encoding again leaves every slash as %2F. With bare slashes, fetch would
    // resolve the ".." itself and the server would never see it.
    const answer = await fetch(
      `http://127.0.0.1:${port}${storageRoot}${encodeURIComponent(decodeURIComponent(name))}?alt=media`,
    );
    expect(answer.status).toBe(400);
  }
});

test('a guest who sends files and deletes them again all day is stopped, though nothing of it is kept', async () => {
  // Others have sent much from this address before.
  maySend({ caller: { uid: '-1', guest: true }, machine: '127.0.0.1' }, 500 * 2 ** 20);
  const { storage, uid } = await enter();
  const place = ref(storage, `userprofile/${uid}/again.mp4`);
  // Deleting frees the room on disk but doesn't take back what was sent: five rounds of 1,000,000
  // bytes pass, and the sixth is refused.
  const sendAndDelete = () => uploadBytes(place, bytes).then(() => deleteObject(place));
  for (let i = 0; i < 5; i++) await sendAndDelete();
  await expect(sendAndDelete()).rejects.toThrow();
});
