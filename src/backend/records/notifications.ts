/*
 * Tells one person something in two ways: an entry in their realtime feed, and a push request for
 * each token in their stored user record. The notice is built first, then the push is started, and
 * last the feed entry is written. Only that entry is awaited, so the returned promise says nothing
 * about whether a device was reached.
 */
import { getDoc } from 'firebase/firestore';
import type { EventDocument } from '../../model/event';
import { noticeFrom, replyLabel, type UserNotification } from '../../model/notifications';
import { withoutAbsent } from '../../model/stored';
import type { UserRecord } from '../../model/user';
import { documents, functionAddress, realtimePaths } from '../../catalogue';
import { documentRef } from '../references';
import { addValue } from '../values';
import type { Context } from './context';

type Person = Pick<UserRecord, 'uid'>;
type Event = Pick<EventDocument, 'id'>;

/** What one person is told. Rooms and events are told by `notices.ts`. */
export function notificationOperations({ backend, requests }: Context) {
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
      // Left unawaited on purpose of order: a failed read of the recipient ends as a warning and
      // cannot keep the feed entry from being written.
      pushToDevices(someoneelse.uid, subject, message).catch((error: unknown) => console.warn(error));
      await addValue(backend, realtimePaths.userNotifications(someoneelse.uid), withoutAbsent(notification));
    },
  };

  function sendPush(token: string, title: string, message: string) {
    return requests.get(functionAddress(backend.config, 'sendGCMNotification', { token, title, message }));
  }

  async function pushToDevices(uid: string, title: string, message: string): Promise<void> {
    // Without a stored record `data()` gives undefined, both tokens are then absent and no push
    // goes out.
    const recipient = (await getDoc(documentRef(backend, documents.users().at(uid)))).data();
    for (const token of [recipient?.token, recipient?.fcmToken]) {
      // Each request swallows its own error, so one stale token does not stop the other.
      if (token) sendPush(token, title, message).subscribe({ error: () => undefined });
    }
  }
}
