import { spawnSync } from 'node:child_process';
import { closeSync, existsSync, openSync, readdirSync, readSync, statSync, truncateSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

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
  if (!isNew) checkEnd(store);
}

/** Where each of the file's two heads has what it says, behind its page's own: they are written in turns. */
const HEAD = { size: 160, magic: 24, pageSize: 48, lastPage: 144 };
const MAGIC = 0xbeefc0de;

/**
 * A database may have lost its end, as on a full disk or in a copy that broke off: the system ends whoever reads there,
 * without a word. Where only free pages are missing, nothing is lost. Another process finds out.
 */
function checkEnd(path: string): void {
  const first = sizeIn(path, 0);
  if (!first) throw new Damaged();
  const whole = Math.max(first.size, sizeIn(path, first.pageSize)?.size ?? 0);
  if (statSync(path).size >= whole) return;
  const probe = fileURLToPath(new URL('./probe.mjs', import.meta.url));
  if (spawnSync(process.execPath, [probe, dirname(path)], { stdio: 'ignore' }).status !== 0)
    throw new Damaged();
  truncateSync(path, whole);
}

/** How large the file is by the head that begins there. */
function sizeIn(path: string, at: number): { size: number; pageSize: number } | undefined {
  const head = Buffer.alloc(HEAD.size);
  const file = openSync(path, 'r');
  const read = readSync(file, head, 0, HEAD.size, at);
  closeSync(file);
  if (read < HEAD.size || head.readUInt32LE(HEAD.magic) !== MAGIC) return undefined;
  const pageSize = head.readUInt32LE(HEAD.pageSize);
  return { size: (Number(head.readBigUInt64LE(HEAD.lastPage)) + 1) * pageSize, pageSize };
}
