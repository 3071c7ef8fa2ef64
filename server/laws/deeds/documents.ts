import { LiveQueryLine } from '../../hostile/live-query';
import { nameOf } from '../../hostile/town';
import { encodeFields } from '../../hostile/wire';
import type { Answer, Visitor } from '../visitor';
import type { Deeds, Write } from '.';

const root = nameOf('').slice(0, -1);

async function ask({ town, person }: Visitor, address: string, body: object): Promise<Answer> {
  const answer = await town.ask(address, { as: person, body });
  return { ok: answer.status === 200, text: JSON.stringify(answer.body) };
}

const commit = (who: Visitor, writes: object[]) => ask(who, `/v1/${root}:commit`, { writes });

export const write = (who: Visitor, writes: readonly Write[]): Promise<Answer> =>
  commit(
    who,
    writes.map(({ path, set, change }) => {
      const fields = set ?? change;
      if (!fields) return { delete: nameOf(path) };
      const update = { name: nameOf(path), fields: encodeFields(fields) };
      const fieldPaths = Object.keys(change ?? {}).map((name) => `\`${name}\``);
      return { update, ...(change && { updateMask: { fieldPaths } }) };
    }),
  );

export const read = (who: Visitor, path: string): Promise<Answer> =>
  ask(who, `/v1/${root}:batchGet`, { documents: [nameOf(path)] });

/** A collection as pages read it: by a live query. */
export async function list({ town, person }: Visitor, collection: string): Promise<Answer> {
  const query = await LiveQueryLine.open(town, person, collection);
  const text = await query.hearAll();
  await query.close();
  return { ok: text.includes('"CURRENT"'), text };
}

/** What differs is told as `DIFFERS`. */
export async function compare(who: Visitor, { by, path }: Deeds['compare']): Promise<Answer> {
  if ((await read(who, path)).ok) return { ok: true, text: '' };
  const answers: string[] = [];
  for (const name of [path, `${path}-not-there`]) {
    const { ok, text } = await askAbout(who, by, name);
    answers.push(`${ok} ${text.replaceAll(name, 'IT').replace(/"(readTime|commitTime)":"[^"]*"/g, '')}`);
  }
  const [there, missing] = answers;
  return {
    ok: true,
    text: there === missing ? '' : `DIFFERS ${there!.slice(0, 200)} / ${missing!.slice(0, 200)}`,
  };
}

function askAbout(who: Visitor, by: Deeds['compare']['by'], path: string): Promise<Answer> {
  if (by === 'read') return read(who, path);
  if (by === 'count') return count(who, path);
  const condition = by !== 'verify' && { currentDocument: { exists: by === 'exists' } };
  return commit(who, [{ verify: nameOf(path), ...condition }]);
}

/** How many of its collection have that id. */
function count(who: Visitor, path: string): Promise<Answer> {
  const parts = path.split('/');
  parts.pop();
  const collectionId = parts.pop()!;
  const field = { fieldPath: '__name__' };
  const value = { referenceValue: nameOf(path) };
  const structuredQuery = { from: [{ collectionId }], where: { fieldFilter: { field, op: 'EQUAL', value } } };
  const aggregations = [{ alias: 'there', count: {} }];
  return ask(who, `/v1/${[root, ...parts].join('/')}:runAggregationQuery`, {
    structuredAggregationQuery: { structuredQuery, aggregations },
  });
}
