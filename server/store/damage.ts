import { existsSync, readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';

/** The database's own numbers for pages that are missing or say nonsense. */
const NONSENSE = [-30797, -30796, -30795, -30793];

/** Thrown when a data folder has lost what it held. */
export class Damaged extends Error {}

export const isDamage = (error: unknown): boolean =>
  error instanceof Damaged || NONSENSE.includes((error as { code?: number }).code!);

/** A new database beside people's files isn't new: it would be planted anew, and their files taken for nobody's. */
export function checkWhole(folder: string): void {
  const [store, files] = [join(folder, 'store', 'data.mdb'), join(folder, 'files')];
  const isNew = !existsSync(store) || !statSync(store).size;
  if (isNew && existsSync(files) && readdirSync(files).length) throw new Damaged();
}
