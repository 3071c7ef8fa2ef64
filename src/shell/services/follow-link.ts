import { openOutside } from '../../backend/records/outside-links';
import type { Page } from './page';

/**
 * Opens what somebody has sent as a link. A room of this site takes the place of the present one: two open rooms would
 * show and hear the user twice.
 */
export function followLink(address: string, page: Pick<Page, 'dialogs' | 'go' | 'state'>): void {
  if (isRoom(address)) page.go.link(address);
  else openOutside(address, page);
}

function isRoom(address: string): boolean {
  if (!URL.canParse(address)) return false;
  const { origin, pathname } = new URL(address);
  return origin === location.origin && pathname.startsWith('/gameevent/');
}
