/*
 * Tries the hosted store's limits, which are checked here without that store: which queries need
 * an index, and how many index entries a document may have. Both rest on the index file named in
 * `HOSTED_INDEXES`, as without it neither check refuses anything.
 */
import { expect, test } from 'vitest';
import type { Question } from '../contracts';
import { checkEntries, type Indexes } from './hosted-limits';
import { queryOf } from './question';

/** These are asked of the stored indexes. */
test.each<[answered: boolean, collection: string, question: Question]>([
  [true, 'rooms', { where: [['event', '==', '1'], ['user', '==', 'ana']] }], // prettier-ignore
  [true, 'rooms', { where: [['name', '>', 'a']], orderBy: [['name', 'desc']] }],
  [false, 'rooms', { where: [['event', '==', '1']], orderBy: [['name']] }],
  [false, 'rooms', { where: [['event', '==', '1'], ['name', '>', 'a']] }], // prettier-ignore
  [true, 'ledger', { where: [['parties', 'array-contains', 'ana']], orderBy: [['at', 'desc']] }],
  [true, 'ledger', { where: [['parties', 'array-contains', 'ana']], orderBy: [['at', 'asc']] }],
  [false, 'ledger', { where: [['parties', '==', 'ana']], orderBy: [['at', 'desc']] }],
  [false, 'ledger', { orderBy: [['at', 'desc'], ['parties']] }], // prettier-ignore
])('the hosted store answers: %s, %s %j', (answered, collection, question) => {
  // Building the query is enough to have it checked; no document is read. Both orders of `at` can
  // share one index, since it may be read backwards.
  const ask = () => queryOf(collection, question);
  if (answered) ask();
  else expect(ask).toThrow(/needs an index/);
});

// Every value counts twice and each list element once more: 2 for `name`, 2 + 41000 for
// `collisions`, together 41004.
test('a large room is stored as long as its large parts have no index', () => {
  const values = Array.from({ length: 41_000 }, (_, at) => ({ integerValue: String(at) }));
  const room = { name: { stringValue: 'Hall' }, collisions: { arrayValue: { values } } };
  const store = (known?: Indexes) => () => checkEntries('rooms/1', room, known);
  expect(store()).not.toThrow();
  expect(store({ indexes: [], fieldOverrides: [] })).toThrow(/41004 index entries/);
});
