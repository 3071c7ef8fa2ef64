import { getDoc } from 'firebase/firestore';
import type { EventDocument } from '../../model/event';
import {
  noticeFrom,
  replyLabel,
  type EventNotification,
  type RoomNotification,
  type UserNotification,
} from '../../model/notifications';
import type { RoomRecord } from '../../model/room';
import { withoutAbsent } from '../../model/stored';
import type { UserRecord } from '../../model/user';
import { documents, functionAddress, join, realtimePaths } from '../../catalogue';
import { documentRef } from '../references';
import { addValue, changeValue, setValue } from '../values';
import type { Context } from './context';

type Person = Pick<UserRecord, 'uid'>;
type Room = Pick<RoomRecord, 'id'>;
type Event = Pick<EventDocument, 'id'>;
type Keyed = { key?: string };

/** The three feeds: a user's, a room's, an event's. */
export function notificationOperations({ backend, requests }: Context) {
  const markRead = (feed: { path: string }, { key }: Keyed) =>
    changeValue(backend, { path: `${feed.path}/${join(key ?? '')}` }, { read: true });

  return {
    /** A user notification, and a push message to each of the recipient's devices. */
    async sendNotificationToSomeoneElse(
      event: Event | null | undefined,
      user: UserRecord,
      someoneelse: Person,
      subject: string,
      message: string,
      kind: string,
      link?: UserNotification['link'] | null,
      answer?: UserNotification['answer'] | null,
    ): Promise<void> {
      const notification: UserNotification = noticeFrom(user, {
        event: String(event?.id ?? 'none'),
        ...{ kind, subject, message, link: link ?? undefined },
        ...{ action: replyLabel(kind, answer ?? undefined), answer: answer ?? undefined },
      });
      pushToDevices(someoneelse.uid, subject, message).catch((error: unknown) => console.warn(error));
      await addValue(backend, realtimePaths.userNotifications(someoneelse.uid), withoutAbsent(notification));
    },
    readNotification: (_event: unknown, { uid }: Person, notification: Keyed) =>
      markRead(realtimePaths.userNotifications(uid), notification),

    addRoomNotification: ({ id }: Room, notification: RoomNotification) =>
      addValue(backend, realtimePaths.roomNotifications(id), withoutAbsent(notification)),
    readRoomNotification: ({ id }: Room, notification: Keyed) =>
      markRead(realtimePaths.roomNotifications(id), notification),

    /** A new record stands under its date, one that was read goes back to where it stood. */
    addEventNotification({ id }: Event, notification: EventNotification): Promise<void> {
      const feed = realtimePaths.eventNotifications(id!);
      // Everybody in the event does that at once: the mark alone needs no door.
      if (backend.door && notification.key && notification.read) return markRead(feed, notification);
      const place = { path: `${feed.path}/${join(notification.key ?? notification.date)}` };
      return setValue(backend, place, withoutAbsent(notification));
    },

    notifyUser: ({ fcmToken = '' }: Pick<UserRecord, 'fcmToken'>, title: string, message: string) =>
      sendPush(fcmToken, title, message),
  };

  function sendPush(token: string, title: string, message: string) {
    return requests.get(functionAddress(backend.config, 'sendGCMNotification', { token, title, message }));
  }

  async function pushToDevices(uid: string, title: string, message: string): Promise<void> {
    const recipient = (await getDoc(documentRef(backend, documents.users().at(uid)))).data();
    for (const token of [recipient?.token, recipient?.fcmToken]) {
      if (token) sendPush(token, title, message).subscribe({ error: () => undefined });
    }
  }
}
