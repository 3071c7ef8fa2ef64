import { DEFAULT_WORLD } from '../../model/platform';
import { mapAddress } from '../services/address';
import type { AppDataService } from '../services/app-data.service';

/** Where a user goes after logging in or signing up. */
export type NextStep =
  | { kind: 'stay' }
  /** Stay, and offer to make an avatar. */
  | { kind: 'avatar' }
  /** Become a member of the open event, which then opens. */
  | { kind: 'join' }
  | { kind: 'load'; address: string; replace: boolean };

type Shared = Pick<AppDataService, 'page' | 'event' | 'room' | 'dashboardEvent' | 'instagramUser' | 'latLng'>;

/** The screen that called the login dialog has left its name in `page`. */
export function nextStep(after: 'login' | 'signup', path: string, shared: Shared): NextStep {
  const { page, room, dashboardEvent, instagramUser } = shared;
  const event = shared.event?.id ?? DEFAULT_WORLD;
  // Whoever was a guest in another world than the default one stays there.
  const other = String(event) === DEFAULT_WORLD ? '' : `event=${encodeURIComponent(event)}`;
  const replace = (address: string): NextStep => ({ kind: 'load', address, replace: true });

  if (path.indexOf('social') > 0) return { kind: 'stay' };
  // There one logs in to go on with what is on the page.
  if (/^\/(fbAuth|landing|treinamento|userprofile)\b/.test(path)) return { kind: 'stay' };
  switch (page) {
    case '':
    case 'portal':
      if (after === 'signup')
        return { kind: 'load', address: `/game/${other && `?${other}`}`, replace: false };
      return replace(room ? `/gameevent/${DEFAULT_WORLD}?room=${room.id}${other && `&${other}`}` : '/game');
    case 'eventdetail':
      return { kind: 'join' };
    case 'meeting':
      return replace(`/meeting/${event}?room=${room?.id ?? ''}`);
    case 'welcome':
      return { kind: 'avatar' };
    // The figure is chosen by then; the page goes on by itself. So does a company's office.
    case 'avatar':
    case 'office':
      return { kind: 'stay' };
    case 'dashboard':
    case 'speakerroom':
      return replace(`/eventdashboard/${event}?evt=${encodeURIComponent(dashboardEvent?.id ?? '')}`);
    case 'map':
      // Whoever signs up there is about to buy a plot.
      if (shared.latLng) return replace(mapAddress(event, shared.latLng));
      break;
    case 'social':
      if (after === 'login') return replace('/social');
  }
  return replace(`/gameevent/${event}?room=${instagramUser?.room ?? ''}`);
}

/** The world page that shows the user in the open room. */
export function worldPage(uid: string, { vr, room }: Pick<AppDataService, 'vr' | 'room'>): string {
  return `/${vr ? 'gamevr' : 'game'}.html?uid=${uid}&room=${room?.id ?? ''}&lg=pt`;
}
