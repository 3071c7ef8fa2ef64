/*
 * Turns a failed start into a sentence that somebody can act on, then ends the process with exit
 * code 1. The platform's own kinds of error are looked at first, then the codes of the operating
 * system, and hostFault has the last word.
 */
import { hostFault, SettingFault } from './settings';
import { DiskFull, FolderInUse, isDamage } from './store';
import { CopyFault } from './store/copy';
import { PortFault } from './web/server';

/** What to tell somebody who cannot start the platform, instead of a stack trace. */
function adviceFor(error: unknown): string | undefined {
  if (error instanceof FolderInUse)
    return `${error.message} Stop it, or choose another folder with DATA_DIR.`;
  if (error instanceof PortFault || error instanceof SettingFault || error instanceof CopyFault)
    return error.message;
  if (isDamage(error))
    return 'The database is damaged. Move the data folder out of the way and start from the last copy: npm start -- --from COPY';
  const { code, path } = error as NodeJS.ErrnoException;
  if (error instanceof DiskFull || code === 'ENOSPC') {
    return 'The disk is full: make room and start again. Nothing that was saved is lost.';
  }
  if (code && ['EACCES', 'EROFS', 'ENOTDIR', 'EEXIST'].includes(code))
    return `The data folder cannot be written (${path}). Choose another with DATA_DIR.`;
  return hostFault(error as Error);
}

export function giveUp(error: unknown): never {
  const advice = adviceFor(error);
  console.error(`\n  ${advice ?? 'The platform could not start.'}\n`);
  // Where no advice fits, the error itself is the only clue to the cause, so it is printed as
  // well.
  if (!advice) console.error(error);
  process.exit(1);
}
