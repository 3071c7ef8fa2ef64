import { loadConfig, type PlatformConfig } from '../../backend/config';
import type { RoomRecord } from '../../model/room';
import type { Page } from '../client/page';

/**
 * The game server of a room: a path leads on from the page's own, a whole address elsewhere. Off production hosts every
 * room uses the page's own.
 */
export function gameServerOf(
  { production, config }: Pick<Page, 'production' | 'config'>,
  { gamepath }: Pick<RoomRecord, 'gamepath'>,
): string {
  const named = (production && gamepath) || '';
  if (URL.canParse(named)) return named;
  const path = named.replace(/^\/+/, '');
  return path ? `${config.gameServer.replace(/\/+$/, '')}/${path}` : config.gameServer;
}

/**
 * Says who calls, where the session's cookie doesn't reach: on another host than the page's own. Cookies don't
 * care about ports.
 */
export async function tokenFor(server: string): Promise<string> {
  const { hostname } = new URL(server);
  if (hostname === location.hostname || !isOurs(hostname, await loadConfig())) return '';
  const { connectBackend } = await import('../../backend/connect');
  const { auth } = await connectBackend();
  await auth.authStateReady();
  return (await auth.currentUser?.getIdToken()) ?? '';
}

/**
 * Whoever furnishes a room names its game server, and with a token one can do all that its owner can: only the
 * platform's own servers get to see any.
 */
export const isOurs = (
  hostname: string,
  { gameServer, productionHosts }: Pick<PlatformConfig, 'gameServer' | 'productionHosts'>,
): boolean =>
  hostname === new URL(gameServer).hostname || productionHosts.some((host) => hostname.endsWith(`.${host}`));
