/*
 * Hears the event's feed during a visit and hands each notice that concerns the user to one of two
 * sets of reactions: `wholeEvent` if it names no room, `roomOfEvent` if it names the one the user
 * is in. The reactions registered below then tell the user something, or bring the state, the
 * presence and the world up to date.
 */
import { markRead } from '../../../backend/records/notices';
import { realtimePaths } from '../../../catalogue';
import { idText } from '../../../model/ids';
import type { EventNotification } from '../../../model/notifications';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import { duringVisits } from '../core/visit';
import { type Notice, Reactions } from './reactions';
import { showVideo, tell } from './shared';

/** What records of the event's feed do that name a room, for the people in it. */
export const roomOfEvent = new Reactions('roomOfEvent');
/** What those do that name none, for everybody in the event. */
export const wholeEvent = new Reactions('wholeEvent');

duringVisits((_visit, host) => {
  const { event } = host.state;
  if (!event?.id) return;
  const notices = realtimePaths.eventNotifications(event.id);
  // The key is put into the notice because marking it as read needs it.
  return host.backend.feeds.hear(notices, (notice, key) => takeEventNotice({ ...notice, key }, host));
});

export function takeEventNotice(notice: EventNotification & { key: string }, host: Host): void {
  const { state, backend } = host;
  const { uid, read } = notice;
  const room = idText(notice.room);
  // A notice addressed to somebody else is left unmarked, so that its addressee still finds it
  // unread.
  if ((uid && uid !== state.instagramUser?.uid) || read) return;
  // Marking is not waited for and comes before the rooms are compared: a notice for room 2 is
  // marked even while the user is in room 1, where it shows nothing.
  markRead(backend, realtimePaths.eventNotifications(state.event!.id!), notice.key).catch((error: unknown) =>
    console.warn('The notification was not marked as read.', error),
  );
  if (!room) void wholeEvent.take(notice, host);
  else if (room === state.room?.id) void roomOfEvent.take(notice, host);
}

wholeEvent.on('video', showVideo);
wholeEvent.on('text', (notice, host) => (isInGroup(notice, host) ? tell(notice, host) : undefined));

/**
 * A notice without a group is for everybody. Otherwise the company must list the user as a worker
 * of exactly that kind.
 */
function isInGroup({ group }: Notice, { state }: Pick<Page, 'state'>): boolean {
  const { company, instagramUser } = state;
  return (
    !group || Boolean(company?.workers?.some(({ uid, kind }) => uid === instagramUser?.uid && kind === group))
  );
}

roomOfEvent.on('text', (notice, host) => {
  const { userKind } = notice;
  // With `userKind` 3 a user of kind 2 is told nothing; without one everybody in the room is.
  return !userKind || userKind === host.state.instagramUser?.kind ? tell(notice, host) : undefined;
});

roomOfEvent.on('updateRoomVideo', ({ video = '' }, { state, backend, open }) => {
  // The event and the room are given the new video before 'youtubeReload' is opened.
  Object.assign(state.event!, { video, videoDesk: video });
  backend.rooms.take(state.room!, { video });
  return open.open('youtubeReload');
});

roomOfEvent.on('updateUserProfile', ({ subject: uid, picture = '' }, { presence, world }) => {
  world.send('updateUser', { params: { uid, avatar: '', picture } });
  // The world is told in any case, the list of people only where there is a presence.
  presence?.people.change(uid, { profile_picture: picture });
});
roomOfEvent.on('updateUserAvatar', ({ subject: uid, avatar = '' }, { world }) =>
  world.send('updateUserAvatar', { params: { uid, avatar, picture: '' } }),
);
roomOfEvent.on('updateUserName', ({ subject: uid, full_name }, { presence, world }) => {
  world.send('updateUser', { params: { uid, full_name } });
  presence?.people.change(uid, { full_name });
});
