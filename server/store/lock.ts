import { existsSync, readFileSync, rmSync, statSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const beat = 2_000;
const fileIn = (folder: string) => join(folder, 'in-use');

/** Whether a server runs on the folder, or has never come to its end there. */
export const isMarked = (folder: string): boolean => existsSync(fileIn(folder));

/** Servers from before there was a ledger end the line nowhere. */
const END = '\n';

/** Whether it was one that keeps the ledger. */
export const keptLedger = (folder: string): boolean =>
  isMarked(folder) && readFileSync(fileIn(folder), 'utf8').endsWith(END);

/** Thrown when another running server uses the data folder. */
export class FolderInUse extends Error {}

/**
 * Makes sure that only one server writes to a data folder. The holder's process id alone would not do: after
 * a crash another program may carry the same number. So the holder also touches the file every two seconds.
 */
export function holdFolder(folder: string): () => void {
  const file = fileIn(folder);
  if (isHeld(folder)) throw new FolderInUse(`The data folder ${folder} is in use by another running server.`);
  writeFileSync(file, `${process.pid}${END}`);
  const timer = setInterval(() => {
    const now = new Date();
    try {
      utimesSync(file, now, now);
    } catch {
      // The folder was deleted under the running server; its writes will say so.
    }
  }, beat).unref();
  return () => {
    clearInterval(timer);
    rmSync(file, { force: true });
  };
}

/** Whether a server runs on the folder, in another process. */
export function isHeld(folder: string): boolean {
  const file = fileIn(folder);
  try {
    const holder = Number(readFileSync(file, 'utf8'));
    if (holder === process.pid || Date.now() - statSync(file).mtimeMs > 5 * beat) return false;
    process.kill(holder, 0);
    return true;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM';
  }
}
