/*
 * Checks that looking documents up through the index gives the same results as reading the whole
 * collection. One table is filled once with values that are hard to keep in order, and each
 * comparison is then asked with every one of them. The store is real and lies in a temporary
 * folder.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { FieldValue } from '../contracts';
import { openStore, type Store } from '../store';
import { compileQuery, selectResults } from './query';
import { DocumentTable } from './table';
import { fromPlain } from './value';

let folder: string;
let store: Store;
let table: DocumentTable;

/**
 * Neighbours that a careless key would mix up: beginnings of one another, separators inside the
 * text, and long strings that differ only in their last character. '😀' sorts before U+FF5E by
 * UTF-16 units but after it by code points.
 */
const values: FieldValue[] = [
  ...[
    '',
    ' ',
    'ANA',
    'ANA\tB',
    'ANA/B',
    'ANA//B',
    'ANAÍS',
    'ANB',
    '\u{ff5e}',
    '😀',
    'x'.repeat(150),
    `${'x'.repeat(150)}y`,
  ],
  ...[-Infinity, -5.5, -5, -0, 0, 1e-9, 3, 1700000000000, Infinity],
  ...[null, true, ['ANA'], ['ANA', 'ANAÍS', 'ANB']],
];

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'table-'));
  store = openStore(folder);
  table = new DocumentTable(store);
  store.atomically(() =>
    values.forEach((value, id) => {
      const stored = { fields: { code: fromPlain(value) }, created: 1, updated: 1 };
      // Every document is first stored with another value, so the second `put` also has to take
      // the old index entries away.
      table.put(`events/${id}`, { ...stored, fields: { code: fromPlain('before') } }, undefined);
      table.put(`events/${id}`, stored, table.get(`events/${id}`)!.stored);
    }),
  );
});
afterAll(async () => {
  await store.close();
  await rm(folder, { recursive: true });
});

test.each([
  'EQUAL',
  'ARRAY_CONTAINS',
  'IN',
  'LESS_THAN',
  'LESS_THAN_OR_EQUAL',
  'GREATER_THAN',
  'GREATER_THAN_OR_EQUAL',
])('the index leads to every result of %s', (op) => {
  let fewer = 0;
  for (const value of values) {
    const wanted = fromPlain(value);
    // When the value is 'ANA', the list names it twice, yet the document may appear only once.
    const either = { arrayValue: { values: [wanted, fromPlain('ANA'), fromPlain('ANA\tB')] } };
    const filter = { field: { fieldPath: 'code' }, op, value: op === 'IN' ? either : wanted };
    const where = { fieldFilter: filter };
    const query = compileQuery('projects/p/databases/d/documents', {
      from: [{ collectionId: 'events' }],
      where,
    });
    // Both sides select and sort alike and differ only in where the documents come from, so a
    // difference means that the index missed one.
    const found = selectResults(query, table.candidates(query)).map(({ path }) => path);
    expect(found).toEqual(selectResults(query, table.list('events')).map(({ path }) => path));
    if ([...table.candidates(query)].length < values.length) fewer++;
  }
  // An index that always offered everything would pass the comparison above. Of the 25 values, at
  // least 13 must therefore lead to fewer candidates.
  expect(fewer).toBeGreaterThan(values.length / 2);
});
