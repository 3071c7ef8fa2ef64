import type { UserNotification } from '../../../model/notifications';
import type { DialogAnswer } from '../../kit/dialogs/dialog-options';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import { tell } from '../../services/tell';
import type { Notice } from '../feeds/reactions';

/** A record that answers another one says so. */
export const isReply = ({ answer }: Notice) => Boolean(answer);

/** A key that closes a dialog by chance refuses nobody. */
export const refuses = ({ by }: DialogAnswer) => by === 'cancel' || by === 'close' || by === 'backdrop';

interface Reply {
  subject: string;
  /** Follows the user's name. */
  message: string;
  link: NonNullable<UserNotification['link']>;
  event?: Host['state']['event'];
}

/** Answers whoever has sent the record. */
export function reply(
  { kind, senderUid }: Notice,
  page: Pick<Page, 'backend' | 'state'>,
  { subject, message, link, event = null }: Reply,
): void {
  const told = { event, kind, subject, message, byName: true, link, answer: true };
  tell(page, { uid: senderUid! }, told).catch((error: unknown) =>
    console.warn('The answer was not sent.', error),
  );
}
