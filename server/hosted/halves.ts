import { isDeepStrictEqual } from 'node:util';
import { besides } from '../../src/catalogue';
import type { CompanyDocument } from '../../src/model/company';
import type { Fields, Question, Step } from '../contracts';
import { collectionOf, idOf } from '../documents/paths';
import { selectResults } from '../documents/query';
import { queryOf } from '../documents/question';
import { fromFields } from '../documents/value';
import { Version } from '../documents/version';
import { shownToStrangers } from '../rules/documents/strangers';

export type Reading = Pick<Step, 'get' | 'query'>;

const restOf = (path: string) => `${besides(collectionOf(path))}/${idOf(path)}`;

/** Everything that is stored of a document, by path; undefined where something is to go. */
export function partsOf(path: string, fields: Fields | undefined): [path: string, fields?: Fields][] {
  const show = shownToStrangers(path);
  if (!show) return [[path, fields]];
  const shown = fields && show(fields);
  const hidden = Object.entries(fields ?? {}).filter(
    ([name, value]) => value !== undefined && !isDeepStrictEqual(value, shown?.[name]),
  );
  const rest = hidden.length ? Object.fromEntries(hidden) : undefined;
  return [[path, shown], [restOf(path), rest], ...staffOf(path, fields)];
}

/** Rules look up who administers a company. They can't search its list of people. */
function staffOf(path: string, fields: Fields | undefined): [path: string, fields?: Fields][] {
  if (collectionOf(path) !== 'companies') return [];
  const { workers = [] } = (fields ?? {}) as CompanyDocument;
  const admins = workers.filter(({ admin }) => admin).map(({ uid }) => uid);
  return [[`company-staff/${idOf(path)}`, fields && { admins }]];
}

/** Reads both halves as one. */
export function readingFrom(from: Reading): Reading {
  // The rest comes second: it is never older than what was shown.
  const get: Reading['get'] = async (path) => {
    const shown = await from.get(path);
    return shown && shownToStrangers(path) ? { ...shown, ...(await from.get(restOf(path))) } : shown;
  };
  return {
    get,
    async query(collection, question) {
      const show = shownToStrangers(collection);
      if (!show) return from.query(collection, question);
      const isHidden = (field: string) => {
        const name = field.split('.')[0]!;
        return name !== '__name__' && !(name in show({ [name]: '' }));
      };
      const hidden = (question.where ?? []).filter(([field]) => isHidden(field));
      if (!hidden.length) return joined(from, collection, await from.query(collection, question));
      const found = await from.query(besides(collection), { where: hidden });
      const whole = await Promise.all(
        [...found.keys()].map(async (id) => [id, await get(`${collection}/${id}`)] as const),
      );
      return among(whole, collection, question);
    },
  };
}

/** So many are read one by one; for more, it takes less time to read all. */
const few = 20;

async function readAll(from: Reading, collection: string, ids: readonly string[]) {
  if (ids.length > few) return from.query(collection, {});
  return new Map(
    await Promise.all(ids.map(async (id) => [id, await from.get(`${collection}/${id}`)] as const)),
  );
}

/** Documents of which the shown half is known, with the rest. */
async function joined(from: Reading, collection: string, found: ReadonlyMap<string, Fields>) {
  const ids = [...found.keys()];
  const rests = await readAll(from, besides(collection), ids);
  return new Map(ids.map((id): [string, Fields] => [id, { ...found.get(id), ...rests.get(id) }]));
}

/**
 * The same, with both halves of one moment: the shown one was no other after the rest had been read. What has gone
 * meanwhile is left out.
 */
export async function joinedAtOnce(from: Reading, collection: string, found: ReadonlyMap<string, Fields>) {
  const whole = new Map<string, Fields>();
  for (let open = found; open.size;) {
    const both = await joined(from, collection, open);
    const now = await readAll(from, collection, [...open.keys()]);
    const moved = new Map<string, Fields>();
    for (const [id, shown] of open) {
      const after = now.get(id);
      if (isDeepStrictEqual(after, shown)) whole.set(id, both.get(id)!);
      else if (after) moved.set(id, after);
    }
    open = moved;
  }
  return whole;
}

function among(
  documents: readonly (readonly [id: string, fields: Fields | undefined])[],
  collection: string,
  question: Question,
): Map<string, Fields> {
  const known = new Map(documents);
  const versions = documents.flatMap(([id, fields]) =>
    fields
      ? [new Version(`${collection}/${id}`, { fields: fromFields(fields), created: 0, updated: 0 })]
      : [],
  );
  const results = selectResults(queryOf(collection, question), versions);
  return new Map(results.map(({ path }) => [idOf(path), known.get(idOf(path))!]));
}
