/*
 * Turns the body of a single request into a JSON text. What is read or counted is first put before
 * the access rules, which throw when they refuse; a commit hands caller and machine on to the
 * commits instead. Bad input and too large requests end in a thrown error, never in half an
 * answer. Longer work runs in pieces on behalf of the caller's share.
 */
import { HEAVY, MOST_NAMED, MOST_READ, type Share } from '../fairness/budget';
import type { Caller } from '../contracts';
import { inPieces, isTimeUp } from '../fairness/turns';
import type { Access } from './access';
import { timeText } from './clock';
import type { Commits } from './commits';
import { invalid, tooMuch } from './errors';
import { areTexts } from './form';
import { documentPath, splitName } from './paths';
import { readQuery } from './query';
import { count } from './scan';
import type { DocumentTable } from './table';
import { readWrites } from './write';
import { committedWire } from './writes';

export interface CallContext {
  table: DocumentTable;
  commits: Commits;
  access: Access;
  caller: Caller | undefined;
  share: Share;
  /** From where they ask. */
  machine: string;
  /** The document or root under which a query runs, as a full name. */
  parent: string;
}
type Body = Record<string, unknown>;
type Call = (context: CallContext, body: Body) => Promise<string | (string | Uint8Array)[]>;

/** The single requests, by the word after the colon of their address. Each answers a JSON text, perhaps in parts. */
export const calls: Record<string, Call> = {
  async commit({ commits, caller, machine }, body) {
    const done = await commits.byCaller(readWrites(body.writes), caller, machine);
    return JSON.stringify(committedWire(done));
  },

  async batchGet({ table, access, caller, commits, share }, body) {
    // Taken once before the first document is read, so that all answers carry the same time even
    // when they are made in several turns.
    const readTime = timeText(commits.clock.next());
    const { documents = [] } = body;
    if (!areTexts(documents)) throw invalid('The documents are not named as documents are.');
    if (documents.length > MOST_NAMED) throw tooMuch();
    const answers: (string | Uint8Array)[] = [];
    let read = 0;
    await inPieces(share.whose, () => {
      // The number of finished answers is also the place in the list, so a later turn goes on
      // where the last one stopped.
      for (let name; (name = documents[answers.length]) !== undefined;) {
        const path = documentPath(name);
        const view = access.viewOf(caller, path);
        const version = table.get(path);
        const found = version && `"found":${view(version, true).wire(splitName(name).root)}`;
        const answer = `${answers.length ? ',' : '['}{${found ?? `"missing":${JSON.stringify(name)}`},"readTime":"${readTime}"}`;
        // Turned into bytes here, where it can wait for its turn.
        answers.push(answer.length < HEAVY ? answer : Buffer.from(answer));
        // Counted after the document was added: the limit can be passed by one document, and then
        // the whole request fails.
        if ((read += answer.length) > MOST_READ) throw tooMuch();
        // Looked at only after an answer, so that each turn gets at least one document further.
        if (isTimeUp()) break;
      }
      return answers.length === documents.length;
    });
    // The opening bracket comes with the first answer; without any, both brackets are written
    // here.
    return answers.length ? [...answers, ']'] : '[]';
  },

  async runAggregationQuery({ table, access, caller, parent, commits, share }, body) {
    const { structuredQuery = {}, aggregations = [] } = (body.structuredAggregationQuery ?? {}) as {
      structuredQuery?: unknown;
      aggregations?: { alias: string; count?: object }[];
    };
    const query = readQuery(parent, structuredQuery);
    // Called for what it throws: a count shows no fields, so the view itself isn't needed, but
    // counting by a hidden field must be refused.
    access.viewOf(caller, query.collection, query);
    if (
      !Array.isArray(aggregations) ||
      aggregations.some((one) => !one?.count || typeof one.alias !== 'string')
    )
      throw invalid('Only counting is supported.');
    // Counted once for all aliases: with three results, `a` and `b` both get "3", as text.
    const integerValue = String(await count(query, table, share.whose));
    const aggregateFields = Object.fromEntries(aggregations.map(({ alias }) => [alias, { integerValue }]));
    return JSON.stringify([{ result: { aggregateFields }, readTime: timeText(commits.clock.next()) }]);
  },
};
