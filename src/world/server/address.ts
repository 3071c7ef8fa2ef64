import type { RoomRecord } from '../../model/room';
import type { Page } from '../client/page';

/** The game server of a room. Off production hosts every room uses the development one. */
export function gameServerOf(
  { production, config }: Pick<Page, 'production' | 'config'>,
  { gamepath }: Pick<RoomRecord, 'gamepath'>,
): string {
  return new URL((production && gamepath) || '', config.gameServer).href;
}

/**
 * Says who calls, where the session's cookie doesn't reach: on another host than the page's own. Cookies don't
 * care about ports.
 */
export async function tokenFor(server: string): Promise<string> {
  if (new URL(server).hostname === location.hostname) return '';
  const { connectBackend } = await import('../../backend/connect');
  const { auth } = await connectBackend();
  await auth.authStateReady();
  return (await auth.currentUser?.getIdToken()) ?? '';
}
