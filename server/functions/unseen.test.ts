/*
 * Puts the same questions twice as eva, once while another's document is stored and once after its
 * removal, and expects equal answers. A function that answered 403 for what exists and 404 for
 * what doesn't would fail here. The table gives a path and the questions that touch it; `ask`
 * sends each over the town's web interface. One town serves all cases, and each case puts its own
 * document in place before asking and leaves it removed.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { functions, projectOf, type FunctionName, type Question } from '../../src/catalogue';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { openTown, type Town } from './testing';

/**
 * One id serves as object, name and token, so `cup` can be asked for either way: `transferToken`
 * sends it both as the chosen item and as the token.
 */
const thing = (id: string): Fields => ({ objectId: id, name: id, tokenId: id, quantity: 3, version: 4 });
const board = {
  triggers: { onClick: [{ kind: 'container', param: { isTrello: true, trelloListId: 'todo' } }] },
};
const cup = 'user-container/ana/itens/cup';
const chair = 'company-container/mill/itens/chair';
const payment = 'payments/ana_1';
const offer = 'trades/t';
const card = 'task-boards/mill/cards/oven';
const wallet = 'wallets/user_ana';

/**
 * The keys have to match the paths in `asked`, because the test looks up what to store by the path
 * of its case.
 */
const hidden: Record<string, Fields> = {
  [cup]: thing('cup'),
  [chair]: thing('chair'),
  [payment]: { owner: 'user_ana', at: 1, quantity: 9, cents: 9, brand: 'VISA', last4: '', state: 'declined' },
  [offer]: { id: 't', from: 'ana', to: 'ben', things: [], natures: [], price: 3, pair: 'ana ben' },
  [card]: { name: 'Oven', list: 'secret' },
  [wallet]: { id: 'ana', kind: 'user', held: { zintel: 5 } },
};
const documents = new Map<string, Fields>([
  ...['ana', 'ben', 'eva'].map((uid): [string, Fields] => [`users/${uid}`, { uid }]),
  [`events/${DEFAULT_WORLD}`, { admins: [] }],
  ['companies/mill', { dbId: 'mill', workers: [{ uid: 'ana', admin: true }] }],
  ['rooms/hall', { id: 'hall', company: 'mill' }],
  ['roomObjects/hall/itens/board', board],
  ['task-boards/mill', { boards: [], lists: ['todo', 'secret'].map((id) => ({ id, board: 'b' })) }],
  ...Object.entries(hidden),
]);

const nowhere = { dbIdTo: null, dbKindTo: null, dbIdFrom: null, dbKindFrom: null };
const fromAna = { idFrom: 'ana', kindFrom: 'user', idTo: 'eva', kindTo: 'user' } as const;
const chosen = { item: { objectId: 'cup' }, token: 'cup', quantity: 1 };
const at = { room: 'hall', position: { x: 1, y: 1, z: 0 } };

/** What eva asks about things of which she may know nothing. */
const asked: [path: string, questions: { [F in FunctionName]?: Question<F> }][] = [
  [
    cup,
    {
      giveItem: { item: 'cup', to: 'ben' },
      useUpItem: { item: 'cup' },
      dropItem: { item: 'cup', ...at },
      wearItem: { item: 'cup', on: true },
      offerTrade: { to: 'ana', things: [{ item: 'cup', quantity: 1 }], price: 0 },
      transferToken: { ...fromAna, ...nowhere, ...chosen },
      getWalletTokens: { id: 'ana', kind: 'user' },
    },
  ],
  [chair, { placeStock: { company: 'mill', item: 'chair', ...at } }],
  [payment, { transactionToZintel: { transaction: { id: 'ana_1' }, kind: 'user' } }],
  [offer, { answerTrade: { trade: 't', accept: true } }],
  [card, { moveCardsToList: { companyId: 'mill', toListId: 'todo', cardsToMove: ['oven'], room: 'hall' } }],
  [
    wallet,
    {
      getWallet: { id: 'ana', kind: 'user' },
      createWallet: { id: 'ana', kind: 'user' },
      getWalletBalance: { uid: 'ana' },
      getTransactions: { id: 'ana', kind: 'user' },
      buyZintels: { token: 't', holder: 'Eva', brand: 'VISA', quantity: 10, id: 'ana', kind: 'user' },
    },
  ],
];

let town: Town;
// `dropItem`, `placeStock` and `moveCardsToList` name the hall as their room, so eva is in it
// before any question goes out.
beforeAll(async () => {
  town = await openTown(['ana', 'ben', 'eva'], documents);
  await town.enter('eva', 'hall');
});
afterAll(() => town.close());

/**
 * What isn't posted travels in the query string, where each value becomes text. The cast therefore
 * suits only flat questions such as `{ id: 'ana', kind: 'user' }`, not ones with nested objects.
 */
function ask(name: FunctionName, question: object) {
  const path = `/functions/${projectOf(name)}/${name}`;
  return functions[name].method === 'POST'
    ? town.ask(path, { as: 'eva', body: question })
    : town.ask(`${path}?${new URLSearchParams(question as Record<string, string>)}`, { as: 'eva' });
}

test.each(asked)('of %s a stranger never hears whether it is there', async (path, questions) => {
  const all = async () => {
    // The answers are kept under the names of their functions, so a failing comparison shows which
    // one gave the document away.
    const answers = Object.entries(questions).map(async ([name, question]) => [
      name,
      await ask(name as FunctionName, question),
    ]);
    return Object.fromEntries(await Promise.all(answers)) as object;
  };
  await town.documents.set(path, hidden[path]!);
  const there = await all();
  await town.documents.remove(path);
  expect(await all()).toEqual(there);
});
