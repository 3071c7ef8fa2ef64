import { refusals } from '../../src/model/refusals';
import type { Caller } from '../contracts';
import type { Change } from '../documents/drafts';
import { invalid } from '../documents/errors';
import { Attempts } from '../fairness/attempts';

const MEGABYTE = 2 ** 20;
const DAY = 86_400_000;

/** What guests add to records in a day: each of them, and all behind an address, beside which each keeps a small share. */
const added = new Attempts(10 * MEGABYTE, DAY);
const addedHere = new Attempts(100 * MEGABYTE, DAY);
const OWN = MEGABYTE / 2;

/**
 * Counts by how many characters a guest's changes make the records grow. The hosted store keeps no ledger of who has stored
 * what.
 */
export function countGrowth(caller: Caller | undefined, machine: string, changes: readonly Change[]): void {
  if (!caller?.guest) return;
  const { uid } = caller;
  const more = changes.reduce(
    (sum, { before, after }) => sum + (after?.weight ?? 0) - (before?.weight ?? 0),
    0,
  );
  const isFull = added.tooMany(uid) || (addedHere.tooMany(machine) && added.of(uid) + more > OWN);
  if (more > 0 && isFull) throw invalid(refusals.storage);
  for (const [counted, key] of [
    [added, uid],
    [addedHere, machine],
  ] as const)
    if (more > 0) counted.count(key, more);
    else counted.forgive(key, -more);
}
