/*
 * Runs the store on a real temporary folder, made anew for each test. The hook after each test
 * closes whatever `store` holds then, so a test that closes or breaks the store has to leave an
 * open one in that variable.
 */
import { statSync } from 'node:fs';
import { mkdir, mkdtemp, rm, truncate, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { FolderInUse, openStore, type Store } from '.';
import { Damaged } from './damage';

let folder: string;
let store: Store;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'store-'));
  store = openStore(folder);
});
afterEach(async () => {
  await store.close();
  await rm(folder, { recursive: true });
});

test('of steps that go to the disk together, a failed one takes back its own writes only', async () => {
  const table = store.table<number>('numbers');
  const put = (key: string, more?: () => void) => store.soon(() => void (table.putSync(key, 1), more?.()));
  const failing = put('half', () => {
    table.putSync('a', 2);
    throw new Error('no');
  });
  // The failing step was asked for first, so it runs before 'a' and 'b', though it stands second
  // here. All three wait for the same flush and share one transaction.
  const results = await Promise.allSettled([
    put('a'),
    failing,
    put('b', () => expect(table.get('a')).toBe(1)),
  ]);
  expect(results.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'fulfilled']);
  expect([...table.getKeys()]).toEqual(['a', 'b']);
});

test('what waits when the store closes is still written', async () => {
  // The step would wait for `setImmediate`, but `close()` is called before that and flushes the
  // queue itself.
  const writing = store.soon(() => store.table<number>('numbers').putSync('late', 1));
  await store.close();
  await writing;
  store = openStore(folder);
  expect(store.table('numbers').get('late')).toBe(1);
});

test('where people’s files lie, a database that has lost everything is no new one', async () => {
  const files = join(folder, 'files');
  const open = () => (store = openStore(folder));
  // An empty files folder goes with a new database, a single photo in it doesn't. Truncating to
  // nothing makes the database count as new.
  for (const photos of [[], ['photo']]) {
    await store.close();
    await mkdir(files, { recursive: true });
    for (const photo of photos) await writeFile(join(files, photo), 'x');
    await truncate(join(folder, 'store', 'data.mdb'));
    if (photos.length) expect(open).toThrow(Damaged);
    else open();
  }
  // A failed opening leaves the closed store in `store`. Without files the empty database may be
  // planted again, which gives the last hook one to close.
  await rm(files, { recursive: true });
  open();
});

test.each([0.1, 0.5, 0.8])(
  'a database of which %f are left says so, and doesn’t end the server',
  async (left) => {
    const write = () => {
      for (let n = 0; n < 500; n++) store.table<string>('letters').putSync(`letter ${n}`, 'x'.repeat(900));
    };
    store.atomically(write);
    await store.close();
    const path = join(folder, 'store', 'data.mdb');
    await truncate(path, Math.floor(statSync(path).size * left));
    expect(() => openStore(folder)).toThrow(Damaged);
    await truncate(path, 0);
    store = openStore(folder);
  },
);

test('a folder serves one process at a time', async () => {
  // Somebody else's process, alive and at work a moment ago.
  await writeFile(join(folder, 'in-use'), String(process.ppid));
  // The parent's id differs from this process's own, and the file was written less than ten
  // seconds ago, so the mark counts as held.
  expect(() => openStore(folder)).toThrow(FolderInUse);
});
