import type { OpenDialog } from '../kit/dialogs/open-dialog';
import type { Page } from '../services/page';
import type { Notice } from '../host/feeds/reactions';
import { UNASKED } from '../host/feeds/shared';
import { userReactions } from '../host/feeds/user-feed';
import type { Contact } from '../services/app-data.service';
import type { TextKey } from '../texts/keys';
import { tables } from './tables';
import './trade.texts';

userReactions.on('trade', hearOfTrade);

const SAID: Partial<Record<string, TextKey>> = {
  offered: 'TRADE_OFFERED',
  accepted: 'TRADE_ACCEPTED',
  withdrawn: 'TRADE_WITHDRAWN',
};

/** Questions about offers that nobody has answered yet. */
const questions: { from: string | undefined; dialog: OpenDialog }[] = [];

/** Somebody has made an offer, withdrawn it, or answered one. */
export async function hearOfTrade(
  { senderUid, senderName, senderThumbnail, link }: Notice,
  { dialogs, open, text, toasts, wallets }: Pick<Page, 'dialogs' | 'open' | 'text' | 'toasts' | 'wallets'>,
): Promise<void> {
  // Money alone may have changed hands: the open bag would not notice.
  if (link === 'accepted') void wallets.refresh().catch(() => undefined);
  if (link === 'withdrawn') questions.findLast(({ from }) => from === senderUid)?.dialog.end();
  const said = SAID[String(link)] ?? 'TRADE_DECLINED';
  const look = tables.get(String(senderUid));
  if (look) {
    // Whoever is choosing what to give goes on with it.
    toasts.show(senderName + text(said), 'exchange');
    return look();
  }
  if (link !== 'offered') {
    await dialogs.ask({ title: senderName + text(said), timer: 6000 });
    return;
  }
  const dialog = dialogs.show({
    title: senderName + text(said),
    ...UNASKED,
    confirm: text('TRADE_SEE'),
    cancel: text('TRADE_LATER'),
  });
  const question = { from: senderUid, dialog };
  questions.push(question);
  const { confirmed } = await dialog.answer;
  questions.splice(questions.indexOf(question), 1);
  const friendOnEvent = {
    uid: senderUid,
    full_name: senderName,
    profile_picture: senderThumbnail,
  } as Contact;
  if (confirmed) await open.open('tradeModal', { friendOnEvent });
}
