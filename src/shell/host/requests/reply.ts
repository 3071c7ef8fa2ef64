import type { UserNotification } from '../../../model/notifications';
import { isGuest } from '../../../model/ids';
import { shownName, type UserRecord } from '../../../model/user';
import type { DialogAnswer } from '../../kit/dialogs/dialog-options';
import type { Host } from '../core/host';
import type { Notice } from '../feeds/reactions';

/** A record that answers another one says so. */
export const isReply = ({ answer }: Notice) => Boolean(answer);

/** A key that closes a dialog by chance refuses nobody. */
export const refuses = ({ by }: DialogAnswer) => by === 'cancel' || by === 'close' || by === 'backdrop';

/** The user under the name that the others read over the figure. */
export function asOthersSee(user: UserRecord): UserRecord {
  const { uid, full_name = '' } = user;
  return isGuest(uid) ? { ...user, full_name: shownName({ uid, full_name: `${full_name}${uid}` }) } : user;
}

interface Reply {
  subject: string;
  /** Follows the user's name. */
  message: string;
  link: NonNullable<UserNotification['link']>;
  event?: Host['state']['event'];
}

/** Answers whoever has sent the record. */
export function reply(
  { kind, senderUid, senderName }: Notice,
  { backend, state }: Pick<Host, 'backend' | 'state'>,
  { subject, message, link, event = null }: Reply,
): void {
  const user = asOthersSee(state.instagramUser!);
  const asker = { uid: senderUid!, full_name: senderName };
  backend
    .sendNotificationToSomeoneElse(event, user, asker, subject, user.full_name + message, kind, link, true)
    .catch((error: unknown) => console.warn('The answer was not sent.', error));
}
