/*
 * Writes, marks and hands out the realtime feeds of users, rooms and events. Sending and marking
 * go through the shared notice functions, which find their stores in the context. Two operations
 * touch no feed: they ask a backend function to send a message and return the request to the
 * caller.
 */
import type { EventDocument } from '../../../model/event';
import type { EventNotification, RoomNotification, UserNotification } from '../../../model/notifications';
import { PRODUCT } from '../../../model/platform';
import type { RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import { functionAddress, realtimePaths } from '../../../catalogue';
import { newest, realtimeRef } from '../../references';
import type { Context } from '../context';
import { markRead, notifyEvent, notifyPerson, notifyRoom } from '../notices';

type Person = Pick<UserRecord, 'uid'>;
type Room = Pick<RoomRecord, 'id'>;
type Event = Pick<EventDocument, 'id'>;
type Keyed = { key?: string };

/** The three feeds: a user's, a room's, an event's. */
export function notificationOperations(context: Context) {
  const { backend, requests } = context;
  return {
    // Here the sender comes before the recipient, while `notifyPerson` takes the recipient first.
    // No action label is passed, since that function derives it from `kind` and `answer`. A
    // missing event is told as 'none'.
    sendNotificationToSomeoneElse: (
      event: Event | null | undefined,
      user: UserRecord,
      someoneelse: Person,
      subject: string,
      message: string,
      kind: string,
      link?: UserNotification['link'] | null,
      answer?: UserNotification['answer'] | null,
    ): Promise<void> =>
      notifyPerson(context, someoneelse, user, {
        event: String(event?.id ?? 'none'),
        ...{ kind, subject, message, link: link ?? undefined, answer: answer ?? undefined },
      }),
    // A user's feed hangs on the uid alone, so the event plays no part; its parameter only holds
    // the position.
    readNotification: (_event: unknown, { uid }: Person, { key = '' }: Keyed) =>
      markRead(context, realtimePaths.userNotifications(uid), key),
    addRoomNotification: (room: Room, notice: RoomNotification) => notifyRoom(context, room, notice),
    readRoomNotification: ({ id }: Room, { key = '' }: Keyed) =>
      markRead(context, realtimePaths.roomNotifications(id), key),
    /** A new record stands under its date. One that was read is marked where it stands. */
    addEventNotification: (event: Event, notice: EventNotification): Promise<void> =>
      notice.key && notice.read
        ? markRead(context, realtimePaths.eventNotifications(event.id!), notice.key)
        : notifyEvent(context, event, notice),
    // Uses the one `fcmToken` it is given and leaves no entry in the user's feed, unlike
    // `sendNotificationToSomeoneElse`, which also looks up the stored tokens.
    notifyUser: ({ fcmToken = '' }: Pick<UserRecord, 'fcmToken'>, title: string, message: string) =>
      requests.get(
        functionAddress(backend.config, 'sendGCMNotification', { token: fcmToken, title, message }),
      ),
    // Refers to the feed as a whole, whereas `getNotificationFeed` goes through `newest`.
    getUserNotifications: ({ uid }: Person) => realtimeRef(backend, realtimePaths.userNotifications(uid)),
    getNotificationFeed: (_event: unknown, { uid }: Person) =>
      newest(backend, realtimePaths.userNotifications(uid)),
    getRoomNotifications: ({ id }: Room) => newest(backend, realtimePaths.roomNotifications(id)),
    // The event must have an id, since the feed's path is built from it.
    getEventNotificationFeed: ({ id }: Event) => newest(backend, realtimePaths.eventNotifications(id!)),
    // The event's name ends the message: for 'Luau' it closes with "o evento Luau", and without a
    // name it stops after "evento".
    newEventNotification: ({ name = '' }: EventDocument) =>
      requests.get(
        functionAddress(backend.config, 'sendUsersNotification', {
          title: `Nova Live no ${PRODUCT}!!`,
          message: `Confira no ${PRODUCT} o evento ${name}`,
          kind: 'all',
        }),
      ),
  };
}
