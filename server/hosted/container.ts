import { randomBytes } from 'node:crypto';
import { createServer } from 'node:http';
import { serveSessionCookie } from '../accounts/session-cookie';
import { serveAi } from '../ai/relay';
import type { Platform, RequestHandler } from '../contracts';
import { createFunctions } from '../functions';
import { watchDoors } from '../attendance/doors';
import { clearLeftBehind } from '../attendance/left-behind';
import { keepRoomLogs } from '../attendance/log';
import { startRoomsBeside } from '../rooms/beside';
import { behindFrontDoor, type TakeUpgrade } from '../rooms/front-door';
import { serveRoomsLink } from '../rooms/link/serve';
import type { ServerSettings } from '../settings';
import { serveAvatarCreator } from '../standins/avatar-creator';
import { knowOwnName } from '../web/own-name';
import { clearAway } from '../wealth/clearing';
import { serveTokenDocuments } from '../wealth/token-documents';
import { dispatch, listen, stop } from '../web/server';
import { hostedCookie, type HostedAccounts } from './accounts';
import { behindPages } from './pages-host';

interface Parts extends Pick<Platform, 'documents' | 'realtime' | 'files'> {
  accounts: HostedAccounts;
  /** Where pages write what the store's own rules can't judge. */
  door: RequestHandler;
  /** By which people reach the pages; the first is the one that they are told. */
  names?: readonly string[];
}

export interface RunningContainer {
  port: number;
  close(): Promise<void>;
}

/**
 * Answers what pages of a hosted project ask a server for, on one port. All else they ask the hosted stores themselves. The
 * rooms' game server runs beside it, and those on other machines find their backend here, if they have the key.
 */
export async function startContainer(
  settings: ServerSettings,
  { accounts, door, names, ...stores }: Parts,
): Promise<RunningContainer> {
  const platform: Platform = { settings, ...stores, accounts: accounts.api };
  const server = createServer(
    dispatch([
      behindPages(settings, names),
      knowOwnName(settings.address),
      serveSessionCookie(accounts.sessions, hostedCookie),
      door,
      await createFunctions(platform),
      serveAi(platform),
      serveAvatarCreator(platform),
      serveTokenDocuments(platform),
    ]),
  );
  const key = settings.roomsKey ?? randomBytes(32).toString('base64url');
  const roomsLink = serveRoomsLink(platform, key);
  let enterRooms: TakeUpgrade = (_request, socket) => socket.destroy();
  server.on('upgrade', (request, socket, head) => {
    if (roomsLink.upgrade(request, socket, head)) return;
    const url = behindFrontDoor(request.url);
    if (url) enterRooms(Object.assign(request, { url }), socket, head);
    else socket.destroy();
  });
  const port = await listen(server, settings.port, settings.host);
  const rooms = settings.gameServer
    ? undefined
    : await startRoomsBeside({ backend: `http://127.0.0.1:${port}`, key });
  if (rooms) enterRooms = rooms.take;
  const endings = [clearLeftBehind, keepRoomLogs, clearAway, watchDoors].map((begin) => begin(platform));
  return {
    port,
    close: async () => {
      for (const end of endings) end();
      await rooms?.close();
      roomsLink.close();
      await stop(server);
    },
  };
}
