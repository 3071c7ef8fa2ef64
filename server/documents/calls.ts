import type { Caller } from '../contracts';
import type { Access } from './access';
import { timeText } from './clock';
import type { Commits } from './commits';
import { invalid } from './errors';
import { areTexts } from './form';
import { documentPath, splitName } from './paths';
import { readQuery } from './query';
import { scan } from './scan';
import type { DocumentTable } from './table';
import { readWrites } from './write';
import { committedWire } from './writes';

export interface CallContext {
  table: DocumentTable;
  commits: Commits;
  access: Access;
  caller: Caller | undefined;
  /** The document or root under which a query runs, as a full name. */
  parent: string;
}
type Body = Record<string, unknown>;
type Call = (context: CallContext, body: Body) => Promise<string> | string;

/** The single requests, by the word after the colon of their address. Each answers a JSON text. */
export const calls: Record<string, Call> = {
  async commit({ commits, caller }, body) {
    return JSON.stringify(committedWire(await commits.byCaller(readWrites(body.writes), caller)));
  },

  batchGet({ table, access, caller, commits }, body) {
    const readTime = timeText(commits.clock.next());
    const { documents = [] } = body;
    if (!areTexts(documents)) throw invalid('The documents are not named as documents are.');
    const answers = documents.map((name) => {
      const path = documentPath(name);
      const view = access.viewOf(caller, path);
      const version = table.get(path);
      const found = version && `"found":${view(version, true).wire(splitName(name).root)}`;
      return `{${found ?? `"missing":${JSON.stringify(name)}`},"readTime":"${readTime}"}`;
    });
    return `[${answers.join(',')}]`;
  },

  async runAggregationQuery({ table, access, caller, parent, commits }, body) {
    const { structuredQuery = {}, aggregations = [] } = (body.structuredAggregationQuery ?? {}) as {
      structuredQuery?: unknown;
      aggregations?: { alias: string; count?: object }[];
    };
    const query = readQuery(parent, structuredQuery);
    access.viewOf(caller, query.collection, query);
    if (
      !Array.isArray(aggregations) ||
      aggregations.some((one) => !one?.count || typeof one.alias !== 'string')
    )
      throw invalid('Only counting is supported.');
    const integerValue = String((await scan(query, table)).length);
    const aggregateFields = Object.fromEntries(aggregations.map(({ alias }) => [alias, { integerValue }]));
    return JSON.stringify([{ result: { aggregateFields }, readTime: timeText(commits.clock.next()) }]);
  },
};
