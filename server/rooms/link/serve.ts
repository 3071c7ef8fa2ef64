/*
 * Answers what game servers in other processes ask over a web socket about documents, accounts and
 * live state. An upgrade on the link's path leads to `greet`, where both sides prove that they
 * know the key, and only then does `serve` attach the handler for questions. Each question has a
 * number `n` that its answers repeat, so several can be under way at once and a watch can answer
 * many times. Fields read or watched pass through `showing` before they go out.
 */
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer, type WebSocket } from 'ws';
import type { Platform } from '../../contracts';
import { keepAlive } from '../heartbeat';
import { carriesKey, letIn, wasLetIn } from '../backend';
import { isSealed, newChallenge, seal } from './handshake';
import { LINK_PATH, type Answer, type Greeting, type Introduction, type Question } from './messages';
import { NotShown, showing } from './shown';

/**
 * In bytes. The `ws` library ends a connection that sends a larger message instead of handing it
 * on.
 */
const LARGEST_QUESTION = 64 * 1024;
/** Who doesn't prove itself in so many milliseconds has no business here. */
const GREETING = 5000;

export interface RoomsLink {
  /** Takes a web-socket upgrade that is meant for game servers; false leaves it to others. */
  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): boolean;
  close(): void;
}

/** Answers the game servers of other processes, once they have shown that they know the key. */
export function serveRoomsLink(platform: Platform, key: string): RoomsLink {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST_QUESTION });
  const endHeartbeat = keepAlive(sockets.clients);
  return {
    upgrade: (request, socket, head) => {
      // The whole `url` is compared, so even a query string after the path leaves the request to
      // others, with its socket untouched.
      if (request.url !== LINK_PATH) return false;
      sockets.handleUpgrade(request, socket, head, (client) => greet(client, key, platform));
      return true;
    },
    close: () => {
      endHeartbeat();
      // This sets off each socket's `close` handlers, which end its timer and its watches.
      for (const client of sockets.clients) client.terminate();
    },
  };
}

/**
 * Each side seals the other's challenge, with a different word for each direction.
 */
function greet(socket: WebSocket, key: string, platform: Platform): void {
  const challenge = newChallenge();
  const say = (greeting: Greeting) => socket.send(JSON.stringify(greeting));
  const refusal = setTimeout(() => socket.terminate(), GREETING);
  socket.on('error', () => socket.terminate());
  socket.on('close', () => clearTimeout(refusal));
  socket.once('message', (data) => {
    clearTimeout(refusal);
    const introduction = parse<Introduction>(data);
    if (!isSealed(key, 'rooms', challenge, introduction?.seal)) {
      console.warn('A game server without the right key was refused.');
      return socket.close(4001, 'The key is not the right one.');
    }
    say({ seal: seal(key, 'backend', String(introduction!.challenge)) });
    // A listener added while an event is being handled isn't called for that event, so the
    // introduction isn't taken for a question.
    serve(socket, platform);
  });
  say({ challenge });
}

function serve(socket: WebSocket, { documents, realtime, accounts }: Platform): void {
  const endings = new Map<number, () => void>();
  const answer = (answered: Answer) => {
    // Answers come after a wait or out of a watch, when the socket may have closed meanwhile.
    if (socket.readyState === socket.OPEN) socket.send(JSON.stringify(answered));
  };

  const take = async (question: Question): Promise<void> => {
    const { n } = question;
    if ('get' in question) {
      // Comes before the read: a path that isn't shown throws here and never reaches the
      // documents.
      const show = showing(question.get);
      answer({ n, fields: show(await documents.get(question.get)) });
    } else if ('who' in question) {
      answer({ n, caller: (await accounts.callerOf({ headers: question.who })) ?? null });
    } else if ('keyOf' in question) {
      answer({ n, carried: await carriesKey(documents, question.uid, question.keyOf) });
    } else if ('letInto' in question) {
      await letIn(realtime, question.uid, question.letInto, question.lasting);
      answer({ n, done: true });
    } else if ('wasLetInto' in question) {
      answer({ n, letIn: await wasLetIn(realtime, question.uid, question.wasLetInto) });
    } else if ('watch' in question) {
      const show = showing(question.watch);
      endings.set(
        n,
        documents.watch(question.watch, (fields) => answer({ n, fields: show(fields) })),
      );
    } else if ('watchAll' in question) {
      // The collection's own path is looked up, such as `roomObjects/r/itens`. A record without
      // fields goes out as null, because JSON would drop undefined.
      const show = showing(question.watchAll);
      const told = (_all: unknown, changed: ReadonlyMap<string, Parameters<typeof show>[0]>) =>
        answer({ n, changed: Object.fromEntries([...changed].map(([id, fields]) => [id, show(fields)])) });
      endings.set(n, documents.watch({ collection: question.watchAll }, told));
    } else {
      // Without any of the keys above, `n` names the watch to end; an unknown number does nothing.
      endings.get(n)?.();
      endings.delete(n);
    }
  };

  socket.on('message', (data) => {
    const question = parse<Question>(data);
    if (!question) return socket.terminate();
    // `take` is async, so what `showing` throws arrives here too. Only the message of a `NotShown`
    // is passed on, other failures are logged on this side.
    take(question).catch((error: unknown) => {
      if (!(error instanceof NotShown)) console.error('A question of a game server failed:', error);
      answer({ n: question.n, fault: error instanceof NotShown ? error.message : 'Server Error' });
    });
  });
  socket.on('close', () => {
    for (const end of endings.values()) end();
  });
}

/**
 * Promises an object that isn't null and nothing about its fields: `T` is merely asserted. Broken
 * JSON and bare values give undefined.
 */
function parse<T>(data: unknown): T | undefined {
  try {
    const value: unknown = JSON.parse(String(data));
    return typeof value === 'object' && value !== null ? (value as T) : undefined;
  } catch {
    return undefined;
  }
}
