import type { Accounts, Documents, RequestHandler } from '../contracts';
import { Access } from '../documents/access';
import { faultOf, invalid } from '../documents/errors';
import { areTexts } from '../documents/form';
import { queryOf } from '../documents/question';
import { readWrites } from '../documents/write';
import { documentRules } from '../rules/documents';
import { answer, parseObject, readBody, sendJson } from '../web/http';
import { LookedUp } from './looked-up';
import { writeFor } from './write';

/** A document may have a megabyte, and a step several of them. */
const largest = 12_000_000;

/**
 * The door by which pages reach documents that the hosted store's own rules can't judge: ours do. `stored` are the
 * documents as they are stored, however old their form is.
 */
export function serveDoor(stored: Documents, accounts: Pick<Accounts, 'callerOf'>): RequestHandler {
  return (request, response, url) => {
    if (url.pathname !== '/door' || request.method !== 'POST') return false;
    return answer(request, response, async () => {
      const caller = await accounts.callerOf(request);
      const { reads, writes, search } = parseObject(await readBody(request, largest));
      try {
        if (search) return sendJson(response, await find(search));
        await writeFor(stored, caller, { reads: readWrites(reads), writes: readWrites(writes) });
        sendJson(response, {});
      } catch (error) {
        throw faultOf(error);
      }

      /** Where somebody may look a document up by a field that they don't see: the ids of those that have the value. */
      async function find(asked: unknown): Promise<string[]> {
        const [collection, field, value] = areTexts(asked) ? asked : [];
        if (!collection || !field || !value)
          throw invalid('A search names a collection, a field and its value.');
        const question = { where: [[field, '==', value]] as [string, '==', string][] };
        const there = new LookedUp(stored);
        await there.judge(() =>
          new Access(documentRules, there).viewOf(caller, collection, queryOf(collection, question)),
        );
        return [...(await stored.query(collection, question)).keys()];
      }
    });
  };
}
