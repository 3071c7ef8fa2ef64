/*
 * Reads a data folder's store into the form in which a hosted project takes a world. Accounts and
 * realtime values are gathered at once, while documents and files come from generators that read
 * the store only as they are consumed. The store must therefore stay open until whoever takes the
 * world has gone through it.
 */
import { join } from 'node:path';
import type { Account } from '../../server/accounts/records';
import type { Fields, Json } from '../../server/contracts';
import { toFields } from '../../server/documents/value';
import type { Stored } from '../../server/documents/version';
import type { StoredFile } from '../../server/files/records';
import type { Brought, World } from '../../server/hosted/bring';
import { Memory } from '../../server/realtime/memory';
import { Storage } from '../../server/realtime/storage';
import type { Store } from '../../server/store';
import { rowsOf } from '../../server/store/pages';

/** Who is where right now doesn't move along. */
const passing = ['attendance', 'inHand'];

/** Everything in a data folder that can live elsewhere. */
export function storedWorld(store: Store, dataDir: string): World & { accounts: Account[] } {
  return {
    accounts: [...store.table<Account>('accounts').getRange()].map(({ value }) => value),
    documents: documentsIn(store),
    realtime: valuesIn(new Memory(new Storage(store)).at([]) ?? null),
    files: filesIn(store, join(dataDir, 'files')),
  };
}

function* documentsIn(store: Store): Iterable<[string, Fields]> {
  // Just the first double slash is replaced: 'rooms//a' becomes 'rooms/a'.
  for (const { key, value } of rowsOf(store.table<Stored>('documents'), {}))
    yield [key.replace('//', '/'), toFields(value.fields)];
}

/** One by one below their families: a write takes only so much. */
function valuesIn(all: Json): [string, Json][] {
  // { rooms: { a: 1, b: 2 } } gives ['rooms/a', 1] and ['rooms/b', 2]; an empty store gives no
  // pairs.
  const families = Object.entries((all ?? {}) as Record<string, Record<string, Json>>);
  return families
    .filter(([name]) => !passing.includes(name))
    .flatMap(([name, family]) =>
      Object.entries(family).map(([key, value]): [string, Json] => [`${name}/${key}`, value]),
    );
}

function* filesIn(store: Store, folder: string): Iterable<Brought> {
  for (const { key: path, value } of rowsOf(store.table<StoredFile>('files'), {})) {
    // The key is the path that the file goes by, while blob names its bytes on disk. Owner and
    // token are set after custom, so they win over entries of the same name there.
    const { blob, type, token, owner, custom, cacheControl } = value;
    // Records name files with this token.
    const about = { ...custom, ...(owner && { owner }), firebaseStorageDownloadTokens: token };
    yield { path, from: join(folder, blob), type, about, ...(cacheControl && { cacheControl }) };
  }
}
