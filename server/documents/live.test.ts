/*
 * Checks that what watchers hear of a live query adds up to a fresh selection from the table, and
 * that two askers can share one reading. `shuffle` stores a random group first and only then hands
 * it to the sets. The table outlives each test while the sets are made anew, so later tests also
 * find the documents that earlier ones left.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate as turn } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { openStore, type Store } from '../store';
import type { Change } from './drafts';
import { LiveSets } from './live';
import { selectResults } from './query';
import { queryOf } from './question';
import { DocumentTable } from './table';
import { fromFields } from './value';
import { Version } from './version';

// Made-up collections have no index.
vi.hoisted(() => delete process.env.HOSTED_INDEXES);

let folder: string;
let store: Store;
let table: DocumentTable;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'live-'));
  store = openStore(folder);
  table = new DocumentTable(store);
});
afterAll(async () => {
  await store.close();
  await rm(folder, { recursive: true });
});

let seed = 5;
/**
 * The first remainder renews the seed, the second brings it into 0 to `limit` - 1: from 5 the seed
 * becomes 84035, and `below(60)` gives 35.
 */
const below = (limit: number) => (seed = (seed * 16807) % 2147483647) % limit;

let time = 0;
/** Some documents get another number or go, as one group. */
function shuffle(sets: LiveSets, count: number, many: number): void {
  const changes: Change[] = [];
  store.atomically(() => {
    for (let i = 0; i < count; i++) {
      const path = `crowd/${below(many)}`;
      const before = table.get(path);
      const fields = fromFields({ n: below(1000), on: below(4) > 0 });
      const after = below(5) ? new Version(path, { fields, created: 1, updated: ++time }) : undefined;
      table.put(path, after?.stored, before?.stored);
      // A path drawn twice stands here twice; `apply` keeps the later change.
      changes.push({ path, before, after });
    }
  });
  sets.apply(changes);
}

test.each([
  ['a small collection', 60],
  ['one that takes long to read', 20_000],
])('what a live query tells adds up to its results: %s', async (_, many) => {
  const sets = new LiveSets(table);
  shuffle(sets, many, many);
  // A limit makes the set a `LiveWindow`, without one it is a `LiveQuery`. With limit 3 the window
  // reads up to 2 * 3 + 20 = 26 documents ahead.
  const questions = [
    { where: [['on', '==', true]] },
    { orderBy: [['n']], limit: 10 },
    { where: [['on', '==', true]], orderBy: [['n', 'desc']], limit: 3 },
  ] as const;
  const watches = questions.map((question) => {
    const query = queryOf('crowd', question as never);
    const heard = new Map<string, number>();
    const present = () => {
      watch.live.results.forEach(({ path, updated }) => heard.set(path, updated));
      watch.catchUp();
    };
    const notify = () => {
      for (const [path, version] of watch.live.since(watch.seen))
        if (version) heard.set(path, version.updated);
        else heard.delete(path);
      watch.catchUp();
    };
    const watch = sets.watchQuery(JSON.stringify(question), query, { notify, ready: present });
    // A reading that ends within `watchQuery` settles before this watcher is added, so `ready` is
    // not called for it and the first results must be fetched here.
    if (watch.live.ready) present();
    return { query, heard, watch };
  });
  for (let round = 0; round < 60; round++) {
    shuffle(sets, 1 + below(30), many);
    if (round % 3 === 0) await turn();
  }
  for (const { query, heard, watch } of watches) {
    const expected = selectResults(query, table.list('crowd')).map(({ path, updated }) => [path, updated]);
    const sorted = (entries: Iterable<unknown>) => [...entries].map(String).sort();
    // A window that reads its collection again stays `ready` meanwhile, so this alone doesn't show
    // that all changes were heard; hence the second wait.
    await vi.waitFor(() => expect(watch.live.ready).toBe(true));
    await vi.waitFor(() => expect(sorted(heard)).toEqual(sorted(expected)));
    watch.end();
  }
});

test('who joins a reading and sees it end at once finds the results there, and breaks nothing for others', async () => {
  const sets = new LiveSets(table);
  shuffle(sets, 60, 60);
  const query = queryOf('crowd', {});
  const ask = (whose: string, ready: () => void) =>
    sets.watchQuery('all', query, { notify: () => undefined, ready }, { whose, wantsTooMuch: false });
  await turn();
  let time = 0;
  // Each look at the clock moves it on by 4 ms, so the reading runs out of time before it is done.
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => (time += 4));
  const first = vi.fn(() => {
    throw new Error('This is a test.');
  });
  const { live } = ask('ana', first);
  expect(live.ready).toBe(false);
  // There is time again.
  clock.mockImplementation(() => 0);
  const second = vi.fn();
  // Joining reads on and finishes the set before the second watcher is added. Only the first one's
  // `ready` is called, and what it throws is caught without becoming the set's fault.
  expect(ask('bia', second).live).toBe(live);
  clock.mockRestore();
  expect([live.ready, live.fault, live.results.size]).toEqual([
    true,
    undefined,
    [...table.list('crowd')].length,
  ]);
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([1, 0]);
});
