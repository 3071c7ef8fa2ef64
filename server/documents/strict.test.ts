/*
 * Sends raw JSON calls to a running service and compares its answers with the results or error
 * codes expected of the hosted backend. Writes go through `commit`, and query results are checked
 * by their count alone. Documents stay from test to test, so the tests use different collections
 * or parents, and repeated cases write the same ids again.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startService } from './testing/service';

// Made-up collections have no index.
vi.hoisted(() => delete process.env.HOSTED_INDEXES);

const database = 'projects/demo/databases/(default)';
let service: Awaited<ReturnType<typeof startService>>;

beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

/**
 * Calls are asked at the root unless `place` names a document, with a leading slash, below which
 * to look. A refused call comes back as its status text, a successful one as the whole parsed
 * answer, so callers tell them apart by `typeof`.
 */
const ask = async (call: string, body: object, place = '') => {
  const address = `http://127.0.0.1:${service.port}/v1/${database}/documents${place}:${call}`;
  const headers = { Authorization: 'Bearer ana' };
  const answer = await fetch(address, { method: 'POST', headers, body: JSON.stringify(body) });
  // What comes back is the hosted backend's own form, different for each call.
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  const result = (await answer.json()) as any;
  return (result.error?.status as string | undefined) ?? result;
};
const name = (path: string) => `${database}/documents/${path}`;
const commit = (...writes: object[]) => ask('commit', { writes });
const write = (path: string, fields: object) => ({ update: { name: name(path), fields } });
/**
 * The length counts signs, not bytes. An 'é' takes two bytes in UTF-8, so 600,000 of them make
 * 1,200,000 bytes, while 1,048,000 times 'x' stays just below 1,048,576.
 */
const text = (length: number, sign = 'x') => ({ stringValue: sign.repeat(length) });

const count = async (query: object, place = '') => {
  const structuredQuery = { from: [{ collectionId: 'values' }], ...query };
  const answer = await ask('runAggregationQuery', aggregation(structuredQuery), place);
  // Integers travel as text in this format, which is why the expected counts are '1' and not 1.
  return typeof answer === 'string' ? answer : answer[0].result.aggregateFields.all.integerValue;
};
/**
 * The alias is the key under which `count` finds the number in the answer.
 */
const aggregation = (structuredQuery: object) => ({
  structuredAggregationQuery: { structuredQuery, aggregations: [{ alias: 'all', count: {} }] },
});

/**
 * Each number takes about 21 characters of JSON, so 100,000 of them make a request of some 2.1 MB
 * that must still be accepted: the length of the request is not the size of the document.
 */
const numbers = (length: number) => ({
  arrayValue: { values: Array.from({ length }, () => ({ integerValue: '1' })) },
});
/**
 * All entries are one and the same object, which does no harm because it is only turned into JSON.
 * 19,000 walls hold 95,000 numbers.
 */
const walls = (length: number) => {
  const side = { integerValue: '1' };
  return Array<object>(length).fill({
    mapValue: { fields: { h: side, v: side, w: side, x: side, y: side } },
  });
};
const at = (timestampValue: string) => ({ t: { timestampValue } });

test.each([
  ['a megabyte of plain text', write('sizes/1', { a: text(1_048_000) }), true],
  ['more than that in accented letters', write('sizes/2', { a: text(600_000, 'é') }), false],
  ['a hundred thousand numbers', write('sizes/3', { a: numbers(100_000) }), true],
  [
    'all walls that fit into a room',
    write('sizes/7', { a: { arrayValue: { values: walls(19_000) } } }),
    true,
  ],
  ['a reserved id', write('sizes/__4__', {}), false],
  ['a reserved field', write('sizes/5', { __a__: text(1) }), false],
  ['the year 10000', write('sizes/6', at('+010000-01-01T00:00:00Z')), false],
  ['no kind of change', {}, false],
])('whether it may be stored: %s', async (_, change, stored) => {
  const answer = await commit(change);
  // Compares the exact code, so a change refused for some other reason fails the test too.
  expect(typeof answer === 'string' ? answer : 'stored').toBe(stored ? 'stored' : 'INVALID_ARGUMENT');
});

test.each([
  ['1969-12-31T23:59:59.5Z', '1969-12-31T23:59:59.500000Z'],
  ['9999-12-31T23:59:59.999999999Z', '9999-12-31T23:59:59.999999Z'],
  ['0001-01-01T00:00:00.000001Z', '0001-01-01T00:00:00.000001Z'],
])('the time %s comes back', async (sent, kept) => {
  await commit(write('times/1', at(sent)));
  const [{ found }] = await ask('batchGet', { documents: [name('times/1')] });
  // Times keep six digits after the point. Further digits are cut, not rounded: rounding
  // 23:59:59.999999999 up would lead into the year 10000, which may not be stored.
  expect(found.fields.t.timestampValue).toBe(kept);
});

const where = (op: string, value: unknown) => ({
  where: { fieldFilter: { field: { fieldPath: 'n' }, op, value } },
});
const list = (...values: object[]) => ({ arrayValue: { values } });
const order = (...paths: string[]) => ({ orderBy: paths.map((fieldPath) => ({ field: { fieldPath } })) });
/**
 * `nothing` is a null written as a value. A bare null in its place is no value at all, and the
 * query is refused.
 */
const [nothing, notANumber, one] = [{ nullValue: null }, { doubleValue: 'NaN' }, { integerValue: '1' }];

test.each([
  ['in [null, 1]', where('IN', list(nothing, one)), '1'],
  ['in [NaN]', where('IN', list(notANumber)), '0'],
  ['not in [null]', where('NOT_IN', list(nothing)), '0'],
  ['not in [1]', where('NOT_IN', list(one)), '2'],
  ['<= 2', where('LESS_THAN_OR_EQUAL', { integerValue: '2' }), '1'],
  ['contains null', where('ARRAY_CONTAINS', nothing), '0'],
  ['= nothing at all', where('EQUAL', null), 'INVALID_ARGUMENT'],
  ['an unknown comparison', where('constructor', one), 'INVALID_ARGUMENT'],
  ['one order twice', order('n', 'n'), 'INVALID_ARGUMENT'],
  ['an order after the name', order('__name__', 'n'), 'INVALID_ARGUMENT'],
])('a query %s', async (_, query, expected) => {
  // Comparisons pass over null and NaN: '<= 2' finds only c, and 'in [NaN]' finds nothing. 'Not in
  // [1]' finds b and d but not a, whose value is null. 'Contains null' does not even find d.
  const values = { a: nothing, b: notANumber, c: one, d: list(nothing) };
  await commit(...Object.entries(values).map(([id, n]) => write(`values/${id}`, { n })));
  expect(await count(query)).toBe(expected);
});

test('documents below one with odd signs in its name are counted', async () => {
  await commit(write('odd/a@b#c&d/values/1', {}));
  // Unencoded, the '#' would start a fragment, and the rest of the address with the name of the
  // call would never be sent. The documents in `values` at the root must not be counted here.
  expect(await count({}, `/odd/${encodeURIComponent('a@b#c&d')}`)).toBe('1');
});

test('a change after a deletion in one group is refused as hosted', async () => {
  await commit(write('gone/1', {}));
  // The document exists before the group is sent, so the condition fails only because of the
  // deletion ahead of it.
  const changed = { ...write('gone/1', {}), currentDocument: { exists: true } };
  expect(await commit({ delete: name('gone/1') }, changed)).toBe('INVALID_ARGUMENT');
});
