import {
  BY_SCRIPT,
  documents,
  entryOf,
  functionAddress,
  realtimePaths,
  type RealtimePath,
} from '../../catalogue';
import type { EventDocument } from '../../model/event';
import {
  noticeFrom,
  replyLabel,
  type EventNotification,
  type RoomNotification,
  type UserNotification,
} from '../../model/notifications';
import type { RoomRecord } from '../../model/room';
import type { UserRecord } from '../../model/user';
import { loadConfig } from '../config';
import type { Stores } from '../stores';

type Feeds = Pick<Stores, 'feeds'>;

/** Tells everybody who is in a room. */
export async function notifyRoom(
  { feeds }: Feeds,
  { id }: Pick<RoomRecord, 'id'>,
  notice: RoomNotification,
): Promise<void> {
  await feeds.add(realtimePaths.roomNotifications(id), notice);
}

/** Tells everybody who is in a world. */
export const notifyEvent = (
  { feeds }: Feeds,
  { id }: Pick<EventDocument, 'id'>,
  notice: EventNotification,
): Promise<void> =>
  feeds.put(entryOf(realtimePaths.eventNotifications(id!), String(notice.key ?? notice.date)), notice);

type Told = Pick<UserNotification, 'event' | 'kind' | 'subject' | 'message' | 'link' | 'answer'>;

/** Tells one person in somebody's name, wherever they are: on their open pages, and on each of their devices. */
export async function notifyPerson(
  { feeds, records }: Pick<Stores, 'feeds' | 'records'>,
  { uid }: Pick<UserRecord, 'uid'>,
  from: UserRecord,
  told: Told,
): Promise<void> {
  const action = replyLabel(told.kind, told.answer);
  const notice: UserNotification = noticeFrom(from, { ...told, action });
  pushToDevices({ records }, uid, told).catch((error: unknown) => console.warn(error));
  await feeds.add(realtimePaths.userNotifications(uid), notice);
}

/** Nobody waits for it, nor does the control that was pressed: it is no `call`. */
async function pushToDevices(
  { records }: Pick<Stores, 'records'>,
  uid: string,
  { subject: title, message }: Told,
): Promise<void> {
  const recipient = await records.read(documents.users().at(uid));
  for (const token of [recipient?.token, recipient?.fcmToken]) {
    if (!token) continue;
    const address = functionAddress(await loadConfig(), 'sendGCMNotification', { token, title, message });
    fetch(address, { headers: BY_SCRIPT }).catch(() => undefined);
  }
}

/** Notes that a notice has been heard. */
export const markRead = <T extends { read?: boolean }>(
  { feeds }: Feeds,
  feed: RealtimePath<Record<string, T>>,
  key: string,
): Promise<void> => feeds.change(entryOf(feed, key), { read: true } as Partial<T>);
