/*
 * Builds a platform for tests from one object of documents, read afresh at each call, and takes
 * the token or session cookie itself as the uid.
 */
import type { Accounts, Caller, Documents, Fields, Platform } from '../../contracts';

/** A store in memory that holds what a test puts into it; a caller is whoever the token names. */
export function fakePlatform(documents: Record<string, Fields>, gamePort = 0): Platform {
  const callerOf = (token: string | undefined): Caller | undefined =>
    token ? { uid: token, guest: Number.isFinite(Number(token)) } : undefined;
  const store: Partial<Documents> = {
    get: async (path) => documents[path],
    // Keys lose the collection's prefix: `rooms/a` is listed under `rooms` as `a`.
    list: async (collection) =>
      new Map(
        Object.entries(documents)
          .filter(([path]) => path.startsWith(`${collection}/`))
          .map(([path, fields]) => [path.slice(collection.length + 1), fields]),
      ),
  };
  const accounts: Partial<Accounts> = {
    verify: callerOf,
    callerOf: (request) => callerOf(request.headers.cookie?.replace('session=', '')),
  };
  // The casts only satisfy the type check: a store method left out above is undefined when called.
  return {
    settings: { host: '127.0.0.1', port: 0, gamePort, dataDir: '', demoPassword: '' },
    documents: store as Documents,
    accounts: accounts as Accounts,
    realtime: undefined as never,
    files: undefined as never,
  };
}
