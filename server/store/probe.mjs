/** Reads a whole database. Where it has lost its end the system ends this process, in place of the server's. */
import { open } from 'lmdb';

const root = open({ path: process.argv[2], maxDbs: 64, readOnly: true });
for (const name of [...root.getKeys()])
  for (const { value } of root.openDB({ name, encoding: 'binary' }).getRange()) value.at(-1);
