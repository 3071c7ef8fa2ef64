import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocketServer } from 'ws';
import { overSocket, type SocketLike } from '../../src/engine/core/network/transport';
import { SIGNALLING_PATH } from '../../src/game/signalling';
import type { Caller, Platform } from '../contracts';
import { keepAlive } from './heartbeat';
import { Rooms } from './rooms';
import { Signalling } from './signalling';
import { Visitor } from './visitor';

const LARGEST_MESSAGE = 256 * 1024;
/** A connection that doesn't say who it is gets so long. */
const GREETING = 10_000;

export interface GameServer {
  /** The port it took, which differs from the setting when that is 0. */
  port: number;
  rooms: Rooms;
  close(): Promise<void>;
}

/** Starts the rooms' game server on its own port. */
export async function startGameServer(platform: Platform): Promise<GameServer> {
  const rooms = new Rooms(platform, () => performance.now());
  const server = createServer((_request, response) =>
    response.writeHead(426).end('This address speaks web socket.'),
  );
  const sockets = new WebSocketServer({ server, maxPayload: LARGEST_MESSAGE, perMessageDeflate: false });
  const signalling = new Signalling(platform.accounts);
  // The socket server repeats the HTTP server's errors, which reach the caller below.
  sockets.on('error', () => undefined);
  sockets.on('connection', (socket, request) => {
    try {
      const caller = callerOf(request, platform);
      if (request.url?.startsWith(SIGNALLING_PATH)) signalling.welcome(socket, caller);
      else welcome(socket, caller, platform, rooms);
    } catch (error) {
      console.error('A connection to the game server failed:', error);
      socket.terminate();
    }
  });

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(platform.settings.gamePort, platform.settings.host, resolve);
  });
  rooms.start();
  const endHeartbeat = keepAlive(sockets.clients);
  return {
    port: (server.address() as AddressInfo).port,
    rooms,
    close: async () => {
      rooms.stop();
      endHeartbeat();
      for (const socket of sockets.clients) socket.terminate();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}

function welcome(socket: SocketLike, caller: Caller | undefined, platform: Platform, rooms: Rooms): void {
  const transport = overSocket(socket, {
    received: (message) => visitor.receive(message),
    closed: () => {
      clearTimeout(greeting);
      visitor.leave();
    },
  });
  const visitor = new Visitor({ transport, platform, rooms, caller, now: rooms.now });
  const greeting = setTimeout(() => visitor.admitted || transport.close(), GREETING);
}

/** A cookie counts only for pages of our own host: any other site could make a browser send it along. */
function callerOf(request: IncomingMessage, { accounts }: Platform): Caller | undefined {
  const { origin, host } = request.headers;
  const foreign = origin !== undefined && hostOf(origin) !== hostOf(`http://${host}`);
  return foreign ? undefined : accounts.callerOf(request);
}

const hostOf = (address: string) => (URL.canParse(address) ? new URL(address).hostname : undefined);
