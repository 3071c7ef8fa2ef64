/*
 * Moves things between a player's bag and the stock of a vendor they own, and sells plots on an
 * event's map. Goods move in the same deal that proves who owns the vendor. A plot is read again
 * inside its deal and compared with what the buyer sent before coins, deed and record change.
 */
import { documents } from '../../../src/catalogue';
import type { ItemDocument } from '../../../src/model/item';
import { BOUGHT_PLOT, type MapPoint } from '../../../src/model/map-point';
import type { NpcDialog } from '../../../src/model/npc';
import type { Fields } from '../../contracts';
import { HttpFault } from '../../web/http';
import { bagOf, moveItem, pay, person, Refusal, settle, stockOf, world, type Deal } from '../../wealth';
import { unitsOf } from '../../wealth/amounts';
import { handOver } from '../../wealth/nfts';
import { defineFunction } from '../registry';
import { bagIn } from './things/bag';

/** The vendor, to whose owner alone this is open. */
async function ownVendor(deal: Deal, uid: string, id: string): Promise<NpcDialog> {
  const npc = (await deal.get(documents.npcs().at(id).path)) as NpcDialog | undefined;
  if (npc?.owner !== uid) throw new Refusal('notYours');
  return npc;
}

defineFunction('putOnSale', async (question, { signedIn, platform }) => {
  const { uid } = signedIn();
  const { npc: id, item, quantity = 1, price, request } = question;
  // A price of 0 is let through; any other goes to `unitsOf` for its check alone, before a deal
  // begins.
  if (price !== 0) unitsOf(price);
  return settle(platform.documents, { by: uid, reason: 'forSale', request }, async (deal) => {
    const { sellToken } = await ownVendor(deal, uid, id);
    const thing = (await deal.get(`${bagOf(uid).path}/${item}`)) as ItemDocument | undefined;
    if (!thing) throw new Refusal('gone');
    // With a `sellToken` of `a`, a thing whose `tokenId` is `b` is refused; a vendor without one
    // takes either.
    if (thing.masterpiece || (sellToken && thing.tokenId !== sellToken)) throw new Refusal('unique');
    return moveItem(deal, bagOf(uid), stockOf(id), item, quantity, { cost: price });
  });
});

defineFunction('takeOffSale', async ({ npc, item, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return settle(platform.documents, { by: uid, reason: 'forSale', request }, async (deal) => {
    await ownVendor(deal, uid, npc);
    return moveItem(deal, stockOf(npc), await bagIn(deal, uid), item, 'all');
  });
});

/** Deed, token and price change hands together. */
defineFunction('buyPlot', async ({ event, plot, price, request }, { signedIn, platform, read }) => {
  const { uid } = signedIn();
  const place = documents.mapPoints(event).at(plot);
  // Read outside the deal just to name the plot in `about`; the decisions below rest on the second
  // read.
  const about = (await read(place))?.name ?? '';
  return settle(platform.documents, { by: uid, reason: 'plot', about, request }, async (deal) => {
    const found = (await deal.get(place.path)) as unknown as MapPoint | undefined;
    // A point on the map whose room is gone counts as no plot, so nobody pays for it.
    const isThere = found && (await deal.get(documents.rooms().at(found.room).path));
    if (!isThere) throw new HttpFault(404, 'There is no such plot.');
    if (found.owner) throw new Refusal('taken');
    // If the buyer saw 50 and the record now says 60, the deal stops before any payment.
    if (Number(found.price) !== price) throw new Refusal('newPrice');
    await pay(deal, person(uid), world(event), price);
    await handOver(deal, found.nft, world(event), person(uid));
    const { signature } = deal;
    // The owner written here is what makes a later buyer get `taken`.
    deal.set(place.path, { ...found, owner: uid, signature, icon: BOUGHT_PLOT } as unknown as Fields);
    return { room: found.room, signature };
  });
});
