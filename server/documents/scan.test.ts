/*
 * Tries out, on a real store in a temporary folder, what a list leaves out when its documents
 * weigh too much together. Three keepers fill one collection through the table and the quota, then
 * a reading with a weight limit goes through it. What is missing afterwards has to come from the
 * keeper of the many small records, not from those with fewer but heavier ones.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { MOST_READ } from '../fairness/budget';
import { Quota } from '../fairness/quota';
import { openStore, type Store } from '../store';
import { queryOf } from './question';
import { Reading } from './scan';
import { DocumentTable } from './table';
import { fromFields } from './value';

let folder: string;
let store: Store;
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'scan-'));
  store = openStore(folder);
});
// The store is closed first, since its files lie in the folder that is then removed.
afterAll(async () => {
  await store.close();
  await rm(folder, { recursive: true });
});

test('whoever fills a place with many small records pushes nobody else’s out of the list, however heavy', async () => {
  const quota = new Quota(store);
  const table = new DocumentTable(store, quota);
  const fill = (uid: string | undefined, many: number, size: number) =>
    store.atomically(() => {
      for (let n = 0; n < many; n++) {
        const path = `things/${uid}${n}`;
        const stored = { fields: fromFields({ text: 'x'.repeat(size) }), created: 1, updated: 1 };
        table.put(path, stored, undefined);
        // Without a uid nobody is charged, and the paths begin with `things/undefined`.
        const payer = uid && { caller: { uid, guest: false }, machine: '' };
        quota.note('records', [{ place: path, size }], payer || undefined);
      }
    });
  fill('ana', 20, 50_000);
  fill(undefined, 5, 90_000);
  // MOST_READ / 1000 texts of 1000 characters reach the limit by themselves, so with the other
  // 1,450,000 characters something has to go.
  fill('leo', MOST_READ / 1000, 1000);
  // The ledger goes to the disk with it.
  await store.soon(() => undefined);
  const reading = new Reading(queryOf('things', {}), table, Infinity, MOST_READ);
  // One call may stop when its time is up; true means that the end was reached.
  while (!reading.advance());
  const shown = (whose: string) => reading.results.filter(({ path }) => path.startsWith(`things/${whose}`));
  expect([shown('ana').length, shown('undefined').length]).toEqual([20, 5]);
  // Leo loses records, but not all of them.
  expect(shown('leo').length).toBeGreaterThan(1000);
});
