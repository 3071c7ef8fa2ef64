import { documents, realtimePaths } from '../../../src/catalogue';
import { isGuest, newId } from '../../../src/model/ids';
import type { ItemDocument } from '../../../src/model/item';
import { noticeFrom } from '../../../src/model/notifications';
import type { TradeOffer } from '../../../src/model/trade';
import { shownName } from '../../../src/model/user';
import type { Fields, Json } from '../../contracts';
import { HttpFault } from '../../web/http';
import { bagOf, balanceOf, moveItem, pay, person, Refusal, settle, type Deal } from '../../wealth';
import { unitsOf } from '../../wealth/amounts';
import { defineFunction, type Call } from '../registry';

/** As many may lie open between two people. */
const OPEN = 10;

const pairOf = (one: string, other: string) => JSON.stringify([one, other].sort());
const placeOf = (id: string) => `trades/${id}`;

defineFunction('offerTrade', async ({ to, things, price, request }, call) => {
  const { uid } = call.signedIn();
  const { platform, read } = call;
  if (to === uid || isGuest(to) || !(await read(documents.users().at(to))))
    throw new HttpFault(404, 'There is nobody who could take this.');
  if (price !== 0) unitsOf(Math.abs(price));
  if (!things.length && price >= 0) throw new Refusal('wrongAmount');
  const id = newId();
  const at = Date.now();
  const offer = await settle(platform.documents, { by: uid, reason: 'trade', request }, async (deal) => {
    if ((await deal.find('trades', 'pair', pairOf(uid, to))).size >= OPEN) throw new Refusal('full');
    if (price < 0 && (await balanceOf(deal, person(uid))) < -price) throw new Refusal('notEnough');
    const shown = [];
    for (const { item, quantity } of things) {
      const thing = (await deal.get(`${bagOf(uid).path}/${item}`)) as ItemDocument | undefined;
      if (!thing) throw new Refusal('gone');
      if (thing.equipped) throw new Refusal('worn');
      if (quantity > (Number(thing.quantity) || 1)) throw new Refusal('soldOut');
      const { name = '', thumbnail = '', wording } = thing;
      shown.push({ item, quantity, name, thumbnail, ...(wording && { wording }) });
    }
    const made: TradeOffer = { id, from: uid, to, things: shown, price, at };
    deal.set(placeOf(id), { ...made, pair: pairOf(uid, to) } as unknown as Fields);
    return made;
  });
  if (offer.id === id) await tell(call, uid, to, 'offered');
  return offer;
});

defineFunction('tradesWith', async ({ uid: other }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const found = await platform.documents.query('trades', { where: [['pair', '==', pairOf(uid, other)]] });
  return [...found.values()].map(({ pair: _, ...offer }) => offer as unknown as TradeOffer);
});

defineFunction('answerTrade', async ({ trade, accept, request }, call) => {
  const { uid } = call.signedIn();
  const order = { by: uid, reason: 'trade', request } as const;
  const other = await settle(call.platform.documents, order, async (deal) => {
    const offer = (await deal.get(placeOf(trade))) as unknown as TradeOffer | undefined;
    if (!offer || (offer.to !== uid && offer.from !== uid)) throw new Refusal('gone');
    if (accept && offer.to !== uid) throw new Refusal('notYours');
    if (accept) await exchange(deal, offer);
    deal.remove(placeOf(trade));
    return offer.from === uid ? '' : offer.from;
  });
  if (other) await tell(call, uid, other, accept ? 'accepted' : 'declined');
});

async function exchange(deal: Deal, { from, to, things, price }: TradeOffer): Promise<void> {
  const taker = (await deal.get(documents.users().at(to).path)) as Fields;
  for (const { item, quantity } of things)
    await moveItem(deal, bagOf(from), bagOf(to, String(taker.event ?? '')), item, quantity);
  if (price > 0) await pay(deal, person(to), person(from), price);
  if (price < 0) await pay(deal, person(from), person(to), -price);
}

async function tell({ platform, read }: Call, from: string, to: string, link: string): Promise<void> {
  const sender = await read(documents.users().at(from));
  const full_name = sender ? shownName(sender) : '';
  const notice = noticeFrom({ ...sender, uid: from, full_name }, { kind: 'trade', link });
  await platform.realtime.push(realtimePaths.userNotifications(to).path, { ...notice } as unknown as Json);
}
