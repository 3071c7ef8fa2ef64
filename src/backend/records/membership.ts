import type { EventDocument } from '../../model/event';
import { UNKNOWN_NAME, type EventMember } from '../../model/membership';
import { publicProfile, type UserRecord } from '../../model/user';
import { documents } from '../../catalogue';
import { loadConfig } from '../config';
import type { Stores } from '../stores';
import type { SharedState } from './context';
import { usualFigures } from './users';

type WithId = Pick<EventDocument, 'id'>;
type Records = Pick<Stores, 'records'>;

/** The user as the event's members see them: without name and picture where it is incognito. */
export function maskedFor(event: EventDocument, user: UserRecord): UserRecord {
  const profile = publicProfile(user);
  return event.incognito
    ? { ...profile, full_name: UNKNOWN_NAME, profile_picture: '', username: '' }
    : profile;
}

export function memberOf(event: EventDocument, user: UserRecord): EventMember {
  const seen = maskedFor(event, user);
  return {
    uid: seen.uid,
    full_name: seen.full_name || '',
    profile_picture: seen.profile_picture || '',
    fcmToken: '',
    vippoints: seen.vippoints || 0,
    active: true,
    bio: seen.bio || '',
    sex: seen.sex || 'M',
    token: '',
    avatar: seen.avatar || './assets/characters/m0.png',
    socialname: seen.username || '',
    birthdate: event.incognito ? 0 : user.birthdate || 0,
    vip: seen.vip || false,
    room: event.room || '1',
    neighbour: seen.neighbour || '',
  };
}

const memberAt = ({ id }: WithId, uid: string) => documents.eventMembers(id!).at(uid);

/** Makes somebody a member of an event, or their record there as new. */
export const becomeMember = ({ records }: Records, event: EventDocument, user: UserRecord): Promise<void> =>
  records.put(memberAt(event, user.uid), memberOf(event, user));

/** Stores somebody's own record among the event's members, with all that the event may know of them. */
export const storeMember = ({ records }: Records, event: EventDocument, user: UserRecord): Promise<void> =>
  records.put(memberAt(event, user.uid), maskedFor(event, user));

/** Whoever enters an event takes part in it. Those who do already keep their record as it is. */
export async function takePart(backend: Records, event: EventDocument, user: UserRecord): Promise<void> {
  if (!(await backend.records.read(memberAt(event, user.uid)))) await becomeMember(backend, event, user);
}

/** Makes the user a member, and opens the event's world in place of the page. */
export async function joinWorld(
  { state, backend }: { state: Pick<SharedState, 'instagramUser'>; backend: Records },
  event: EventDocument | undefined,
  uid: string | undefined,
): Promise<void> {
  if (!event) return;
  const user = state.instagramUser;
  const id = String(event.id);
  if (user && String(user.event) !== id) Object.assign(user, { event: id, room: event.room });
  if (!uid || uid === '1') return;
  const joined = await join(backend, event, uid, user).catch(() => false);
  if (joined) location.replace(`${location.origin}/gameevent/${encodeURIComponent(id)}`);
}

/** False for somebody of whom nothing is known. */
async function join(
  { records }: Records,
  event: EventDocument,
  uid: string,
  user: UserRecord | null,
): Promise<boolean> {
  const place = memberAt(event, uid);
  const seen = user && maskedFor(event, user);
  if (await records.read(place)) {
    await records.patch(place, {
      profile_picture: event.incognito ? '' : seen?.profile_picture || '/assets/landingstyle/profile.png',
      avatar: seen?.avatar || usualFigures(await loadConfig()).male.default,
    });
    return true;
  }
  if (!seen) return false;
  await records.put(place, seen);
  return true;
}
