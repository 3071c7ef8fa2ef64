/*
 * Builds the file service around one set of records, used from two sides: the server's own code
 * calls `api`, and requests from outside go through `handle`. Calls on `api` ask no rules, but
 * each name passes storagePath() first, so both sides mean the same file by the same path.
 */
import type { Accounts, Files, RequestHandler } from '../contracts';
import type { Quota } from '../fairness/quota';
import type { FileRules } from '../rules/files';
import type { Store } from '../store';
import { readFile } from 'node:fs/promises';
import { defaultFile } from './defaults';
import { storagePath } from './names';
import { serveFiles } from './protocol';
import { FileRecords } from './records';
import { Uploads } from './uploads';

/**
 * Stands in the addresses that put() builds; the handler takes any bucket name in that place.
 */
export const bucket = 'virtual-worlds';
/** A path with its slashes written as `%2F` is appended. */
export const storageRoot = `/v0/b/${bucket}/o/`;

export interface FilesService {
  api: Files;
  handle: RequestHandler;
}

interface Needs {
  store: Store;
  dataDir: string;
  accounts: Accounts;
  rules: FileRules;
  /** Where the files lie that every world starts with. */
  defaults: string;
  quota?: Quota;
}

export function createFiles({ store, dataDir, accounts, rules, defaults, quota }: Needs): FilesService {
  const records = new FileRecords(store, dataDir, quota);
  const uploads = new Uploads(records, rules);
  return {
    api: {
      // Room is checked before a byte is written. The bytes then go to an arrival place, from
      // which keep() takes them over, replacing what was there.
      put: async (name, bytes, type) => {
        const path = storagePath(name);
        const size = bytes instanceof Blob ? bytes.size : bytes.length;
        records.checkRoom(size);
        const file = await records.keep(path, await records.newArrival(bytes), { size, type });
        return `${storageRoot}${encodeURIComponent(path)}?alt=media&token=${file.token}`;
      },
      read: async (name) => {
        const file = records.get(storagePath(name));
        return file && { bytes: await readFile(records.bytesOf(file)), contentType: file.type };
      },
      // A default file gives an empty object, so callers can tell it from undefined, which means
      // there is none.
      about: async (name) => {
        const path = storagePath(name);
        return records.get(path) ?? ((await defaultFile(defaults, path)) && {});
      },
      move: (from, to) => records.move(storagePath(from), storagePath(to)),
      remove: (name) => records.remove(storagePath(name)),
    },
    handle: serveFiles({ records, uploads, accounts, rules, defaults }),
  };
}
