/*
 * Plays the market through the server's own functions: buying, selling, giving, trading, plots,
 * card payments and histories. All tests share one town and run in order, so each starts from the
 * purses, bags and stalls that the ones before it left behind; a changed amount early on shifts
 * what later ones find. Most therefore compare with balances read just before. Many questions are
 * asked at the same moment to show that goods and money move once. When all is done, the ledger of
 * the whole town has to add up.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { TokenBalance, WalletTransaction } from '../../src/catalogue';
import { DEFAULT_WORLD, platform as known, TEXT_DOCUMENT_RECIPE } from '../../src/model/platform';
import type { ItemDocument } from '../../src/model/item';
import type { Fields } from '../contracts';
import { bagOf, pay, person, settle, useUp, world } from '../wealth';
import { ledgerFaults } from '../wealth/audit';
import { openTown, type Town } from './testing';

const people = ['ana', 'ben', 'vera', 'rita', 'helena'];
/**
 * One offer on vera's stall. `cost` is for one piece: two of the cups at 2.5 make the 5 that a
 * buyer has to name.
 */
const lot = (objectId: string, quantity: number, cost: number): [string, Fields] => [
  `npcs/stall/container/${objectId}`,
  { objectId, name: 'Cup', tokenId: 'cup', quantity, cost, version: 4 },
];
/**
 * Each person has a part: vera owns the stall and three hats, rita is admin of the fair and of the
 * bakery, helena of the default world. Plot 7 has a room and a deed that this world holds. Plot 8
 * names a room that doesn't exist, which the refusals below make use of.
 */
const documents = new Map<string, Fields>([
  ...people.map((uid): [string, Fields] => [`users/${uid}`, { uid, event: DEFAULT_WORLD }]),
  [`events/${DEFAULT_WORLD}`, { admins: ['helena'] }],
  ['events/fair', { admins: ['rita'] }],
  [
    `eventRecipes/${DEFAULT_WORLD}/recipes/${TEXT_DOCUMENT_RECIPE}`,
    { id: TEXT_DOCUMENT_RECIPE, name: 'Book', tokenId: 'book', action: 'openLink' },
  ],
  ['npcs/stall', { id: 'stall', name: 'Stall', owner: 'vera' }],
  lot('cups', 5, 2.5),
  lot('last', 1, 1),
  lot('free', 9, 0),
  [
    'user-container/vera/itens/hat',
    { objectId: 'hat', name: 'Hat', tokenId: 'hat', quantity: 3, version: 4 },
  ],
  ['rooms/7', { id: '7' }],
  [`maps/${DEFAULT_WORLD}/locations/8`, { id: '8', room: '8', nft: 'deed8', price: 1, owner: '' }],
  [
    `maps/${DEFAULT_WORLD}/locations/7`,
    { id: '7', room: '7', nft: 'deed7', price: 20, owner: '', name: 'Hill' },
  ],
  ['companies/bakery', { dbId: 'bakery', name: 'Bakery', workers: [{ uid: 'rita', admin: true }] }],
  [
    'company-container/bakery/itens/keys',
    { objectId: 'keys', name: 'Key', tokenId: 'key', quantity: 5, version: 4 },
  ],
  [
    'nfts/deed7',
    { mint: 'deed7', holder: `event_${DEFAULT_WORLD}`, name: 'Hill', image: '', attributes: [] },
  ],
]);

let town: Town;
beforeAll(async () => {
  town = await openTown(people, documents);
  // Only ana and ben start with money, 30 each, paid by the world through the ledger. The others
  // have none, so rita can stand for somebody who cannot pay.
  for (const uid of ['ana', 'ben'])
    await settle(town.documents, { by: 'test', reason: 'start' }, (deal) =>
      pay(deal, world(DEFAULT_WORLD), person(uid), 30),
    );
});
afterAll(async () => {
  // Checked after the last test and before the town closes, so it covers every movement made
  // above, the refused ones and the simultaneous ones too.
  expect(await ledgerFaults(town.documents)).toEqual([]);
  await town.close();
});

/**
 * The body is typed `never`, which makes each test say by a cast what it expects to get.
 */
const ask = (uid: string, name: string, question: object) =>
  town.ask(`/functions/${name}`, { as: uid, body: question }) as Promise<{ status: number; body: never }>;

/**
 * What somebody holds of a token, by default the currency. A token that isn't listed counts as 0,
 * so "has none" and "never had any" look the same.
 */
const has = async (uid: string, token = known.currency) => {
  const { body } = await town.ask(`/functions/wallet/getWalletTokens?id=${uid}&kind=user`, { as: uid });
  return (body as TokenBalance[]).find(({ mint_address }) => mint_address === token)?.ui_amount ?? 0;
};

/**
 * A purchase from vera's stall with ana named as the receiver. Others ask with it as well: in the
 * test of the hats ben sends it unchanged and gets the hat, so whoever is signed in is the buyer.
 * `more` replaces single fields or adds a request id.
 */
const purchase = (item: string, quantity: number, cost: number, more = {}) => ({
  idFrom: 'vera',
  kindFrom: 'user',
  idTo: 'ana',
  kindTo: 'user',
  token: 'cup',
  quantity,
  item: { objectId: item },
  dbIdFrom: 'stall',
  dbKindFrom: 'npcs',
  dbIdTo: 'ana',
  dbKindTo: 'user-container',
  cost,
  ...more,
});

test('a purchase moves thing and money once, however often it is asked for', async () => {
  const order = purchase('cups', 2, 5, { request: 'one' });
  // Three copies with the same request id at once. All are answered with 200, but one takes
  // effect: ana goes from 30 to 25, vera from 0 to 5, and 2 cups change hands, not 6.
  const answers = await Promise.all([1, 2, 3].map(() => ask('ana', 'wallet/buyFromVantora', order)));
  expect(answers.map(({ status }) => status)).toEqual([200, 200, 200]);
  expect([await has('ana'), await has('vera'), await has('ana', 'cup')]).toEqual([25, 5, 2]);
  const { body } = await ask('vera', 'wallet/getTransactions', { id: 'vera', kind: 'user' });
  expect((body as WalletTransaction[])[0]).toMatchObject({
    reason: 'vendor',
    about: 'Stall',
    amount: 5,
    things: [{ name: 'Cup', quantity: 2 }],
  });
  // Long histories are read on from their last line.
  const [{ at, id }] = body as [WalletTransaction];
  const from = async (before: number) =>
    (await ask('vera', 'wallet/getTransactions', { id: 'vera', kind: 'user', before })).body as {
      id: string;
    }[];
  // `before` includes its own moment: asked with the time of the line, the line is there, and one
  // millisecond earlier it is not.
  expect((await from(at)).map((line) => line.id)).toContain(id);
  expect((await from(at - 1)).map((line) => line.id)).not.toContain(id);
});

// Either of the two may win, so the test looks at what both have together: it falls by the price
// of 1, once.
test('of many who want the last one, one gets it and pays', async () => {
  const before = (await has('ana')) + (await has('ben'));
  const buyers = ['ana', 'ben', 'ana', 'ben'];
  const answers = await Promise.all(
    buyers.map((uid) => ask(uid, 'wallet/buyFromVantora', purchase('last', 1, 1))),
  );
  expect(answers.filter(({ status }) => status === 200)).toHaveLength(1);
  expect((await has('ana')) + (await has('ben'))).toBe(before - 1);
});

test('of two books from the office shop each gets pages of its own', async () => {
  const before = await has('ben');
  // The seller is the world itself and there is no item on a stall; the token alone says what is
  // bought. Without a request id, two equal orders are two purchases.
  const book = { idFrom: DEFAULT_WORLD, kindFrom: 'event', idTo: 'ben', token: 'book', item: null };
  const order = { ...purchase('', 1, 1, book), dbIdFrom: null, dbKindFrom: null, dbIdTo: 'ben' };
  const type = 'application/vnd.google-apps.document';
  const bought = [
    await ask('ben', 'wallet/buyFromVantora', order),
    await ask('ben', 'wallet/buyFromVantora', order),
  ];
  // Each book gets a document and a name of its own. If the two had been laid together as one
  // stack, the second label would overwrite the first.
  for (const [at, { body }] of bought.entries()) {
    const { objectId: item } = body as ItemDocument;
    const name = `Minutes ${at}`;
    const { body: link } = await ask('ben', 'main/addFilesOnFolder', { user: 'ben', type, name });
    expect((await ask('ben', 'main/labelItem', { item, name, link })).status).toBe(200);
  }
  const bag = [...(await town.documents.list('user-container/ben/itens')).values()] as ItemDocument[];
  const books = bag.filter(({ tokenId }) => tokenId === 'book');
  expect(books.map(({ name }) => name).sort()).toEqual(['Minutes 0', 'Minutes 1']);
  // Two links that differ show that the books don't share their pages.
  expect(new Set(books.map(({ param }) => param?.['link'])).size).toBe(2);
  expect(await has('ben')).toBe(before - 2);
});

/**
 * `quantity` is unknown so that amounts which make no sense can be sent too.
 */
const gift = (from: string, to: string, quantity: unknown, token = known.currency) => ({
  idFrom: from,
  kindFrom: 'user',
  idTo: to,
  kindTo: 'user',
  token,
  quantity,
});
test.each<[what: string, uid: string, name: string, question: object, status: number, reason?: string]>([
  ['a negative number', 'ben', 'wallet/buyFromVantora', purchase('cups', -1, -2.5), 409, 'wrongAmount'],
  ['half a cup', 'ben', 'wallet/buyFromVantora', purchase('cups', 0.5, 1.25), 409, 'wrongAmount'],
  ['more than there are', 'ben', 'wallet/buyFromVantora', purchase('cups', 4, 10), 409, 'soldOut'],
  ['a huge number', 'ben', 'wallet/buyFromVantora', purchase('cups', 1e15, 2.5e15), 409, 'soldOut'],
  ['a price of before', 'ben', 'wallet/buyFromVantora', purchase('cups', 1, 2), 409, 'newPrice'],
  ['what is not there', 'ben', 'wallet/buyFromVantora', purchase('../../users/ana', 1, 1), 409, 'soldOut'],
  ['one’s own goods', 'vera', 'wallet/buyFromVantora', purchase('cups', 1, 2.5), 400],
  ['nothing at all', 'rita', 'wallet/buyFromVantora', purchase('cups', 1, 2.5), 409, 'notEnough'],
  ['another’s money', 'rita', 'wallet/transferToken', gift('ana', 'rita', 1), 403],
  ['money below zero', 'ben', 'wallet/transferToken', gift('ben', 'ana', -5), 409, 'wrongAmount'],
  ['money for nobody', 'ben', 'wallet/transferToken', gift('ben', 'nobody', 5), 404],
  [
    'money made by a world',
    'rita',
    'wallet/transferToken',
    { ...gift('fair', 'rita', 5), kindFrom: 'event' },
    409,
    'notEnough',
  ],
  ['a present to oneself', 'ben', 'wallet/sendLamports', { uid: 'ben', quantity: 1e9 }, 405],
  [
    'a stranger’s hat on sale',
    'ana',
    'main/putOnSale',
    { npc: 'stall', item: 'hat', price: 3 },
    409,
    'notYours',
  ],
  [
    'a price below zero',
    'vera',
    'main/putOnSale',
    { npc: 'stall', item: 'hat', price: -3 },
    409,
    'wrongAmount',
  ],
  [
    'a plot at another price',
    'ben',
    'main/buyPlot',
    { event: DEFAULT_WORLD, plot: '7', price: 1 },
    409,
    'newPrice',
  ],
  ['a plot whose room is gone', 'ben', 'main/buyPlot', { event: DEFAULT_WORLD, plot: '8', price: 1 }, 404],
  ['another’s history', 'ben', 'wallet/getTransactions', { id: 'ana', kind: 'user' }, 403],
  [
    'an unknown card',
    'ben',
    'wallet/buyZintels',
    { token: 'x', holder: 'B', brand: 'VISA', quantity: 10, id: 'ben', kind: 'user' },
    409,
    'declined',
  ],
])('%s is refused, and nobody is the poorer', async (_what, uid, name, question, status, reason) => {
  // Purses and cups are read before and after the refused question, since a right status alone
  // wouldn't show that nothing had moved.
  const before = [await has('ana'), await has('ben'), await has('ben', 'cup')];
  const answer = await ask(uid, name, question);
  expect([answer.status, (answer.body as { reason?: string }).reason]).toEqual([status, reason]);
  expect([await has('ana'), await has('ben'), await has('ben', 'cup')]).toEqual(before);
});

test('the owner puts things on sale, and takes them back', async () => {
  const { body } = await ask('vera', 'main/putOnSale', { npc: 'stall', item: 'hat', quantity: 2, price: 4 });
  // The lot on the stall is asked for by the id in the answer, not by that of the hat in the bag.
  const item = (body as { objectId: string }).objectId;
  expect((await ask('ben', 'wallet/buyFromVantora', purchase(item, 1, 4))).status).toBe(200);
  expect((await ask('vera', 'main/takeOffSale', { npc: 'stall', item })).status).toBe(200);
  // Of 3 hats 2 go on sale and 1 stays. Ben buys 1, the other comes back, and vera has 2.
  expect([await has('ben', 'hat'), await has('vera', 'hat')]).toEqual([1, 2]);
});

test('a plot is bought once, with its deed', async () => {
  const buy = (uid: string) => ask(uid, 'main/buyPlot', { event: DEFAULT_WORLD, plot: '7', price: 20 });
  // Both have the money and ask at once. Which of them wins is open, so the statuses are sorted
  // and the owner is worked out from the answers.
  const answers = await Promise.all([buy('ana'), buy('ben')]);
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 409]);
  const owner = answers[0]!.status === 200 ? 'ana' : 'ben';
  const plot = await town.documents.get(`maps/${DEFAULT_WORLD}/locations/7`);
  // The plot has to carry the winner's name and the very signature that the winner was given.
  expect(plot).toMatchObject({
    owner,
    signature: (answers.find(({ status }) => status === 200)!.body as { signature: string }).signature,
  });
  // A deed is a single piece, and `ui_amount` shows it as 1e-9, not as 1.
  expect(await has(owner, 'deed7')).toBe(1e-9);
});

test('two people trade: nothing moves before the other agrees, and then both sides at once', async () => {
  // The cups cost nothing, so ben has something to trade and his purse stays as it was.
  await ask('ben', 'wallet/buyFromVantora', purchase('free', 2, 0));
  const bag = [...(await town.documents.list('user-container/ben/itens'))];
  const item = bag.find(([, { tokenId }]) => tokenId === 'cup')![0];
  const offer = (price: number) =>
    ask('ben', 'main/offerTrade', { to: 'ana', things: [{ item, quantity: 2 }], price });
  // The dear offer asks for more than ana can have, the fair one for 3. Both are for the same two
  // cups.
  const { id: dear } = (await offer(500)).body as { id: string };
  const { id: fair } = (await offer(3)).body as { id: string };
  const [money, cups] = [await has('ana'), await has('ana', 'cup')];
  const answer = (uid: string, trade: string, accept = true) =>
    ask(uid, 'main/answerTrade', { trade, accept });
  // Three answers that must change nothing: ana cannot pay 500, ben cannot accept his own offer,
  // and for rita there is no such offer, even to decline.
  expect((await answer('ana', dear)).status).toBe(409);
  expect((await answer('ben', fair)).status).toBe(409);
  expect((await answer('rita', fair, false)).status).toBe(404);
  expect([await has('ana'), await has('ana', 'cup')]).toEqual([money, cups]);
  // Accepted twice at once. One answer carries out the trade and removes the offer, the other
  // finds it gone.
  const both = await Promise.all([answer('ana', fair), answer('ana', fair)]);
  expect(both.map(({ status }) => status).sort()).toEqual([200, 404]);
  expect([await has('ana'), await has('ana', 'cup')]).toEqual([money - 3, cups + 2]);
  // The dear offer is still open, because an acceptance that fails doesn't remove it.
  expect((await ask('ana', 'main/tradesWith', { uid: 'ben' })).body).toMatchObject([{ id: dear }]);
});

test('whoever accepts what the other one no longer has is told so, and not that they lack it themselves', async () => {
  // Ben offers all his money in one trade and a mug in the other, so that the loss of a single
  // coin or of the mug is enough to spoil each.
  const [money, things] = [await has('ben'), [{ item: 'mug', quantity: 1 }]];
  await town.documents.set('user-container/ben/itens/mug', { objectId: 'mug', name: 'Mug', tokenId: 'mug' });
  const offers = [
    await ask('ben', 'main/offerTrade', { to: 'ana', things: [], price: -money }),
    await ask('ben', 'main/offerTrade', { to: 'ana', things, price: 0 }),
  ] as { body: { id: string } }[];
  // Spends the coin and the mug after both offers were made. Nothing was set aside for them, so
  // this is allowed.
  await settle(town.documents, { by: 'ben', reason: 'use' }, async (deal) => {
    await pay(deal, person('ben'), world(DEFAULT_WORLD), 1);
    await useUp(deal, bagOf('ben'), 'mug');
  });
  // Ana lacks nothing herself, so she must hear 'changed' and not 'notEnough' or 'gone'.
  for (const { body } of offers)
    expect((await ask('ana', 'main/answerTrade', { trade: body.id, accept: true })).body).toMatchObject({
      reason: 'changed',
    });
});

test('a card’s payment becomes money once, also when the first answer was lost', async () => {
  // Gets a token for a card, as the page would before it pays. The purchase itself never sees the
  // number.
  const card = (number: string) =>
    town.ask('/standins/card-tokens', { body: { number, expiration: '12/2099', cvv: '123' } }) as Promise<{
      status: number;
      body: { token: string };
    }>;
  const order = { holder: 'Rita', brand: 'VISA', quantity: 10, id: 'rita', kind: 'user' };
  const declined = (await card('5105105105105100')).body;
  expect((await ask('rita', 'wallet/buyZintels', { ...order, ...declined })).status).toBe(409);
  // One digit away from the good number below: this card gets no token at all, while the one above
  // gets a token and is declined on payment.
  expect((await card('4111111111111112')).status).toBe(400);

  // With a request id, the second question stands for a page that never got its first answer. It
  // must get the same one, without a second payment.
  const paid = { ...order, ...(await card('4111111111111111')).body, request: 'r1' };
  const [first, again] = [
    await ask('rita', 'wallet/buyZintels', paid),
    await ask('rita', 'wallet/buyZintels', paid),
  ];
  expect(again.body).toEqual(first.body);
  // The same request id with another quantity is not a repetition, and is refused.
  expect((await ask('rita', 'wallet/buyZintels', { ...paid, quantity: 1000 })).status).toBe(409);
  // Payments that have been made but not yet turned into money.
  const waiting = async () =>
    (
      (await ask('rita', 'wallet/getTransactions', { id: 'rita', kind: 'user' })).body as WalletTransaction[]
    ).filter(({ payment }) => payment?.waits);
  const [transaction] = await waiting();
  const convert = () => ask('rita', 'wallet/transactionToZintel', { transaction, kind: 'user' });
  // Converted twice at once. Rita had nothing before, so exactly 10 shows that it counted once.
  await Promise.all([convert(), convert()]);
  // Another time the server was ended before it had charged the card: nothing is to come.
  const asked = { ...(await town.documents.get('payments/rita_r1')), state: 'asked' };
  // A copy of the first payment under another request id, put back to the state 'asked'. It must
  // not be listed as waiting.
  await town.documents.set('payments/rita_r2', asked);
  expect([await has('rita'), (await waiting()).length]).toEqual([10, 0]);
});

test('everybody sees what a company does with its money, and only those who keep it how it pays', async () => {
  const bakery = { id: 'bakery', kind: 'company' };
  const { body } = await town.ask('/standins/card-tokens', {
    body: { number: '4111111111111111', expiration: '12/2099', cvv: '123' },
  });
  // The same kind of order, but with the company as receiver. Ben doesn't work there and is
  // refused before rita's order uses the token.
  const order = { holder: 'Rita', brand: 'VISA', quantity: 10, ...bakery, ...(body as { token: string }) };
  expect((await ask('ben', 'wallet/buyZintels', order)).status).toBe(403);
  expect((await ask('rita', 'wallet/buyZintels', order)).status).toBe(200);
  await settle(town.documents, { by: 'test', reason: 'start' }, (deal) =>
    pay(deal, world(DEFAULT_WORLD), { kind: 'company', id: 'bakery' }, 5),
  );
  // The reasons in the company's history as one person sees them, or as somebody who isn't signed
  // in does when `uid` is left out.
  const seen = async (uid?: string) => {
    const answer = await town.ask('/functions/wallet/getTransactions', {
      ...(uid && { as: uid }),
      body: bakery,
    });
    return (answer.body as WalletTransaction[]).map(({ reason }) => reason).sort();
  };
  // The card payment is shown to rita alone, who is admin there. The payment by the world is seen
  // by all three.
  expect([await seen('rita'), await seen('ben'), await seen()]).toEqual([
    ['card', 'start'],
    ['start'],
    ['start'],
  ]);
});

test('what a company hands to somebody is in both histories, and what they do with it in neither', async () => {
  // Two of the bakery's keys go to ben. Rita may send them because she is its admin.
  const order = { ...gift('bakery', 'ben', 2, 'key'), kindFrom: 'company' };
  expect((await ask('rita', 'wallet/transferToken', order)).status).toBe(200);
  // Ben uses one of the two up. The newest line of both histories must still be the transfer of 2,
  // which shows that using a thing adds no line.
  await settle(town.documents, { by: 'ben', reason: 'use' }, async (deal) => {
    const [key] = (await deal.find(bagOf('ben').path, 'tokenId', 'key')).keys();
    await useUp(deal, bagOf('ben'), key!);
  });
  // No money moved, so the amount is 0 and the keys stand in `things`.
  const line = { reason: 'transfer', amount: 0, things: [{ name: 'Key', quantity: 2 }] };
  for (const [kind, id, about] of [
    ['company', 'bakery', expect.any(String)],
    ['user', 'ben', 'Bakery'],
  ]) {
    const { body } = await ask('ben', 'wallet/getTransactions', { id, kind });
    expect((body as WalletTransaction[])[0]).toMatchObject({ ...line, about });
  }
});
