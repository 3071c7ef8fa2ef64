import type { IncomingHttpHeaders } from 'node:http';
import { realtimePaths } from '../../src/catalogue';
import { opensRoom, signsOfKey, type Bag } from '../../src/model/rights';
import type { Caller, Documents, Fields, Platform } from '../contracts';

/** All that the rooms' game server asks of the rest: it may run on a machine of its own. */
export interface Backend {
  /** Where the platform's files are. */
  readonly origin: string;
  get(path: string): Promise<Fields | undefined>;
  /** Tells the present document and every later state of it, until the returned function is called. */
  watch(path: string, told: (fields: Fields | undefined) => void): () => void;
  /** The same for all documents of a collection, by id. */
  watchAll(collection: string, told: (found: ReadonlyMap<string, Fields>) => void): () => void;
  /** Whom the token or the session cookie of a request names. */
  callerOf(headers: IncomingHttpHeaders): Promise<Caller | undefined>;
  /** Whether somebody has the key of a room in the bag. */
  carriesKey(uid: string, room: string): Promise<boolean>;
  /** Somebody takes part in a room's conversation, and may for so many milliseconds, whoever locks it. */
  letIn(uid: string, room: string, lasting: number): Promise<void>;
  /** Whether they still may. */
  wasLetIn(uid: string, room: string): Promise<boolean>;
}

/** The backend of this process. */
export function backendOf({ documents, realtime, accounts }: Platform, origin: string): Backend {
  return {
    origin,
    get: (path) => documents.get(path),
    watch: (path, told) => documents.watch(path, told),
    watchAll: (collection, told) => documents.watch({ collection }, told),
    callerOf: (headers) => accounts.callerOf({ headers }),
    carriesKey: (uid, room) => carriesKey(documents, uid, room),
    letIn: (uid, room, lasting) => letIn(realtime, uid, room, lasting),
    wasLetIn: (uid, room) => wasLetIn(realtime, uid, room),
  };
}

export const letIn = (
  realtime: Platform['realtime'],
  uid: string,
  room: string,
  lasting: number,
): Promise<void> => realtime.set(`${realtimePaths.letIn(room).path}/${uid}`, Date.now() + lasting);

export const wasLetIn = async (realtime: Platform['realtime'], uid: string, room: string): Promise<boolean> =>
  Number(await realtime.get(`${realtimePaths.letIn(room).path}/${uid}`)) > Date.now();

export async function carriesKey(documents: Documents, uid: string, id: string): Promise<boolean> {
  const { key } = (await documents.get(`rooms/${id}`)) ?? {};
  const lock = { id, key: String(key ?? '') };
  const found = await Promise.all(
    signsOfKey(lock).map((sign) =>
      documents.query(`user-container/${uid}/itens`, { where: [[sign[0], '==', sign[1]]] }),
    ),
  );
  return opensRoom({ uid }, lock, found.flatMap((things) => [...things.values()]) as Bag);
}

/** What a page says in its greeting when no cookie reaches the game server. */
export const bearing = (token: string): IncomingHttpHeaders => ({ authorization: `Bearer ${token}` });
