/*
 * Stands in for the room server's backend during tests. Reads look into the passed object at each
 * call, so changes a test makes to it show up in later reads, while `letIn` and `wasLetIn` share a
 * set that lives as long as this backend.
 */
import type { Fields } from '../../contracts';
import type { Backend } from '../backend';

/** Any free port of this machine. */
export const HERE = { host: '127.0.0.1', port: 0 };

/** A backend in memory that holds what a test puts into it; a caller is whoever the token names. */
export function fakeBackend(documents: Record<string, Fields>): Backend {
  const all = (collection: string) =>
    new Map(
      Object.entries(documents)
        .filter(([path]) => path.startsWith(`${collection}/`))
        .map(([path, fields]) => [path.slice(collection.length + 1), fields]),
    );
  const letIn = new Set<string>();
  return {
    origin: 'http://127.0.0.1:0',
    get: async (path) => documents[path],
    watch: (path, told) => {
      // Tells once, after the caller has received its stop function; later changes aren't
      // announced.
      queueMicrotask(() => told(documents[path]));
      return () => undefined;
    },
    watchAll: (collection, told) => {
      queueMicrotask(() => told(all(collection)));
      return () => undefined;
    },
    carriesKey: async (uid, room) => `user-container/${uid}/itens/key of ${room}` in documents,
    letIn: async (uid, room, lasting) => void letIn[lasting ? 'add' : 'delete'](`${uid}/${room}`),
    wasLetIn: async (uid, room) => letIn.has(`${uid}/${room}`),
    callerOf: async ({ authorization, cookie }) => {
      // `Bearer 12` gives the guest `12`, `Bearer ana` somebody who is no guest.
      const uid = authorization?.replace('Bearer ', '') ?? cookie?.replace('session=', '');
      return uid ? { uid, guest: Number.isFinite(Number(uid)) } : undefined;
    },
  };
}
