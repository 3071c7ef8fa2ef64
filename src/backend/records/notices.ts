import { realtimePaths, type RealtimePath } from '../../catalogue';
import type { EventDocument } from '../../model/event';
import type { EventNotification, RoomNotification } from '../../model/notifications';
import type { RoomRecord } from '../../model/room';
import { entryOf, type Stores } from '../stores';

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

/** Notes that a notice has been heard. */
export const markRead = <T extends { read?: boolean }>(
  { feeds }: Feeds,
  feed: RealtimePath<Record<string, T>>,
  key: string,
): Promise<void> => feeds.change(entryOf(feed, key), { read: true } as Partial<T>);
