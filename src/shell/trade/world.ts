import type { Host } from '../host/core/host';
import type { Notice } from '../host/feeds/reactions';
import { userReactions } from '../host/feeds/user-feed';
import type { Contact } from '../services/app-data.service';
import './trade.texts';

userReactions.on('trade', hearOfTrade);

/** Somebody has made an offer, or answered one. */
export async function hearOfTrade(
  { senderUid, senderName, senderThumbnail, link }: Notice,
  { dialogs, open, text }: Pick<Host, 'dialogs' | 'open' | 'text'>,
): Promise<void> {
  if (link !== 'offered') {
    const said = link === 'accepted' ? 'TRADE_ACCEPTED' : 'TRADE_DECLINED';
    await dialogs.ask({ title: senderName + text(said), timer: 6000 });
    return;
  }
  const { confirmed } = await dialogs.ask({
    title: senderName + text('TRADE_OFFERED'),
    confirm: text('TRADE_SEE'),
    cancel: text('TRADE_LATER'),
  });
  const friendOnEvent = {
    uid: senderUid,
    full_name: senderName,
    profile_picture: senderThumbnail,
  } as Contact;
  if (confirmed) await open.open('tradeModal', { friendOnEvent });
}
