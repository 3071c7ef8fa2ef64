import { Attempts } from './attempts';
import type { Caller } from '../contracts';
import type { Change } from '../documents/drafts';
import { invalid } from '../documents/errors';

const MEGABYTE = 2 ** 20;
const DAY = 86_400_000;

/** What guests add to records in a day. Anybody can be as many guests as they like: their machine counts, too. */
const records = new Attempts(10 * MEGABYTE, DAY);
const recordsHere = new Attempts(100 * MEGABYTE, DAY);
/** How much guests send in files in a day, kept or not. */
const filesHere = new Attempts(500 * MEGABYTE, DAY);

/** Counts by how many characters somebody's changes make the records grow. Throws when it is more than guests may. */
export function countGrowth(caller: Caller | undefined, machine: string, changes: readonly Change[]): void {
  if (!caller?.guest) return;
  const { uid } = caller;
  const more = changes.reduce(
    (sum, { before, after }) => sum + (after?.weight ?? 0) - (before?.weight ?? 0),
    0,
  );
  if (more > 0 && (records.tooMany(uid) || recordsHere.tooMany(machine)))
    throw invalid('Guests store no more.');
  for (const [counted, key] of [
    [records, uid],
    [recordsHere, machine],
  ] as const)
    if (more > 0) counted.count(key, more);
    else counted.forgive(key, -more);
}

/** Counts bytes of a file as they arrive. */
export function maySend({ guest }: Caller, machine: string, bytes: number): boolean {
  if (!guest) return true;
  filesHere.count(machine, bytes);
  return !filesHere.tooMany(machine);
}
