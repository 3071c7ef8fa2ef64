import { checkCount } from '../fairness/many';
import { compareValues, rankOf } from './compare';
import { invalid } from './errors';
import { isQuery } from './form';
import { checkIndex } from './hosted-limits';
import {
  compileFilter,
  comparable,
  countConditions,
  fieldsIn,
  reader,
  requiredComparisons,
  type FieldFilter,
  type Filter,
  type Test,
} from './filter';
import { fieldPath, splitName } from './paths';
import { normalValue, type Value } from './value';
import type { Version } from './version';

interface Cursor {
  values?: Value[];
  before?: boolean;
}
type Count = number | { value: number };
export interface StructuredQuery {
  from?: { collectionId: string; allDescendants?: boolean }[];
  where?: Filter;
  orderBy?: { field: { fieldPath: string }; direction?: string }[];
  startAt?: Cursor;
  endAt?: Cursor;
  limit?: Count;
}

/** A client's query, ready to run. */
export interface Query {
  collection: string;
  /** Whether a document of the collection is one of the results, limits aside. */
  matches: Test;
  compare(a: Version, b: Version): number;
  limit: number;
  /** The server's own code wants the first by name, or those after one: nobody reads the rest. */
  after?: string;
  /** Comparisons that every result passes, for finding a short way to them. */
  required: FieldFilter[];
  /** Top fields whose value the asker knows already: each result has exactly it. */
  known: string[];
  /** Top fields that the results would tell something about. */
  revealed: string[];
}

interface Order {
  path: string;
  read(version: Version): Value | undefined;
  sign: 1 | -1;
}

/** The same for what a client has sent, in whatever form that is. */
export function readQuery(parent: unknown, query: unknown): Query {
  if (!isQuery(query)) throw invalid('The query is not written as queries are.');
  const { where, orderBy = [], startAt, endAt } = query as StructuredQuery;
  const ends = [startAt, endAt].flatMap((cursor) => cursor?.values ?? []);
  checkCount('conditions', countConditions(where) + orderBy.length + ends.length);
  return compileQuery(String(parent), query as StructuredQuery);
}

export function compileQuery(parent: string, query: StructuredQuery): Query {
  const from = query.from?.[0];
  if (!from?.collectionId || from.allDescendants || query.from!.length > 1) {
    throw invalid('A query reads exactly one collection.');
  }
  const { path } = splitName(parent);
  const orders = readOrders(query.orderBy ?? []);
  checkIndex(query);
  const required = requiredComparisons(query.where);
  const known = required.filter(({ op }) => op === 'EQUAL').map(({ field }) => topField(field.fieldPath));
  const tests: Test[] = [];
  if (query.where) tests.push(compileFilter(query.where));
  // A document without the field that orders the results is none of them.
  for (const { path, read } of orders)
    if (path !== '__name__') tests.push((version) => read(version) !== undefined);
  if (query.startAt)
    tests.push(cursorTest(orders, query.startAt, (order, before) => (before ? order >= 0 : order > 0)));
  if (query.endAt)
    tests.push(cursorTest(orders, query.endAt, (order, before) => (before ? order < 0 : order <= 0)));
  return {
    collection: path ? `${path}/${from.collectionId}` : from.collectionId,
    matches: (version) => tests.every((test) => test(version)),
    compare: (a, b) => compareBy(orders, a, b),
    limit: countOf(query.limit),
    required: [...required, ...requiredByCursors(query)],
    known,
    revealed: [...fieldsIn(query.where), ...orders.map((order) => order.path)]
      .map(topField)
      .filter((name) => !known.includes(name)),
  };
}

/** Between two values of one kind lie only others of it: then cursors are as good as comparisons. */
function requiredByCursors({ orderBy, startAt, endAt }: StructuredQuery): FieldFilter[] {
  const order = orderBy?.[0];
  const [start, end] = [startAt?.values?.[0], endAt?.values?.[0]];
  if (!order || !start || !end || rankOf(start) !== rankOf(end)) return [];
  const { field, direction } = order;
  const [low, high] = direction === 'DESCENDING' ? [end, start] : [start, end];
  return [
    { field, op: 'GREATER_THAN_OR_EQUAL', value: low },
    { field, op: 'LESS_THAN_OR_EQUAL', value: high },
  ];
}

const topField = (path: string) => (path === '__name__' ? path : fieldPath(path)[0]!);

function countOf(limit: Count | undefined): number {
  if (limit === undefined || limit === null) return Infinity;
  return typeof limit === 'number' ? limit : limit.value;
}

function readOrders(orderBy: NonNullable<StructuredQuery['orderBy']>): Order[] {
  const orders = orderBy.map(({ field: { fieldPath }, direction }): Order => {
    return { path: fieldPath, read: reader(fieldPath), sign: direction === 'DESCENDING' ? -1 : 1 };
  });
  const paths = orders.map(({ path }) => path);
  if (new Set(paths).size < paths.length) throw invalid('A query cannot be ordered by one field twice.');
  if (paths.slice(0, -1).includes('__name__'))
    throw invalid('Nothing is left to order after the documents’ names.');
  // Equal documents are ordered by their names, in the direction of the last field.
  if (orders.some(({ path }) => path === '__name__')) return orders;
  return [...orders, { path: '__name__', read: reader('__name__'), sign: orders.at(-1)?.sign ?? 1 }];
}

function compareBy(orders: Order[], a: Version, b: Version): number {
  for (const { read, sign } of orders) {
    const order = compareValues(read(a)!, read(b)!);
    if (order) return order * sign;
  }
  return 0;
}

function cursorTest(
  orders: Order[],
  cursor: Cursor,
  holds: (order: number, before: boolean) => boolean,
): Test {
  const values = (cursor.values ?? []).map((value, i) =>
    comparable(orders[i]?.path ?? '', normalValue(value)),
  );
  if (values.length > orders.length) throw invalid('A cursor has more values than the query has orders.');
  return (version) => {
    let order = 0;
    for (let i = 0; i < values.length && !order; i++) {
      const found = orders[i]!.read(version);
      if (!found) return false;
      order = compareValues(found, values[i]!) * orders[i]!.sign;
    }
    return holds(order, cursor.before ?? false);
  };
}

/** The results among all documents of the collection. */
export function selectResults(query: Query, documents: Iterable<Version>): Version[] {
  const results: Version[] = [];
  for (const version of documents) if (query.matches(version)) results.push(version);
  results.sort(query.compare);
  return query.limit < results.length ? results.slice(0, query.limit) : results;
}
