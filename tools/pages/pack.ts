/**
 * Packs the large scripts of a build as small as can be, which takes seconds: nobody who asks for them could wait for it.
 * Takes the build's folder. Their names change with their content, so the server need not ask whether a pack is still true.
 */
import { readdirSync, statSync } from 'node:fs';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { packBeside, press } from '../../server/web/packing';

/** Smaller ones gain next to nothing, and larger ones are for few. */
const [LEAST, MOST] = [30_000, 1_000_000];

const [folder] = process.argv.slice(2);
const scripts = readdirSync(folder!, { recursive: true, encoding: 'utf8' })
  .filter((name) => /-[\w-]{8}\.(js|css)$/.test(name))
  .map((name) => join(folder!, name))
  .filter((path) => statSync(path).size >= LEAST && statSync(path).size <= MOST);
await Promise.all(
  scripts.map(async (path) => writeFile(packBeside(path), await press(await readFile(path), 'best'))),
);
