import { constants } from 'node:fs';
import { access, chmod, copyFile, link, mkdir, readdir, rename, rm } from 'node:fs/promises';
import { userInfo } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { openBeside } from './beside';
import { isFull } from './disk-full';
import { FolderInUse } from './lock';

/** Why a copy was not made, in words for whoever wanted it. */
export class CopyFault extends Error {}

/** Files that come and go while the database is copied need another look at it. That many are never needed. */
const MOST_ROUNDS = 50;

/**
 * Copies a data folder whole, as it was at one moment, while a server goes on writing to it. The copy is a data folder
 * too. It gets its name when it is complete, so whatever has the name can be relied on.
 */
export async function copyData(from: string, to: string): Promise<void> {
  const target = resolve(to);
  const making = `${target}.unfinished`;
  if (await holdsSomething(target))
    throw new CopyFault(`${to} holds something already. Move that away, or choose a new name.`);
  if (!(await exists(join(from, 'store'))))
    throw new CopyFault(`${from} holds no data of a platform. Name its folder with DATA_DIR.`);
  try {
    await rm(making, { recursive: true, force: true });
    // It holds what opens accounts.
    await mkdir(making, { recursive: true, mode: 0o700 });
    await mkdir(join(making, 'files'));
    await copyStore(from, making);
    // Where the setting names the rooms' key, there is none.
    if (await exists(join(from, 'rooms.key'))) {
      await copyFile(join(from, 'rooms.key'), join(making, 'rooms.key'));
      await chmod(join(making, 'rooms.key'), 0o600);
    }
    await rename(making, target);
  } catch (error) {
    const noRoom = isNoRoom(error) || ((await exists(making)) && isFull(making));
    await rm(making, { recursive: true, force: true });
    if (noRoom)
      throw new CopyFault(
        `There is no room for the copy in ${dirname(target)}. Remove older copies or choose another disk; the platform's own data is untouched.`,
      );
    if (['EACCES', 'EPERM', 'EROFS', 'ENOTDIR'].includes((error as NodeJS.ErrnoException).code!)) {
      const { username } = userInfo();
      throw new CopyFault(
        `${username} may not write in ${dirname(target)}. Let root make a folder there: install -d -o ${username} ${dirname(target)}`,
      );
    }
    throw error instanceof FolderInUse ? new CopyFault(error.message) : error;
  }
}

async function copyStore(from: string, to: string): Promise<void> {
  const store = await openBeside(from);
  try {
    for (let round = 0; round < MOST_ROUNDS; round++) {
      await rm(join(to, 'store'), { recursive: true, force: true });
      await mkdir(join(to, 'store'));
      await store.backup(join(to, 'store'), false);
      if (await copyFiles(from, to)) return;
    }
    throw new CopyFault('Files change too fast to be copied. Try again at a quieter hour.');
  } finally {
    await store.close();
  }
}

/** Brings the files that the copied database names. False when one of them has gone since. */
async function copyFiles(from: string, to: string): Promise<boolean> {
  const copy = await openBeside(to);
  const here = new Set(await readdir(join(to, 'files')));
  try {
    const table = copy.openDB<{ blob: string }, string>({ name: 'files' });
    for (const { value } of table ? table.getRange() : [])
      if (
        !here.has(value.blob) &&
        !(await bring(join(from, 'files', value.blob), join(to, 'files', value.blob)))
      )
        return false;
    return true;
  } finally {
    await copy.close();
  }
}

/** What is stored once never changes, so on one disk both folders can share it. */
async function bring(from: string, to: string): Promise<boolean> {
  try {
    await link(from, to).catch(() => copyFile(from, to, constants.COPYFILE_FICLONE));
    return true;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return false;
    throw error;
  }
}

const isNoRoom = (error: unknown) =>
  (error as NodeJS.ErrnoException).code === 'ENOSPC' || /no space left/i.test(String(error));

const holdsSomething = (path: string) =>
  readdir(path).then(
    (names) => names.length > 0,
    () => false,
  );

const exists = (path: string) =>
  access(path).then(
    () => true,
    () => false,
  );
