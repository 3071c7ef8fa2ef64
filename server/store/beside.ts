/**
 * Reading the database beside the server that writes it. Whoever opens it notes the last step's number where the writer
 * looks for it, without asking for its turn: a step that ends in that instant would be undone by the next one. So the
 * server holds still meanwhile. They agree on it by a file, which the reader makes and removes and the server renames.
 */
import { existsSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { open, type RootDatabase } from 'lmdb';
import { FolderInUse, isHeld } from './lock';

/** Milliseconds: how often the server looks for the wish, how long it holds still at most, and how long a reader waits. */
const [LOOKS_EVERY, STILL_AT_MOST, PATIENCE] = [50, 2000, 20_000];

const filesIn = (folder: string) => ({ wish: join(folder, 'hold-still'), word: join(folder, 'holds-still') });

/** The database of a data folder to read, whether or not a server writes to it. */
export async function openBeside(folder: string): Promise<RootDatabase> {
  const { wish, word } = filesIn(folder);
  const look = () => open({ path: join(folder, 'store'), maxDbs: 64, readOnly: true });
  if (!isHeld(folder)) return look();
  try {
    rmSync(word, { force: true });
    writeFileSync(wish, '');
    for (const end = Date.now() + PATIENCE; !existsSync(word) && isHeld(folder); await pause(1))
      if (Date.now() > end)
        throw new FolderInUse(`The server on ${folder} doesn't answer. Start it anew, then try again.`);
    return look();
  } finally {
    for (const file of [wish, word]) rmSync(file, { force: true });
  }
}

/** The server's half. All its writes are made at once in this thread, so none is under way while it waits here. */
export function letOthersOpen(folder: string): () => void {
  const { wish, word } = filesIn(folder);
  const nothing = new Int32Array(new SharedArrayBuffer(4));
  const timer = setInterval(() => {
    if (!existsSync(wish)) return;
    try {
      renameSync(wish, word);
    } catch {
      // The reader has given up.
      return;
    }
    const end = Date.now() + STILL_AT_MOST;
    while (existsSync(word) && Date.now() < end) Atomics.wait(nothing, 0, 0, 1);
    rmSync(word, { force: true });
  }, LOOKS_EVERY).unref();
  return () => clearInterval(timer);
}
