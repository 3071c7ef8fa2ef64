import { folders } from '../../src/catalogue';
import type { Caller, Platform } from '../contracts';
import { denied, DocumentFault, invalid } from '../documents/errors';
import { storagePath } from '../files/names';
import { createFileRules } from '../rules/files';
import { isRecord } from '../rules/realtime/family';
import { LookedUp } from './looked-up';

/**
 * Removes the file at `path` for somebody who may, or puts in its place the one that they have uploaded to `from`. No bytes
 * come through the door, and the old file stays until the new one is whole.
 */
export async function fileFor(
  { documents, realtime, files }: Pick<Platform, 'documents' | 'realtime' | 'files'>,
  caller: Caller | undefined,
  wish: unknown,
): Promise<void> {
  if (!caller) throw denied();
  if (!isRecord(wish)) throw invalid('A file has a path.');
  const path = pathIn(wish.path);
  const from = wish.from === undefined ? undefined : pathIn(wish.from);
  if (from && (from === path || !from.startsWith(`${folders.arriving(caller.uid)}/`))) throw denied();
  const there = new LookedUp(documents, realtime);
  const present = await files.about(path);
  if (!(await there.judge(() => createFileRules(there.asking).mayWrite(caller, path, present)))) {
    if (from) await files.remove(from);
    throw denied();
  }
  if (!(from ? await files.about(from) : present))
    throw new DocumentFault('NOT_FOUND', 'There is no such file.');
  await (from ? files.move(from, path) : files.remove(path));
}

function pathIn(named: unknown): string {
  if (typeof named !== 'string') throw invalid('A file has a path.');
  return storagePath(named);
}
