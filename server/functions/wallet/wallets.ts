/*
 * Opens wallets and tells what is in them. The functions that report on a wallet pass `checkSight`
 * before they read anything. A list of tokens joins three sources: money from the wallet document,
 * pieces lying in the store, and unique tokens by holder. Vendors take a path of their own,
 * because their wallet counts earnings instead of holding money.
 */
import type { TokenBalance } from '../../../src/catalogue';
import type { ItemDocument } from '../../../src/model/item';
import type { NpcDialog } from '../../../src/model/npc';
import { platform as known } from '../../../src/model/platform';
import type { Documents } from '../../contracts';
import { HttpFault } from '../../web/http';
import { keepsWallet, stockOf, type Account } from '../../wealth';
import { amountOf } from '../../wealth/amounts';
import { held, nameOf, walletOf } from '../../wealth/money';
import { storeOf } from '../../wealth/transfer';
import { defineFunction, type Call } from '../registry';

/** What worlds, companies and vendors own is known to everybody; what people own, to themselves. */
function checkSight({ kind, id }: Account, { caller }: Call): void {
  if ((kind === 'user' || kind === 'skills') && caller?.uid !== id)
    throw new HttpFault(403, "This is somebody else's wallet.");
}

defineFunction('getWallet', async (wallet, call) => {
  // The order matters: were the wallet looked up first, a stranger could tell from 403 or 404
  // whether somebody has one.
  checkSight(wallet, call);
  if (!(await call.platform.documents.get(walletOf(wallet))))
    throw new HttpFault(404, 'There is no such wallet yet.');
  return wallet;
});

defineFunction('createWallet', async (wallet, { platform, signedIn }) => {
  const { uid } = signedIn();
  await platform.documents.step(async (step) => {
    // A vendor's wallet only counts what was earned: whoever visits may be the first who asks for it.
    if (wallet.kind !== 'npc' && !(await keepsWallet(step, uid, wallet)))
      throw new HttpFault(403, 'You can only open a wallet of your own.');
    // A wallet that exists is left as it is; writing it anew would empty `held`. The answer is the
    // same either way, so asking twice does no harm.
    if (!(await step.get(walletOf(wallet)))) step.set(walletOf(wallet), { ...wallet, held: {} });
  });
  return wallet;
});

defineFunction('getWalletBalance', async ({ uid }, call) => {
  const wallet = { kind: 'user', id: uid } as const;
  checkSight(wallet, call);
  const found = held(await call.platform.documents.get(walletOf(wallet)));
  return { value: amountOf(found[known.currency] ?? 0) };
});

defineFunction('getWalletTokens', async (wallet, call) => {
  checkSight(wallet, call);
  const { documents } = call.platform;
  if (wallet.kind === 'npc') return vendorsTokens(documents, wallet.id);
  const money = Object.entries(held(await documents.get(walletOf(wallet))));
  const store = storeOf(wallet);
  const things = store ? piecesByToken((await documents.list(store.path)).values()) : [];
  const unique = await documents.query('nfts', { where: [['holder', '==', nameOf(wallet)]] });
  // Money is stored in units and converted, and a unique token is given as a single unit converted
  // likewise. Pieces are plain counts and stay unconverted.
  return [
    ...money.map(([token, units]) => balance(token, amountOf(units))),
    ...things,
    ...[...unique.keys()].map((mint) => balance(mint, amountOf(1))),
  ];
});

const balance = (mint_address: string, ui_amount: number): TokenBalance => ({ mint_address, ui_amount });

/** A thing's token is no second account: what lies there is the balance. */
function piecesByToken(items: Iterable<ItemDocument>): TokenBalance[] {
  // Lots of the same token are added up: quantities 3 and 2 of `cup` make one balance of 5. A lot
  // without a quantity counts as one piece, and things without a token don't appear.
  const pieces = new Map<string, number>();
  for (const { tokenId, quantity } of items)
    if (tokenId) pieces.set(tokenId, (pieces.get(tokenId) ?? 0) + (Number(quantity) || 1));
  return [...pieces].map(([token, count]) => balance(token, count));
}

/** What a vendor has earned for its owner, and what it has left. */
async function vendorsTokens(documents: Documents, id: string): Promise<TokenBalance[]> {
  const npc = (await documents.get(`npcs/${id}`)) as NpcDialog | undefined;
  if (!npc) throw new HttpFault(404, 'There is no such character.');
  const wallet = await documents.get(walletOf({ kind: 'npc', id }));
  const stock = piecesByToken((await documents.list(stockOf(id).path)).values());
  // The earnings come first, even when they are 0 because nobody has opened a wallet for the
  // vendor yet.
  return [balance(npc.purchaseToken || known.currency, amountOf(Number(wallet?.earned) || 0)), ...stock];
}
