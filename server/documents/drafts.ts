import { HttpFault } from '../web/http';
import { denied, invalid } from './errors';
import type { Value } from './value';
import { Version, type Stored } from './version';
import { applyWrite, pathOf, type Write } from './write';

/** One document's way from one state to the next. */
export interface Change {
  path: string;
  before: Version | undefined;
  after: Version | undefined;
  /** States in between, which nobody heard of but those who wrote them. */
  passed?: readonly Version[];
  /** People who wrote it. */
  by?: readonly string[];
}

/** What stands between somebody's writes and the documents. */
export interface Guard {
  /** Whether the writer may read at least a part of it. */
  sees(path: string): boolean;
  /** A written document together with what its writer didn't see of it. */
  complete(path: string, before: Stored | undefined, written: Stored | undefined): Stored | undefined;
  /** Throws when one of the changes that are made together isn't the writer's to make. */
  judge(changes: readonly Change[]): void;
}

/** For each write, when its document was last changed, and what the store worked out. */
export type Results = { updated: number | undefined; values: Value[] }[];

export interface Drafted {
  time: number;
  results: Results;
  changes: Change[];
}

interface Draft {
  before: Version | undefined;
  after: Stored | undefined;
  /** Not only verified. */
  written?: boolean;
}

/**
 * What a group of writes would make of the documents, where all of them are in order; throws where one isn't. The server's
 * own writes have no guard.
 */
export function draft(
  writes: readonly Write[],
  present: (path: string) => Version | undefined,
  timeAfter: (latest: number) => number,
  guard?: Guard,
): Drafted {
  const paths = writes.map(pathOf);
  try {
    return drafted(writes, paths, present, timeAfter, guard);
  } catch (fault) {
    // What is wrong beside a document that the writer doesn't see may tell whether it is there, and since when.
    if (guard && fault instanceof HttpFault && !paths.every((path) => guard.sees(path))) throw denied();
    throw fault;
  }
}

function drafted(
  writes: readonly Write[],
  paths: readonly string[],
  present: (path: string) => Version | undefined,
  timeAfter: (latest: number) => number,
  guard?: Guard,
): Drafted {
  const drafts = new Map<string, Draft>();
  for (const path of paths) {
    const before = present(path);
    drafts.set(path, { before, after: before?.stored });
  }
  const time = timeAfter(Math.max(0, ...[...drafts.values()].map(({ before }) => before?.updated ?? 0)));
  const results = writes.map((write, i) => {
    if (write.verify && guard && !guard.sees(paths[i]!)) throw denied();
    const draft = drafts.get(paths[i]!)!;
    if (draft.before && !draft.after && write.currentDocument?.exists)
      throw invalid('A document cannot be changed after its deletion in the same group.');
    const { after, results: values } = applyWrite(write, draft.after, time);
    draft.after = (!write.verify && guard?.complete(paths[i]!, draft.after, after)) || after;
    draft.written ||= !write.verify;
    return { updated: draft.after?.updated, values };
  });
  const written = [...drafts].flatMap(([path, draft]) => (draft.written ? [changeOf(path, draft)] : []));
  guard?.judge(written);
  return { time, results, changes: written.filter(({ before, after }) => after !== before) };
}

const changeOf = (path: string, { before, after }: Draft): Change => ({
  path,
  before,
  after: after === before?.stored ? before : after && new Version(path, after),
});
