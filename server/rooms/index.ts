import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { WebSocketServer, type WebSocket } from 'ws';
import { SIGNALLING_PATH } from '../../src/game/signalling';
import type { Caller } from '../contracts';
import type { Backend } from './backend';
import { fromOwnSite } from '../web/http';
import type { TakeUpgrade } from './front-door';
import { keepAlive } from './heartbeat';
import { Line } from './line';
import { Rooms } from './rooms';
import { Signalling } from './signalling';
import { Visitor } from './visitor';

const LARGEST_MESSAGE = 256 * 1024;
/** A connection that doesn't say who it is gets so long. */
const GREETING = 10_000;

export interface GameServer {
  /** The port it took, which differs from the setting when that is 0; 0 when it has none. */
  port: number;
  rooms: Rooms;
  /** Takes a connection that came in elsewhere. */
  take: TakeUpgrade;
  close(): Promise<void>;
}

/** Starts the rooms' game server, on a port of its own where it is told one. */
export async function startGameServer(
  backend: Backend,
  listening?: { host: string; port: number },
): Promise<GameServer> {
  const rooms = new Rooms(backend, () => performance.now());
  const server = createServer((_request, response) =>
    response.writeHead(426).end('This address speaks web socket.'),
  );
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: LARGEST_MESSAGE,
    perMessageDeflate: false,
  });
  const signalling = new Signalling(backend, rooms.doors);
  const admit = (socket: WebSocket, request: IncomingMessage, stream: Duplex) => {
    try {
      const caller = callerOf(request, backend);
      if (request.url?.startsWith(SIGNALLING_PATH)) signalling.welcome(socket, caller);
      else welcome(socket, stream, caller, backend, rooms);
    } catch (error) {
      console.error('A connection to the game server failed:', error);
      socket.terminate();
    }
  };
  const take: TakeUpgrade = (request, stream, head) =>
    sockets.handleUpgrade(request, stream, head, (socket) => admit(socket, request, stream));
  server.on('upgrade', take);

  if (listening)
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject);
      server.listen(listening.port, listening.host, resolve);
    });
  rooms.start();
  const endHeartbeat = keepAlive(sockets.clients);
  return {
    port: (server.address() as AddressInfo | null)?.port ?? 0,
    rooms,
    take,
    close: async () => {
      rooms.stop();
      endHeartbeat();
      // Whoever leaves has something written in the backend, which may end afterwards.
      const gone = [...sockets.clients].map((socket) => new Promise((done) => socket.once('close', done)));
      for (const socket of sockets.clients) socket.terminate();
      await Promise.all([...gone, new Promise((resolve) => server.close(resolve))]);
    },
  };
}

function welcome(
  socket: WebSocket,
  stream: Duplex,
  caller: Promise<Caller | undefined>,
  backend: Backend,
  rooms: Rooms,
): void {
  const transport = new Line(socket, stream, {
    received: (message) => visitor.receive(message),
    closed: () => {
      clearTimeout(greeting);
      visitor.leave();
    },
  });
  const visitor = new Visitor({ transport, backend, rooms, caller, now: rooms.now });
  const greeting = setTimeout(() => visitor.admitted || transport.close(), GREETING);
}

/** Asked at once, while the page is still greeting. A cookie counts only for pages of our own host. */
function callerOf(request: IncomingMessage, backend: Backend): Promise<Caller | undefined> {
  const { authorization } = request.headers;
  const cookie = fromOwnSite(request) ? request.headers.cookie : undefined;
  const asked = authorization || cookie ? backend.callerOf({ authorization, cookie }) : undefined;
  // Whoever waits for the answer hears of a failure.
  asked?.catch(() => undefined);
  return asked ?? Promise.resolve(undefined);
}
