import type { Page } from './page';

/**
 * Opens what somebody has sent as a link. A room of this site takes the place of the present one: two open rooms would
 * show and hear the user twice.
 */
export function followLink(address: string, { backend, go }: Pick<Page, 'backend' | 'go'>): void {
  if (isRoom(address)) go.link(address);
  else backend.openExternalLink(address);
}

function isRoom(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { origin, pathname } = new URL(address);
  return origin === location.origin && pathname.startsWith('/gameevent/');
}
