import type { CheckWrite } from './access';
import { invalid } from './errors';
import type { Value } from './value';
import { Version, type Stored } from './version';
import { applyWrite, pathOf, type Write } from './write';

/** One document's way from one state to the next. */
export interface Change {
  path: string;
  before: Version | undefined;
  after: Version | undefined;
}

/** For each write, when its document was last changed, and what the store worked out. */
export type Results = { updated: number | undefined; values: Value[] }[];

interface Draft {
  before: Version | undefined;
  after: Stored | undefined;
}

/** What a group of writes would make of the documents, where all of them are in order; throws where one isn't. */
export function draft(
  writes: readonly Write[],
  present: (path: string) => Version | undefined,
  check: CheckWrite,
  timeAfter: (latest: number) => number,
): { time: number; results: Results; changes: Change[] } {
  const drafts = new Map<string, Draft>();
  const paths = writes.map(pathOf);
  for (const path of paths) {
    const before = present(path);
    drafts.set(path, { before, after: before?.stored });
  }
  const time = timeAfter(Math.max(0, ...[...drafts.values()].map(({ before }) => before?.updated ?? 0)));
  const results = writes.map((write, i) => {
    const draft = drafts.get(paths[i]!)!;
    if (draft.before && !draft.after && write.currentDocument?.exists)
      throw invalid('A document cannot be changed after its deletion in the same group.');
    const { after, results: values } = applyWrite(write, draft.after, time);
    draft.after = write.verify ? after : check(paths[i]!, draft.after, after);
    return { updated: draft.after?.updated, values };
  });
  return { time, results, changes: changesOf(drafts) };
}

function changesOf(drafts: Map<string, Draft>): Change[] {
  const changes: Change[] = [];
  for (const [path, { before, after }] of drafts) {
    if (after !== before?.stored) changes.push({ path, before, after: after && new Version(path, after) });
  }
  return changes;
}
