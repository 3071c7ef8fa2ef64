/**
 * `npm run copy -- FOLDER`: copies the data of a platform, running or not, into a new folder in there, named by the time.
 * `--keep 14` lets the oldest go. `npm start -- --from COPY` starts from one.
 */
import { readdir, rm } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { copyData, CopyFault } from '../../server/store/copy';
import { settingsHere, stop } from './command';

const NAME = /^\d{4}-\d\d-\d\dT\d\d-\d\d-\d\d$/;

const { values, positionals } = parseArgs({ options: { keep: { type: 'string' } }, allowPositionals: true });
const [folder] = positionals;
const keep = Number(values.keep ?? Infinity);
if (!folder || !(keep >= 1))
  stop('Name a folder for the copies: npm run copy -- /var/backups/mundareu --keep 14');

try {
  const name = new Date().toISOString().slice(0, 19).replaceAll(':', '-');
  const copy = join(resolve(folder), name);
  await copyData(settingsHere().dataDir, copy);
  console.log(`Copied to ${copy}`);
  const copies = (await readdir(folder)).filter((entry) => NAME.test(entry)).sort();
  for (const old of copies.slice(0, Math.max(0, copies.length - keep)))
    await rm(join(folder, old), { recursive: true });
} catch (error) {
  if (error instanceof CopyFault) stop(error.message);
  throw error;
}
