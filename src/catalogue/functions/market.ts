import type { ItemDocument } from '../../model/item';
import { MOST_THINGS, type TradeOffer } from '../../model/trade';
import { done, json, post } from './declare';
import { count, flag, id, list, number, optional, record } from './readers';

/** The page's own id of the request: sent again with the same one, nothing moves twice. */
const request = optional(id);

/** Selling through a vendor, and plots of land. Buying from a vendor is `buyFromVantora`. */
export const marketFunctions = {
  /** The vendor's owner puts things out of their bag on sale; the price is that of one. */
  putOnSale: post(
    { npc: id, item: id, quantity: optional(count), price: number, request },
    json<ItemDocument>(),
  ),
  takeOffSale: post({ npc: id, item: id, request }, json<ItemDocument>()),
  /** `price` is what the buyer has seen: another one is refused. */
  buyPlot: post({ event: id, plot: id, price: number, request }, json<{ room: string; signature: string }>()),

  /** Offers somebody things and money; `price` is what they pay, or below zero what they get on top. */
  offerTrade: post(
    { to: id, things: list(record({ item: id, quantity: count }), MOST_THINGS), price: number, request },
    json<TradeOffer>(),
  ),
  /** What lies open between the caller and somebody else. */
  tradesWith: post({ uid: id }, json<TradeOffer[]>()),
  /** Who made an offer withdraws it by saying no. */
  answerTrade: post({ trade: id, accept: flag, request }, done),
};
