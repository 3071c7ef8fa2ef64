import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import type { OwnAccounts, Caller, Json, Realtime } from '../contracts';
import { whoAsked, type Quota } from '../fairness/quota';
import { inPieces } from '../fairness/turns';
import type { Store } from '../store';
import { Grounds } from '../documents/grounds';
import type { Request } from '../rules/documents/types';
import { besideDoor, createRealtimeRules } from '../rules/realtime';
import { Database } from './database';
import { Farewells } from './farewells';
import { waysOf } from './names';
import { forgetOldNews } from './old-news';
import { pushKey } from './push-keys';
import { heaviest, serveSocket, type OpenSessions } from './socket';
import { Ties } from './ties';

export interface RealtimeService {
  api: Realtime;
  /** The stored value itself, for the access rules of the other stores. */
  read(way: readonly string[]): Json;
  /** Takes a web-socket upgrade that is meant for the store; false leaves it to others. */
  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): boolean;
  /** Says farewell for every client that is still there. */
  close(): Promise<void>;
}

/**
 * A client that has not answered for this long is gone, though its connection never said so. Others in its room see
 * its figure stand there until then.
 */
const patience = 8_000;
const MINUTE = 60_000;
/** Where it stands who may take part behind a locked door. */
const LET_IN = 'letIn';

/** `hasDoor`: as the hosted store, it is closed to pages wherever they are to take the door. */
export function createRealtime(
  store: Store,
  accounts: OwnAccounts,
  asking: (caller: Caller) => Request,
  hasDoor = false,
  quota?: Quota,
  grounds = new Grounds(),
): RealtimeService {
  const database = new Database(store, quota);
  quota?.recount('values', (place, before) => (database.read(place.split('/')) === null ? 0 : before));
  /** For the rules: who is let in may hear what is said there as long as that stands. */
  const read = (way: readonly string[]) => {
    if (way[0] === LET_IN) grounds.note(way.join('/'));
    return database.read(way);
  };
  database.listen([LET_IN], undefined, (values) =>
    grounds.changed(values.map(([way]) => ({ path: [LET_IN, ...way].join('/') }))),
  );
  const rules = createRealtimeRules(read, asking, hasDoor);
  const farewells = new Farewells(store, database, rules);
  const ties = new Ties(database, rules, grounds);
  const around = {
    ...{ database, farewells, ties, grounds, verify: accounts.verify },
    ...(hasDoor ? besideDoor(rules) : rules),
  };
  const sockets = new WebSocketServer({ noServer: true, maxPayload: heaviest });
  const sessions: OpenSessions = new Map();
  const waiting = new WeakSet<object>();
  const pulse = setInterval(() => {
    for (const client of sockets.clients) {
      if (waiting.has(client)) client.terminate();
      waiting.add(client);
      client.ping();
    }
  }, patience).unref();

  const forgetting = [
    setInterval(() => forgetOldNews(database), MINUTE).unref(),
    setInterval(() => database.memory.rest(), 10 * MINUTE).unref(),
  ];

  /** Years of a room come from the disk while others go on. */
  const fetched = async (path: string) => {
    const way = waysOf(path);
    const fetch = () => database.memory.fetch(way, true);
    if (!fetch()) await inPieces(path, fetch);
    return way;
  };
  const change = async (path: string, values: [string[], unknown][]) =>
    database.write(await fetched(path), values, undefined, whoAsked());
  const write = (path: string, value: unknown) => change(path, [[[], value]]);
  return {
    read,
    api: {
      get: async (path) => structuredClone(database.read(await fetched(path))),
      set: async (path, value) => write(path, value),
      update: async (path, values) =>
        change(
          path,
          Object.entries(values).map(([below, value]) => [waysOf(below), value]),
        ),
      remove: async (path) => write(path, null),
      push: async (path, value) => {
        const key = pushKey();
        await write(`${path}/${key}`, value);
        return key;
      },
    },
    upgrade: (request, socket, head) => {
      if (!/^\/\.ws(\?|$)/.test(request.url ?? '')) return false;
      sockets.handleUpgrade(request, socket, head, (client) => {
        client.on('pong', () => waiting.delete(client));
        serveSocket(client, request, around, sessions);
      });
      return true;
    },
    close: async () => {
      clearInterval(pulse);
      forgetting.forEach((timer) => clearInterval(timer));
      const gone = [...sockets.clients].map((client) => new Promise((done) => client.once('close', done)));
      for (const client of sockets.clients) client.terminate();
      await Promise.all(gone);
    },
  };
}
