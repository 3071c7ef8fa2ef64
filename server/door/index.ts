import type { Accounts, Platform, RequestHandler } from '../contracts';
import { faultOf, invalid } from '../documents/errors';
import { areTexts } from '../documents/form';
import { queryOf } from '../documents/question';
import { readWrites } from '../documents/write';
import { answer, HttpFault, machineOf, parseObject, readBody, sendJson } from '../web/http';
import { fileFor } from './files';
import { LookedUp } from './looked-up';
import { valuesFor } from './values';
import { writeFor } from './write';

/** A document may have a megabyte, and a step several of them. */
const largest = 12_000_000;

/**
 * The door by which pages reach the documents, values and files that the hosted stores' own rules can't judge: ours do.
 * It needs the documents as they are stored, however old their form is.
 */
export function serveDoor(
  stores: Pick<Platform, 'documents' | 'realtime' | 'files'>,
  accounts: Pick<Accounts, 'callerOf'>,
): RequestHandler {
  const stored = stores.documents;
  return (request, response, url) => {
    if (url.pathname !== '/door' || request.method !== 'POST') return false;
    return answer(request, response, async () => {
      const caller = await accounts.callerOf(request);
      const { reads, writes, search, realtime, file } = parseObject(
        await readBody(request, caller && largest),
      );
      try {
        if (search) return sendJson(response, await find(search));
        if (realtime) return sendJson(response, await valuesFor(stores, caller, realtime));
        if (file) await fileFor(stores, caller, file);
        else {
          const wish = { reads: readWrites(reads), writes: readWrites(writes) };
          await writeFor(stores, caller, wish, machineOf(request));
        }
        sendJson(response, {});
      } catch (error) {
        throw error instanceof HttpFault ? error : faultOf(error);
      }

      /** Where somebody may look a document up by a field that they don't see: the ids of those that have the value. */
      async function find(asked: unknown): Promise<string[]> {
        const [collection, field, value] = areTexts(asked) ? asked : [];
        if (!collection || !field || !value)
          throw invalid('A search names a collection, a field and its value.');
        const question = { where: [[field, '==', value]] as [string, '==', string][] };
        const there = new LookedUp(stored, stores.realtime);
        await there.judge(() => there.access.viewOf(caller, collection, queryOf(collection, question)));
        return [...(await stored.query(collection, question)).keys()];
      }
    });
  };
}
