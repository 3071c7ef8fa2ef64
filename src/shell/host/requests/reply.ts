import type { UserNotification } from '../../../model/notifications';
import type { DialogAnswer } from '../../kit/dialogs/dialog-options';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import { asWritten } from '../../services/names';
import { tell } from '../../services/tell';
import { tellUndone } from '../../services/unheard';
import type { Notice } from '../feeds/reactions';
import { wordsOf } from '../feeds/words';

/** A record that answers another one says so. */
export const isReply = ({ answer }: Notice) => Boolean(answer);

/** A key that closes a dialog by chance refuses nobody. */
export const refuses = ({ by }: DialogAnswer) => by === 'cancel' || by === 'close' || by === 'backdrop';

interface Reply {
  link: NonNullable<UserNotification['link']>;
  event?: Host['state']['event'];
}

/** Answers whoever has sent the record. */
export function reply(
  { kind, senderUid }: Notice,
  page: Pick<Page, 'backend' | 'state' | 'text' | 'toasts'>,
  { link, event = null }: Reply,
): void {
  const words = wordsOf({ kind, link, answer: true }, asWritten(page.state.instagramUser!).full_name);
  tell(page, { uid: senderUid! }, { event, kind, ...words, link, answer: true }).catch((error: unknown) =>
    tellUndone(error, page),
  );
}
