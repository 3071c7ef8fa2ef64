/*
 * Sells either a vendor's stock or what is on the fixed price list. Both ways run inside one
 * `settle` call: they look up the seller's price, hold it against what the buyer saw, and only
 * then move money and goods. Vendors deliver into the buyer's bag and are paid through their
 * owner; the list sells to any wallet the caller keeps.
 */
import type { Fields } from '../../contracts';
import { documents, isId, type Question } from '../../../src/catalogue';
import type { ItemDocument } from '../../../src/model/item';
import { officePrices } from '../../../src/model/money';
import type { NpcDialog } from '../../../src/model/npc';
import { DEFAULT_WORLD, platform as known } from '../../../src/model/platform';
import { HttpFault } from '../../web/http';
import {
  keepsWallet,
  makeItem,
  moveItem,
  pay,
  person,
  Refusal,
  settle,
  stockOf,
  world,
  type Account,
  type Deal,
} from '../../wealth';
import { unitsOf } from '../../wealth/amounts';
import { walletOf } from '../../wealth/money';
import { recipeBehind, storeOf } from '../../wealth/transfer';
import { bagIn } from '../main/things/bag';
import { defineFunction } from '../registry';

type Purchase = Question<'buyFromVantora'>;

/**
 * Buys from a vendor (named by `dbIdFrom`), or what every world sells. The price is the seller's: `cost` says which
 * one the buyer has seen, and `item` which lot.
 */
defineFunction('buyFromVantora', async (purchase, { signedIn, platform, read }) => {
  const { uid } = signedIn();
  const { request, dbKindFrom, dbIdFrom } = purchase;
  // Read only for the name that the order carries. `buyFromVendor` reads the vendor again through
  // the deal, and takes owner and currency from there.
  const vendor = dbKindFrom === 'npcs' && dbIdFrom ? await read(documents.npcs().at(dbIdFrom)) : undefined;
  const order = { by: uid, reason: 'vendor', about: vendor?.name ?? '', request } as const;
  return settle(platform.documents, order, (deal) =>
    dbKindFrom === 'npcs' ? buyFromVendor(deal, uid, purchase) : buyFromWorld(deal, uid, purchase),
  );
});

async function buyFromVendor(deal: Deal, uid: string, purchase: Purchase): Promise<ItemDocument> {
  const { dbIdFrom, quantity, cost } = purchase;
  const npc = (await deal.get(documents.npcs().at(dbIdFrom!).path)) as NpcDialog | undefined;
  if (!npc?.owner) throw new HttpFault(404, 'There is no such vendor.');
  if (npc.owner === uid) throw new HttpFault(400, 'This is your own stall.');
  const stock = stockOf(dbIdFrom!);
  // A missing item turns into the text `undefined`. No lot is then found under it, and the
  // purchase ends as sold out.
  const id = String((purchase.item as ItemDocument | null)?.objectId);
  const lot = isId(id) ? ((await deal.get(`${stock.path}/${id}`)) as ItemDocument) : undefined;
  if (!lot) throw new Refusal('soldOut');
  const price = Number(lot.cost) || 0;
  // Has to come before the goods move and the money is paid: `cost` is the buyer's own figure for
  // the whole quantity, and only this comparison ties it to the seller's price.
  checkPrice(price, quantity, cost);
  const bought = await moveItem(deal, stock, await bagIn(deal, uid), id, quantity);
  if (price === 0) return bought;
  await pay(deal, person(uid), person(npc.owner), cost, npc.purchaseToken || known.currency);
  await countEarnings(deal, { kind: 'npc', id: dbIdFrom! }, cost);
  return bought;
}

/** Post-its, keys and documents, for people and companies. They are the default world's, wherever one buys them. */
async function buyFromWorld(deal: Deal, uid: string, purchase: Purchase): Promise<ItemDocument> {
  const { idFrom, token, quantity, cost } = purchase;
  const buyer: Account = { kind: purchase.kindTo, id: purchase.idTo };
  const store = storeOf(buyer, idFrom);
  if (!store || !(await keepsWallet(deal, uid, buyer)))
    throw new HttpFault(403, 'You can only pay from a wallet of your own.');
  // An unknown token, a recipe without an entry in the price list and a price of zero all end in
  // the same 404.
  const recipe = await recipeBehind(deal, DEFAULT_WORLD, token);
  const price = recipe && officePrices[recipe.id];
  if (!price) throw new HttpFault(404, 'This is not for sale here.');
  checkPrice(price, quantity, cost);
  await pay(deal, buyer, world(DEFAULT_WORLD), cost);
  return makeItem(deal, world(DEFAULT_WORLD), store, recipe.toItem().storedForm(), quantity);
}

/** Whoever saw another price is asked again. */
function checkPrice(price: number, quantity: number, seen: number): void {
  if (!Number.isSafeInteger(quantity) || quantity < 1) throw new Refusal('wrongAmount');
  // Compares whole units, since fractions don't add up exactly: 0.1 * 3 gives 0.30000000000000004.
  // If `unitsOf(0.1)` is 100,000,000, three pieces make 300,000,000, and rounding brings the seen
  // amount to the same number. A price of 0 stays 0 and matches only a seen cost of 0.
  const total = price && unitsOf(price) * quantity;
  if (total !== Math.round(seen * 1e9)) throw new Refusal('newPrice');
}

/**
 * Only a tally: the money itself has gone to the owner. `getWalletTokens` shows this number as the
 * vendor's balance. A vendor without a wallet gets one here, with nothing held.
 */
async function countEarnings(deal: Deal, vendor: Account, amount: number): Promise<void> {
  const wallet: Fields = (await deal.get(walletOf(vendor))) ?? { ...vendor, held: {} };
  deal.set(walletOf(vendor), { ...wallet, earned: (Number(wallet.earned) || 0) + unitsOf(amount) });
}
