import type { EventDocument } from '../../../model/event';
import { PRODUCT } from '../../../model/platform';
import type { RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import { functionAddress, realtimePaths } from '../../../catalogue';
import { newest, realtimeRef } from '../../references';
import type { Context } from '../context';

type Person = Pick<UserRecord, 'uid'>;
type Room = Pick<RoomRecord, 'id'>;
type Event = Pick<EventDocument, 'id'>;

/** The three feeds: a user's, a room's, an event's. */
export function notificationOperations({ backend, requests }: Context) {
  return {
    getUserNotifications: ({ uid }: Person) => realtimeRef(backend, realtimePaths.userNotifications(uid)),
    getNotificationFeed: (_event: unknown, { uid }: Person) =>
      newest(backend, realtimePaths.userNotifications(uid)),
    getRoomNotifications: ({ id }: Room) => newest(backend, realtimePaths.roomNotifications(id)),
    getEventNotificationFeed: ({ id }: Event) => newest(backend, realtimePaths.eventNotifications(id!)),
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
