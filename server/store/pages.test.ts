/*
 * Checks that a paged reading yields the rows of its range once and in order, while other steps
 * are written between its pages.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openStore } from '.';
import { rowsOf } from './pages';

test('a reading goes on from page to page, and finds every row, while others write', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'pages-'));
  const store = openStore(folder);
  const table = store.table<number>('rows');
  const names = Array.from({ length: 200 }, (_, at) => `row${String(at).padStart(3, '0')}`);
  store.atomically(() => names.forEach((name, at) => table.putSync(name, at)));
  const rows = rowsOf(table, { start: 'row', end: 'rox' });
  const read = [store.atomically(() => rows.next().value!.key)];
  for (const { key } of rows) {
    read.push(key);
    // Writes come in after 50, 100, 150 and 200 names. The key 'another' sorts before 'row',
    // outside the range, so it mustn't turn up.
    if (read.length % 50 === 0) await store.soon(() => table.putSync('another', read.length));
  }
  expect(read).toEqual(names);
  await store.close();
  rmSync(folder, { recursive: true });
});
