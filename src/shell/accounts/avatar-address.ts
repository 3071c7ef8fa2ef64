import type { AppDataService } from '../services/app-data.service';

/** The avatar page for the logged-in user, who then arrives in the open room. */
export function avatarAddress({
  instagramUser,
  room,
}: Pick<AppDataService, 'instagramUser' | 'room'>): string {
  const query = new URLSearchParams({ uid: instagramUser?.uid ?? '' });
  const place = room?.id ?? instagramUser?.room;
  if (place) query.set('room', String(place));
  if (room?.company) query.set('cid', room.company);
  return `/avatar?${query}`;
}
