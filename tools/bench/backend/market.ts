/*
 * Sets up a market in a data folder, trades in it and checks the sums afterwards. `openMarket` and
 * `auditMarket` open the folder directly and close it again, so no server may be running on it
 * then. `trade` works in between, as a client that talks to the running server over HTTP. The
 * `Market` that `openMarket` returns ties the steps together: its sessions and lots are used for
 * trading, its traders for the audit.
 */
import { AccountRecords } from '../../../server/accounts/records';
import { Sessions } from '../../../server/accounts/sessions';
import { secretOf, Tokens } from '../../../server/accounts/tokens';
import type { OwnAccounts } from '../../../server/contracts';
import { createDocuments } from '../../../server/documents';
import { openStore } from '../../../server/store';
import { bank, makeItem, pay, person, settle, stockOf, world } from '../../../server/wealth';
import { ledgerFaults } from '../../../server/wealth/audit';
import { DEFAULT_WORLD, platform } from '../../../src/model/platform';

const STALLS = ['bench-stall-0', 'bench-stall-1'];
const PRICE = 0.5;
/**
 * For each stall, far more than can be sold: 200 traders who pause at least half a second buy
 * about 24,000 in a minute.
 */
const PIECES = 1_000_000;

export interface Market {
  traders: Trader[];
  /** What each stall sells. */
  lots: { npc: string; item: string }[];
}

export interface Trader {
  uid: string;
  idToken: string;
}

/**
 * Lends the documents of a folder to `work` and closes everything afterwards, even if `work`
 * throws.
 */
async function withDocuments<T>(
  folder: string,
  work: (
    documents: ReturnType<typeof createDocuments>['api'],
    store: ReturnType<typeof openStore>,
  ) => Promise<T>,
): Promise<T> {
  const store = openStore(folder);
  const rules = { mayRead: () => true, mayWrite: () => true };
  // The rules allow everything, as no user is asking here. The accounts are an empty object, so
  // `work` must not do anything that needs them.
  const documents = createDocuments({ store, accounts: {} as OwnAccounts, rules });
  try {
    return await work(documents.api, store);
  } finally {
    // The documents rest on the store and are closed first.
    documents.close();
    await store.close();
  }
}

/** People with accounts and money, and two stalls with plenty to sell, in a data folder that nobody has open. */
export function openMarket(folder: string, people: number): Promise<Market> {
  return withDocuments(folder, async (documents, store) => {
    const records = new AccountRecords(store);
    // The tokens are made with the secret belonging to this store, because the server that later
    // starts on the folder has to accept them.
    const sessions = new Sessions(store, new Tokens(secretOf(store)), records);
    const order = { by: 'bench', reason: 'start' } as const;
    const goods = { name: 'Cup', tokenId: 'bench-cup', cost: PRICE };
    const lots = [];
    for (const npc of STALLS) {
      await documents.set(`npcs/${npc}`, { id: npc, name: npc, owner: 'grace' });
      const lot = await settle(documents, order, (deal) =>
        makeItem(deal, world(DEFAULT_WORLD), stockOf(npc), goods, PIECES),
      );
      // A purchase has to name the very lot, so its id is kept.
      lots.push({ npc, item: lot.objectId! });
    }
    const traders = Array.from({ length: people }, async (_, at) => {
      const uid = `trader${at}`;
      const now = Date.now();
      // Nobody signs in with it: their sessions are handed out below.
      const password = { salt: new Uint8Array(16), hash: new Uint8Array(64) };
      records.save({ uid, email: `${uid}@x.org`, password, created: now, lastLogin: now, epoch: 0 });
      await documents.set(`users/${uid}`, { uid, event: DEFAULT_WORLD });
      // 1000 pays for 2000 cups at 0.5 each, so no trader runs out of money in a minute of
      // trading.
      await settle(documents, order, (deal) => pay(deal, bank, person(uid), 1000));
      return { uid, idToken: sessions.issue(uid, 'id') };
    });
    return { traders: await Promise.all(traders), lots };
  });
}

/** What is wrong with the sums after trading, in words. */
export function auditMarket(folder: string, { traders }: Market): Promise<string[]> {
  return withDocuments(folder, async (documents) => {
    // Two checks: the ledger's own audit, then a count of the cups.
    const faults = await ledgerFaults(documents);
    const places = [
      ...STALLS.map((npc) => stockOf(npc).path),
      ...traders.map(({ uid }) => `user-container/${uid}/itens`),
    ];
    let pieces = 0;
    for (const place of places)
      for (const { tokenId, quantity } of (await documents.list(place)).values())
        if (tokenId === 'bench-cup') pieces += Number(quantity);
    // Trading only moves cups between stalls and traders, so there must still be 2,000,000 of
    // them. One lost or doubled in a purchase shows here.
    if (pieces !== STALLS.length * PIECES) faults.push(`There are ${pieces} cups.`);
    return faults;
  });
}

/** Buys and gives money away for so many milliseconds, a deed a second. Answers how long each purchase took. */
export async function trade(
  web: string,
  { uid, idToken }: Trader,
  milliseconds: number,
  { traders, lots }: Market,
): Promise<number[]> {
  // Throws on any refusal, which ends this trader's life and rejects the whole `trade`.
  const ask = async (name: string, question: object) => {
    const answer = await fetch(`${web}/functions/wallet/${name}`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${idToken}` },
      body: JSON.stringify(question),
    });
    if (!answer.ok) throw new Error(`${name}: ${await answer.text()}`);
  };
  const times: number[] = [];
  // Between 500 and 1500 ms, one second on average.
  const pause = () => new Promise((resolve) => setTimeout(resolve, 500 + Math.random() * 1000));
  // Spreads the traders out, so that they do not all buy in the same moment.
  await pause();
  // The end is checked only between deeds, so a purchase begun just before it is still finished
  // and counted.
  for (const end = Date.now() + milliseconds; Date.now() < end; await pause()) {
    const { npc, item } = lots[Math.floor(Math.random() * lots.length)]!;
    // The seller is the owner whom `openMarket` enters for the stalls.
    const sides = { idFrom: 'grace', kindFrom: 'user', idTo: uid, kindTo: 'user' };
    const start = performance.now();
    await ask('buyFromVantora', {
      ...sides,
      token: 'bench-cup',
      quantity: 1,
      item: { objectId: item },
      dbIdFrom: npc,
      dbKindFrom: 'npcs',
      cost: PRICE,
    });
    // Taken before the gift, so that only the purchase is timed.
    times.push(performance.now() - start);
    const friend = traders[Math.floor(Math.random() * traders.length)]!.uid;
    // Nobody gives to themselves, and otherwise every second purchase on average is followed by a
    // gift. `continue` still runs the pause in the loop's head.
    if (friend === uid || Math.random() < 0.5) continue;
    const gift = { idFrom: uid, kindFrom: 'user', idTo: friend, kindTo: 'user' };
    // Gifts go to any trader, so one person's money can change through others' requests while they
    // are buying themselves.
    await ask('transferToken', { ...gift, token: platform.currency, quantity: 0.1 });
  }
  return times;
}
