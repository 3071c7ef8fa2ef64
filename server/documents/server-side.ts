/*
 * Puts together the interface through which the server's own code reads, writes, queries and
 * watches documents. Reads come from the table and pass through `recordIn`, so callers see the
 * form of today. Writes are built as client-like changes and handed to `commits`, one per call;
 * transactions also read from `commits.latest`, so that they build on the state their write will
 * meet.
 */
import type { Documents, Fields } from '../contracts';
import { inPieces, isTimeUp } from '../fairness/turns';
import type { Commits } from './commits';
import type { LiveSets } from './live';
import { checkPath, idOf } from './paths';
import { queryOf } from './question';
import { recordIn, storedIn, writingOver } from './reading';
import { removal, replacement, update } from './server-writes';
import { scan } from './scan';
import { Steps } from './steps';
import type { DocumentSource, DocumentTable } from './table';
import type { Write } from './write';
import type { Version } from './version';
import { watchFor } from './server-watch';

/** The documents for the server's own code. Its writes reach live queries like everybody's. */
export function serverSide(table: DocumentTable, commits: Commits, sets: LiveSets): Documents {
  const read = (documents: DocumentSource, path: string): Fields | undefined => {
    const version = documents.get(checkPath(path));
    return version && recordIn(version);
  };
  const write = async (change: Write) => void (await commits.byServer([change]));
  // Puts a changed record back over its stored form, as it stands in `commits.latest`.
  const { whole } = writingOver((path) => storedIn(commits.latest.get(path)));
  const steps = new Steps(commits);
  return {
    get: async (path) => read(table, path),
    list: async (collection) => recordsOf(table.list(collection)),
    set: async (path, fields) => write(replacement(path, fields)),
    update: async (path, fields) => write(update(path, fields)),
    remove: async (path) => write(removal(path)),
    // Nothing is awaited between the read and the handing over of the write, so no other work of
    // this thread comes between them. `change` therefore has to answer at once, not with a
    // promise; a result of undefined removes the document.
    transact: async (path, change) => {
      const after = change(read(commits.latest, path));
      await write(after ? replacement(path, whole(path, after)) : removal(path));
    },
    step: (work) => steps.run(work),
    query: async (collection, question) => {
      const query = queryOf(collection, question);
      return recordsOf(await scan(query, table));
    },
    watch: watchFor(sets),
  };
}

/** Many are read in pieces: nobody waits for what somebody has heaped up. */
async function recordsOf(versions: Iterable<Version>): Promise<Map<string, Fields>> {
  const records = new Map<string, Fields>();
  // The iterator lives outside the pieces, so the next piece goes on where the last one stopped.
  const left = versions[Symbol.iterator]();
  await inPieces({}, () => {
    for (;;) {
      const { done, value } = left.next();
      if (done) return true;
      records.set(idOf(value.path), recordIn(value));
      // Asked after the record is kept: a document already taken from the iterator would otherwise
      // be lost.
      if (isTimeUp()) return false;
    }
  });
  return records;
}
