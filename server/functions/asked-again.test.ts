/*
 * Holds one running town to the rule that a request sent again, or sent at the same moment as
 * others, moves nothing twice. The documents stock the town, and deeds holds one ready question
 * for each function under test. The first test asks each question twice in a row and compares
 * snapshots of the stored places; the second fires randomly drawn questions in parallel and
 * balances the pieces on hand against the ledger. Both share the town, so the second begins with
 * whatever the first left behind, and the ledger is audited after both.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { functions, projectOf, type FunctionName, type Question } from '../../src/catalogue';
import { DEFAULT_WORLD, KEY_RECIPE } from '../../src/model/platform';
import type { LedgerEntry, Movement } from '../../src/model/ledger';
import type { Fields } from '../contracts';
import { isHosted } from '../hostile/town';
import { ticket, ticketedEvent } from '../standins/ticketing';
import { pay, person, settle, world } from '../wealth';
import { ledgerFaults } from '../wealth/audit';
import { openTown, type Town } from './testing';

/** Functions that know their requests. Letters lie among the mails. */
type Deed = Exclude<
  { [F in FunctionName]: 'request' extends keyof Question<F> ? F : never }[FunctionName],
  'postMail'
>;
/** Others that move something, and see in what is stored that it is done. */
type Seen = 'transactionToZintel' | 'keepContact' | 'moveCardsToList';

const HOME = DEFAULT_WORLD;
/**
 * One id serves as name, token and recipe, so a deed can name the thing by the same word in any of
 * these roles. What is in more wins over the defaults: blank ends up with quantity 1, not 3.
 */
const thing = (place: string, objectId: string, more: Fields = {}): [string, Fields] => [
  `${place}/${objectId}`,
  { objectId, name: objectId, tokenId: objectId, recipeId: objectId, quantity: 3, version: 4, ...more },
];
const [floor, bag] = ['roomObjects/1/itens', 'user-container/ana/itens'];
const chest = { triggers: { onClick: [{ kind: 'container', param: { isDB: true } }] } };
/**
 * Names two objects, of which the questStep deed brings only bell.
 */
const order = { id: 0, kind: 'order', param: { itens: ['bell', 'horn'].map((objectId) => ({ objectId })) } };
const rings = {
  onClick: [{ kind: 'writAction', param: { kind: 'associate', test: true, writ: 'tour', job: 0 } }],
};

/**
 * The collections of these paths also become the places that are compared and counted below. A
 * document in a new collection therefore widens the snapshots, and one under a path ending in
 * itens or container joins the count of pieces as well.
 */
const documents = new Map<string, Fields>([
  ...['ana', 'ben'].map((uid): [string, Fields] => [`users/${uid}`, { uid, event: HOME, room: '1' }]),
  [`events/${HOME}`, { admins: ['ana'] }],
  ['rooms/1', { id: '1', user: 'ana', key: 'gold', symplaToken: 'secret', symplaEvent: 'party' }],
  ['companies/bakery', { dbId: 'bakery', workers: [{ uid: 'ana', admin: true }] }],
  thing('company-container/bakery/itens', 'chair'),
  ...['apple', 'chest', 'pot'].map((id) => thing(floor, id, id === 'chest' ? chest : {})),
  thing(floor, 'blank', { recipeId: KEY_RECIPE, quantity: 1 }),
  thing(floor, 'stool', { static: true }),
  thing('container/chest/itens', 'kept', { room: '1' }),
  thing('npcs/stall/container', 'old', { cost: 1 }),
  thing(floor, 'lamp', { owner: 'ana', static: true }),
  thing(floor, 'bell', { static: true, triggers: rings }),
  ...['bread', 'cup', 'coat', 'plank', 'hat'].map((id) =>
    thing(bag, id, { event: HOME, ...(id === 'hat' && { where: 'head' }) }),
  ),
  ...['box', 'stamp', 'cake', KEY_RECIPE].map((id): [string, Fields] => [
    `eventRecipes/${HOME}/recipes/${id}`,
    { id, name: id, tokenId: id, kind: 'craft', requisite: [] },
  ]),
  [`eventRecipes/${HOME}/recipes/coat`, { id: 'coat', baseItem: 'box' }],
  ['npcs/stall', { id: 'stall', owner: 'ana' }],
  ['npcs/shop', { id: 'shop', owner: 'ben' }],
  thing('npcs/shop/container', 'pie', { cost: 2 }),
  [
    'npcs/mira',
    {
      id: 'mira',
      event: HOME,
      welcome: 'Oi',
      questions: [{ question: 'Cake?', action: { id: 5, param: { item: 'cake' } } }],
    },
  ],
  ['writs/tour', { group: 'tour', name: 'Tour', jobs: [order] }],
  [
    'user-writs/ana/writs/tour',
    { group: 'tour', name: 'Tour', jobs: [order, { id: 1, kind: 'check', check: [{ answer: true }] }] },
  ],
  ['rooms/7', { id: '7' }],
  [`maps/${HOME}/locations/7`, { id: '7', room: '7', nft: 'deed', price: 2, owner: '' }],
  ['nfts/deed', { mint: 'deed', holder: `event_${HOME}`, name: 'Hill', image: '', attributes: [] }],
  [ticketedEvent('party'), { name: 'Party', token: 'secret' }],
  [ticket('party', 'A1'), { name: 'Dalva', email: 'd@x.org' }],
  ['trades/t', { id: 't', from: 'ben', to: 'ana', things: [], natures: [], price: -3, pair: 'ana ben' }],
  ['task-boards/bakery', { boards: [], lists: [{ id: 'done', board: 'b' }], members: [] }],
  ['task-boards/bakery/cards/oven', { name: 'Oven', list: 'todo' }],
]);

const stored = { room: '1', container: 'chest' };
/**
 * The const assertion keeps the kinds as the literal user; as plain strings they would not fit the
 * question types.
 */
const wallets = (from: string, to: string) =>
  ({ idFrom: from, kindFrom: 'user', idTo: to, kindTo: 'user' }) as const;
/**
 * Spread before the fields that a deed does fill: buyFromVantora sets item, dbIdFrom and
 * dbKindFrom after it, and in the other order the nulls would win.
 */
const nowhere = { item: null, dbIdTo: null, dbKindTo: null, dbIdFrom: null, dbKindFrom: null };
const point = { x: 1, y: 1, z: 0 };

/** What ana asks for. */
const deeds: { [F in Deed | Seen]: Question<F> } = {
  collectItem: { room: '1', item: 'apple' },
  dropItem: { item: 'cup', room: '1', position: point },
  giveRoomItems: { to: 'ben', items: [{ room: '1', item: 'lamp' }] },
  giveItem: { item: 'cup', to: 'ben' },
  useUpItem: { item: 'bread' },
  storeItem: { ...stored, item: 'bread' },
  takeStoredItem: { ...stored, item: 'kept' },
  packItem: { ...stored, item: 'pot' },
  bindKey: { room: '1', item: 'blank', name: 'gold', master: false },
  wearItem: { item: 'hat', on: true },
  convertItem: { item: 'coat' },
  craftItem: { event: HOME, recipe: 'stamp' },
  placeStock: { company: 'bakery', item: 'chair', room: '1', position: point },
  returnStock: { company: 'bakery', item: 'stool', room: '1' },
  putOnSale: { npc: 'stall', item: 'plank', price: 1 },
  takeOffSale: { npc: 'stall', item: 'old' },
  buyPlot: { event: HOME, plot: '7', price: 2 },
  offerTrade: { to: 'ben', things: [{ item: 'cup', quantity: 1 }], price: 0 },
  answerTrade: { trade: 't', accept: true },
  layOutPlot: { event: HOME, name: 'Beach', latitude: 1, longitude: 1, price: 1 },
  buildRoom: { father: '1', name: 'Shed' },
  takeTitle: { room: '1' },
  makeRoomKey: { room: '1' },
  sendLamports: { uid: 'ben', quantity: 1e9 },
  createNFT: {
    img: '',
    id: 'n',
    url: '/n.json',
    name: 'One',
    token: 'art',
    walletKind: 'user',
    walletId: 'ana',
  },
  transferToken: { ...wallets('ana', 'ben'), ...nowhere, token: 'cup', quantity: 1 },
  tokenForTokenTransaction: {
    ...{ idFrom: 'ana', kindFrom: 'user', idTo: 'bakery', kindTo: 'company', itemFrom: null, itemTo: null },
    ...{ tokenFrom: 'plank', quantityFrom: 1, tokenTo: 'chair', quantityTo: 1 },
    ...nowhere,
  },
  buyFromVantora: {
    ...{ ...wallets('ben', 'ana'), ...nowhere, token: 'pie', quantity: 1, cost: 2 },
    ...{ item: { objectId: 'pie' }, dbIdFrom: 'shop', dbKindFrom: 'npcs' },
  },
  buyZintels: { token: '', holder: 'Ana', brand: 'VISA', quantity: 10, id: 'ana', kind: 'user' },
  npcChoice: { npc: 'mira', node: 'questions.0', room: '1' },
  questStep: { step: 'associate', quest: 'tour', job: 0, room: '1', item: 'bell', trigger: 'onClick' },
  questTicks: { quest: 'tour', job: 1, ticks: [true], done: true },
  makeSymplaCheckin: { eventId: 'party', ticketId: 'A1', room: '1' },

  transactionToZintel: { transaction: { id: 'ana_buyZintels' }, kind: 'user' },
  keepContact: { uid: 'ben' },
  moveCardsToList: { companyId: 'bakery', toListId: 'done', cardsToMove: ['oven'] },
};

let town: Town;
beforeAll(async () => {
  town = await openTown(['ana', 'ben'], documents);
  await town.enter('ana', '1');
  // The first 50 for each of them are paid out of the world in a settled deal rather than written
  // into a wallet, so this money passes through the same functions as a payment.
  await settle(town.documents, { by: 'test', reason: 'start' }, async (deal) => {
    for (const uid of ['ana', 'ben']) await pay(deal, world(HOME), person(uid), 50);
  });
});
afterAll(async () => {
  // Runs once both tests are through, and before the town closes, because it reads the town's
  // documents.
  expect(await ledgerFaults(town.documents)).toEqual([]);
  await town.close();
});

/** Everything that may have changed hands, or been made. */
const places = [
  ...new Set([...documents.keys()].map((path) => path.slice(0, path.lastIndexOf('/')))),
  ...['user-container/ben/itens', 'wallets', 'ledger', 'payments', 'contactList/ana/contacts'],
];
/**
 * Answers the lists in the fixed order of places, so two snapshots can be compared directly. Since
 * the notifications are part of it, a repeated request that only tells somebody twice fails too.
 */
const whole = () =>
  Promise.all([
    ...places.map((place) => town.documents.list(place)),
    // What the others are told.
    town.realtime.get('user_notifications'),
  ]);

// The cases run one after another in the order of deeds, and each finds what the earlier ones
// left. Moving an entry can break another: transactionToZintel asks about ana_buyZintels and
// stands after buyZintels.
test.each(Object.keys(deeds) as (keyof typeof deeds)[])(
  '%s, asked again because the answer was lost, does nothing twice and answers the same',
  async (name) => {
    const { method, question: fields } = functions[name];
    // The name serves as the request id where the function's question has such a field; the others
    // are sent without one. The object is built once, so both asks carry the same id.
    const question: Record<string, unknown> = {
      ...deeds[name],
      ...('request' in fields && { request: name }),
    };
    // A card token can only be had from the running town. It is fetched once, before either ask,
    // so that the second ask repeats the first exactly.
    if (name === 'buyZintels') {
      const card = { number: '4111111111111111', expiration: '12/2099', cvv: '123' };
      question.token = (
        (await town.ask('/standins/card-tokens', { body: card })).body as { token: string }
      ).token;
    }
    const path = `/functions/${projectOf(name)}/${name}`;
    const ask = () =>
      method === 'GET'
        ? town.ask(`${path}?${new URLSearchParams(question as Record<string, string>)}`, { as: 'ana' })
        : town.ask(path, { as: 'ana', body: question });
    const before = await whole();
    const first = await ask();
    expect(first).toMatchObject({ status: 200 });
    const after = await whole();
    // Without this a deed that does nothing at all would pass, as its repetition would change
    // nothing either.
    expect(after).not.toEqual(before);
    expect(await ask()).toEqual(first);
    expect(await whole()).toEqual(after);
  },
);

/** Always the same, so that what fails once can be looked at. */
let drawn = 1;
/**
 * A multiplicative generator: from 1 the first draw is 16807, which takes index 1 of a list of
 * two. The products stay below 2 to the power of 53, so they are exact, and the state never
 * becomes 0. An empty list gives undefined in spite of the return type, so callers have to rule
 * that out or catch it.
 */
function pick<T>(all: readonly T[]): T {
  drawn = (drawn * 16_807) % 2_147_483_647;
  return all[drawn % all.length]!;
}

/** The hosted store’s emulator takes its time. */
const ROUNDS = isHosted ? 10 : 50;

/**
 * Just the places that hold things, such as roomObjects/1/itens and npcs/stall/container; wallets
 * and the ledger drop out.
 */
const kept = places.filter((place) => /(itens|container)$/.test(place));
const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0);
/**
 * A thing without a quantity, or with 0, counts as one piece.
 */
const listed = async (place: string) =>
  [...(await town.documents.list(place))].map(([id, { quantity }]) => ({
    ...{ id, place, pieces: Number(quantity) || 1 },
  }));

/** What worlds have made, less what was used up. */
async function madeSoFar(): Promise<number> {
  const entries = [...(await town.documents.list('ledger')).values()] as unknown as LedgerEntry[];
  // Movements without a name are left out, so their quantities do not mix with the pieces of
  // things.
  const moved = entries.flatMap(({ movements }) => movements).filter(({ name }) => name !== undefined);
  const pieces = (which: (movement: Movement) => boolean) =>
    sum(moved.filter(which).map(({ quantity }) => quantity));
  // If a world puts 2 pieces into a bag and 1 is used up, this grows by 1, and so does what lies
  // in the kept places. Moves between two kept places change neither side.
  return (
    pieces(({ from, to }) => from.startsWith('event_') && kept.includes(to)) -
    pieces(({ to }) => to === 'used')
  );
}

test('whoever asks for what, in whatever order and how often, nothing is lost or doubled', async () => {
  await town.enter('ben', '1');
  const look = async () => (await Promise.all(kept.map(listed))).flat();
  // Pieces on hand less those made. Making, using up and handing on all leave this number alone,
  // so a change means that a piece was lost or doubled.
  const count = async () => sum((await look()).map(({ pieces }) => pieces)) - (await madeSoFar());
  const before = await count();
  for (let round = 0; round < ROUNDS; round++) {
    // All eight asks of a round choose from this one look, so several may go after the same thing,
    // and it may be gone when a request is handled.
    const there = await look();
    const trades = [...(await town.documents.list('trades')).keys(), 'none'];
    // Everything is drawn before the first await. The eight therefore draw strictly in turn, and
    // the order in which answers arrive cannot change what a round asks; an await above a pick
    // would undo that.
    const ask = async (at: number) => {
      const name = pick(Object.keys(deeds) as (keyof typeof deeds)[]);
      const [as, to] = pick([['ana', 'ben'] as const, ['ben', 'ana'] as const]);
      const own = there.filter(({ place }) => place.includes(as));
      // Listing own twice makes the asker's own things likelier than those lying anywhere. Empty
      // lists are dropped first, and if none remains the item is called none.
      const { id: item = 'none' } = pick([there, own, own].filter(({ length }) => length).map(pick)) ?? {};
      const fields = {
        item,
        to,
        trade: pick(trades),
        quantity: pick([1, 2, 5]),
        things: [{ item, quantity: 2 }],
      };
      // Replaces only fields at the top of the question that the deed has: useUpItem takes the
      // drawn item but no quantity, and the items nested in giveRoomItems stay as written.
      const known = Object.entries(fields).filter(([field]) => field in deeds[name]);
      const body = { ...deeds[name], ...Object.fromEntries(known), request: `${round}-${at}` };
      const send = () => town.ask(`/functions/${projectOf(name)}/${name}`, { as, body });
      // About half the questions go out twice at once with the same request id, so the second may
      // arrive before the first is answered. A drawn GET deed sends nothing. Answers are not
      // looked at, since refusals are expected here.
      if (functions[name].method === 'POST') await Promise.all([send(), pick([true, false]) && send()]);
    };
    await Promise.all(Array.from({ length: 8 }, (_, at) => ask(at)));
    expect(await count(), `after round ${round}`).toBe(before);
  }
});
