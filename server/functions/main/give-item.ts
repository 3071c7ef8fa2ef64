/*
 * Hands things from the caller's bag to somebody else's and tells the taker. Both user records are
 * read first, the move is settled next, and the notice goes out last, so a gift that fails is
 * announced to nobody.
 */
import { documents } from '../../../src/catalogue';
import { isGuest } from '../../../src/model/ids';
import { noticeFrom } from '../../../src/model/notifications';
import { saidIn } from '../../../src/model/texts/wording';
import { languageOf, shownName } from '../../../src/model/user';
import { tellPerson } from '../../notices';
import { bagOf, moveItem, settleAnew } from '../../wealth';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { bagIn } from './things/bag';

defineFunction('giveItem', async ({ item, to, quantity = 1, request }, { signedIn, platform, read }) => {
  const { uid } = signedIn();
  const giver = await read(documents.users().at(uid));
  // Giving to oneself or to a guest ends like giving to somebody unknown, without a look at the
  // records.
  const taker = to === uid || isGuest(to) ? undefined : await read(documents.users().at(to));
  if (!taker) throw new HttpFault(404, 'There is nobody who could take this.');
  const about = giver ? shownName(giver) : '';
  const order = { by: uid, reason: 'gift', about, request } as const;
  const { result: given, isNew } = await settleAnew(platform.documents, order, async (deal) =>
    moveItem(deal, bagOf(uid), await bagIn(deal, to), item, quantity),
  );
  // A request that was settled before must not bring a second notice.
  if (!isNew) return;
  const name = saidIn(given.wording, languageOf(taker.lang), given.name ?? '');
  // The notice is worded in the taker's language. Three apples are announced as 3 × with the name,
  // a single one by its name alone.
  const notice = noticeFrom(
    { ...giver, uid, full_name: about },
    {
      event: String(given.event ?? 'none'),
      kind: 'gift',
      subject: quantity > 1 ? `${quantity} × ${name}` : name,
    },
  );
  await tellPerson(platform, to, notice);
});
