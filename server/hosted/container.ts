import { createServer } from 'node:http';
import { serveSessionCookie } from '../accounts/session-cookie';
import { serveAi } from '../ai/relay';
import type { Platform, RequestHandler } from '../contracts';
import { createFunctions } from '../functions';
import { clearLeftBehind } from '../attendance/left-behind';
import { serveRoomsLink } from '../rooms/link/serve';
import type { ServerSettings } from '../settings';
import { serveAvatarCreator } from '../standins/avatar-creator';
import { knowOwnName } from '../web/own-name';
import { clearAway } from '../wealth/clearing';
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
 * Answers what pages of a hosted project ask a server for, on one port. All else they ask the hosted stores themselves. Game
 * servers on other machines find their backend here, if there is a key for them.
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
    ]),
  );
  const roomsLink = settings.roomsKey ? serveRoomsLink(platform, settings.roomsKey) : undefined;
  server.on('upgrade', (request, socket, head) => {
    if (!roomsLink?.upgrade(request, socket, head)) socket.destroy();
  });
  const port = await listen(server, settings.port, settings.host);
  const clearing = [clearLeftBehind(platform), clearAway(platform)];
  return {
    port,
    close: async () => {
      for (const end of clearing) end();
      roomsLink?.close();
      await stop(server);
    },
  };
}
