import type { SpaceId } from '../../../model/same-space';
import type { UserRecord } from '../../../model/user';
import { duringVisits } from './visit';

const KEY = 'place';

interface Kept {
  position: UserRecord['position'];
  space?: SpaceId;
}

/** Whoever reloads the page goes on where they stood. */
export function recallPlace(user: UserRecord, room: string): void {
  const kept = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as Kept | null;
  if (kept?.position?.room === room) Object.assign(user, kept);
}

duringVisits((_visit, { state }) => {
  const keep = () => {
    const { position, space } = state.instagramUser ?? {};
    if (position) sessionStorage.setItem(KEY, JSON.stringify({ position, space } satisfies Kept));
  };
  window.addEventListener('pagehide', keep);
  return () => window.removeEventListener('pagehide', keep);
});
