import { MOST_WRITTEN } from '../fairness/budget';
import type { Caller, Platform } from '../contracts';
import type { Access } from '../documents/access';
import { FETCHED } from '../documents/aftermath';
import { draft } from '../documents/drafts';
import { DocumentFault, invalid } from '../documents/errors';
import { Latest } from '../documents/latest';
import { checkGrowth } from '../documents/size';
import { fromFields, isSame, normalFields, toFields } from '../documents/value';
import { pathOf, type Write } from '../documents/write';
import { documentRules } from '../rules/documents';
import { shownToStrangers } from '../rules/documents/strangers';
import { countGrowth } from './growth';
import { LookedUp } from './looked-up';

export interface Wish {
  /** What the page has seen there, written as if it had changed it; a deletion where it saw nothing. */
  reads: readonly Write[];
  writes: readonly Write[];
}

/** Writes for somebody what the access rules let them, as one step; refuses when what they saw is no more. */
export async function writeFor(
  { documents, realtime }: Pick<Platform, 'documents' | 'realtime'>,
  caller: Caller | undefined,
  { reads, writes }: Wish,
  machine = '',
): Promise<void> {
  if (reads.length + writes.length > MOST_WRITTEN)
    throw invalid(`A step has at most ${MOST_WRITTEN} documents.`);
  await documents.step(async (step) => {
    const there = new LookedUp(step, realtime);
    await Promise.all([...new Set([...reads, ...writes].map(pathOf))].map((path) => there.fetch(path)));
    const { access } = there;
    const [own, more] = await there.judge(() => {
      if (!reads.every((read) => isStill(access, caller, there, read)))
        throw new DocumentFault('ABORTED', 'Somebody else was faster.');
      const now = (latest: number) => Math.max(Date.now() * 1000, latest + 1);
      const own = draft(writes, (path) => there.get(path), now, access.guard(caller, there)).changes;
      const more = access.following(own, there, caller, FETCHED);
      const left = new Latest(there);
      left.add(own);
      return [own, draft(more, (path) => left.get(path), now).changes];
    });
    checkGrowth(own, documentRules.largest);
    countGrowth(caller, machine, own);
    for (const { path, after } of [...own, ...more])
      if (after) step.set(path, toFields(after.fields));
      else step.remove(path);
  });
}

/** Compared in the form in which it was shown: to its people whole, as far as their page has it, to others in part. */
function isStill(access: Access, caller: Caller | undefined, there: LookedUp, read: Write): boolean {
  const path = pathOf(read);
  const view = access.viewOf(caller, path);
  const version = there.get(path);
  if (!version || !read.update) return !version && !read.update;
  const seen = normalFields(read.update.fields);
  if (isSame(view(version, false).fields, seen)) return true;
  const show = shownToStrangers(path);
  return show !== undefined && isSame(fromFields(show(toFields(version.fields))), seen);
}
