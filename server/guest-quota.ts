import { Attempts } from './accounts/attempts';
import type { Caller } from './contracts';

const MEGABYTE = 2 ** 20;
const DAY = 86_400_000;

/** What guests add to records in a day. Anybody can be as many guests as they like: their machine counts, too. */
const records = new Attempts(10 * MEGABYTE, DAY);
const recordsHere = new Attempts(100 * MEGABYTE, DAY);
/** How much guests send in files in a day, kept or not. */
const filesHere = new Attempts(500 * MEGABYTE, DAY);

/** Counts by how many characters somebody's change makes the records grow. False when it is more than guests may. */
export function mayGrow({ uid, guest }: Caller, machine: string, growth: () => number): boolean {
  if (!guest) return true;
  const more = growth();
  if (more > 0 && (records.tooMany(uid) || recordsHere.tooMany(machine))) return false;
  for (const [counted, key] of [
    [records, uid],
    [recordsHere, machine],
  ] as const)
    if (more > 0) counted.count(key, more);
    else counted.forgive(key, -more);
  return true;
}

/** Counts bytes of a file as they arrive. */
export function maySend({ guest }: Caller, machine: string, bytes: number): boolean {
  if (!guest) return true;
  filesHere.count(machine, bytes);
  return !filesHere.tooMany(machine);
}
