/*
 * Lets two people swap things and money. An offer is stored with a description of each thing as it
 * was, and nothing is moved or set aside for it. When the other one accepts, `exchange` compares
 * the things with those descriptions and moves both sides in the same deal that removes the offer.
 * The price is seen from the maker of the offer: above zero they receive it, below zero they pay
 * it.
 */
import { documents } from '../../../src/catalogue';
import { isGuest, newId } from '../../../src/model/ids';
import type { ItemDocument } from '../../../src/model/item';
import { noticeFrom } from '../../../src/model/notifications';
import { isTitle } from '../../../src/model/titles';
import type { TradeOffer } from '../../../src/model/trade';
import { shownName } from '../../../src/model/user';
import { Attempts } from '../../fairness/attempts';
import type { Fields } from '../../contracts';
import { tellPerson } from '../../notices';
import { hasWorth } from '../../rules/documents/wealth';
import { HttpFault } from '../../web/http';
import {
  bagOf,
  balanceOf,
  moveItem,
  nature,
  pay,
  person,
  Refusal,
  settleAnew,
  type Deal,
} from '../../wealth';
import { unitsOf } from '../../wealth/amounts';
import { defineFunction, type Call } from '../registry';
import { bagIn } from './things/bag';

/** As many may lie open between two people. */
const OPEN = 10;
/** More than anybody makes up in a minute. */
const made = new Attempts(20, 60_000);

/** An offer with what its things were when the other one saw them. */
type Kept = TradeOffer & { natures: string[] };
/**
 * Text, so that the thing offered and the thing found later can be compared with a plain !==.
 */
const natureOf = (thing: ItemDocument) => JSON.stringify(nature(thing));

/**
 * Sorted, so both directions give one key: ben to ana and ana to ben are both ["ana","ben"].
 * Counting and listing of open offers rest on this.
 */
const pairOf = (one: string, other: string) => JSON.stringify([one, other].sort());
const placeOf = (id: string) => `trades/${id}`;

defineFunction('offerTrade', async ({ to, things, price, request }, call) => {
  const { uid } = call.signedIn();
  const { platform, read } = call;
  if (to === uid || isGuest(to) || !(await read(documents.users().at(to))))
    throw new HttpFault(404, 'There is nobody who could take this.');
  if (price !== 0) unitsOf(Math.abs(price));
  // Whoever offers no things has to pay something. Things for a price of 0 are a present, and
  // allowed.
  if (!things.length && price >= 0) throw new Refusal('wrongAmount');
  const id = newId();
  const at = Date.now();
  // Looked up before this attempt is counted, and handed to settleAnew instead of being thrown
  // here.
  const refused = made.tooMany(uid) ? 'tooOften' : undefined;
  made.count(uid);
  const { result: offer, isNew } = await settleAnew(
    platform.documents,
    { by: uid, reason: 'trade', request, refused },
    async (deal) => {
      // Offers of both directions count: with ten open between the two, neither can make an
      // eleventh.
      if ((await deal.find('trades', 'pair', pairOf(uid, to))).size >= OPEN) throw new Refusal('full');
      // Just a first look. The money stays free to spend, so `exchange` may still find too little.
      if (price < 0 && (await balanceOf(deal, person(uid))) < -price) throw new Refusal('notEnough');
      const shown = [];
      const natures = [];
      for (const { item, quantity } of things) {
        const thing = (await deal.get(`${bagOf(uid).path}/${item}`)) as ItemDocument | undefined;
        if (!thing) throw new Refusal('gone');
        if (thing.equipped) throw new Refusal('worn');
        if (isTitle(thing)) throw new Refusal('unique');
        if (quantity > (Number(thing.quantity) || 1)) throw new Refusal('soldOut');
        const { name = '', thumbnail = '', wording } = thing;
        shown.push({
          item,
          quantity,
          name,
          thumbnail,
          ...(wording && { wording }),
          ...(!hasWorth(thing as Fields) && { common: true as const }),
        });
        // Stands at the same index as its thing in `shown`; `exchange` pairs the two by that
        // index.
        natures.push(natureOf(thing));
      }
      const offered: TradeOffer = { id, from: uid, to, things: shown, price, at };
      // `natures` and `pair` are for the server. They are stored beside the offer, and tradesWith
      // leaves them out of its answer.
      deal.set(placeOf(id), { ...offered, natures, pair: pairOf(uid, to) } as unknown as Fields);
      return offered;
    },
  );
  // A repeated request gets the first answer again, but the other person isn't told twice.
  if (isNew) await tell(call, uid, to, 'offered');
  return offer;
});

defineFunction('tradesWith', async ({ uid: other }, { signedIn, platform }) => {
  const { uid } = signedIn();
  const found = await platform.documents.query('trades', { where: [['pair', '==', pairOf(uid, other)]] });
  return [...found.values()].map(({ pair: _, natures: _seen, ...offer }) => offer as unknown as TradeOffer);
});

defineFunction('answerTrade', async ({ trade, accept, request }, call) => {
  const { uid } = call.signedIn();
  const order = { by: uid, reason: 'trade', request } as const;
  const { result, isNew } = await settleAnew(call.platform.documents, order, async (deal) => {
    const offer = (await deal.get(placeOf(trade))) as unknown as Kept | undefined;
    // A third person gets the same answer as for an offer that is gone.
    if (!offer || (offer.to !== uid && offer.from !== uid))
      throw new HttpFault(404, 'There is no such offer any more.');
    if (accept && offer.to !== uid) throw new Refusal('notYours');
    // If this throws, the offer isn't removed and can still be answered. Removal in the same deal
    // makes a second acceptance find nothing.
    if (accept) await exchange(deal, offer);
    deal.remove(placeOf(trade));
    const isMine = offer.from === uid;
    return { other: isMine ? offer.to : offer.from, isMine };
  });
  const { other, isMine } = result;
  if (isNew) await tell(call, uid, other, isMine ? 'withdrawn' : accept ? 'accepted' : 'declined');
});

/**
 * Runs inside the deal of the answer, so a refusal halfway leaves both bags and purses as they
 * were.
 */
async function exchange(deal: Deal, { from, to, things, natures, price }: Kept): Promise<void> {
  const bag = await bagIn(deal, to);
  for (const [at, { item, quantity }] of things.entries()) {
    // Something else may bear its id or its name by now.
    const thing = (await deal.get(`${bagOf(from).path}/${item}`)) as ItemDocument | undefined;
    // A thing that is gone altogether passes here and is refused by moveItem, which asOffered
    // turns into 'changed' as well.
    if (thing && natureOf(thing) !== natures?.[at]) throw new Refusal('changed');
    await asOffered(moveItem(deal, bagOf(from), bag, item, quantity));
  }
  // Not wrapped in asOffered: here it is the accepting person who pays, and who should hear that
  // their own money is short.
  if (price > 0) await pay(deal, person(to), person(from), price);
  if (price < 0) await asOffered(pay(deal, person(from), person(to), -price));
}

/** Whoever made the offer may have less by now: whoever accepts it is not told that they lack something themselves. */
const asOffered = (given: Promise<unknown>) =>
  given.catch((fault: unknown) => {
    // Only refusals are reworded. Other faults pass through as they are.
    throw fault instanceof Refusal ? new Refusal('changed') : fault;
  });

async function tell({ platform, read }: Call, from: string, to: string, link: string): Promise<void> {
  const sender = await read(documents.users().at(from));
  const full_name = sender ? shownName(sender) : '';
  await tellPerson(platform, to, noticeFrom({ ...sender, uid: from, full_name }, { kind: 'trade', link }));
}
