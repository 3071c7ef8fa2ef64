/*
 * Stocks the plaza's stall, hands out opening money and issues a deed for each plot, all as
 * documents in the Book. Goods travel from a ware tuple through `putOnSale`, which records a
 * recipe, into `offer`, which turns the recipe into an item in the seller's container; other
 * sellers can use the same way in. Money goes through `give`, which writes a wallet and its ledger
 * entry from one amount. Deeds are derived from the map points, so these have to be in the book
 * before `writeMarket` runs.
 */
import type { ItemDocument } from '../../src/model/item';
import type { LedgerEntry } from '../../src/model/ledger';
import type { MapPoint } from '../../src/model/map-point';
import type { NpcDialog } from '../../src/model/npc';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { recipeOf, type RecipeDocument } from '../../src/model/recipe';
import { bank, nameOf, person, walletOf, world, type Account } from '../wealth/money';
import { uniqueAt, type Unique } from '../wealth/nfts';
import { documentOf } from '../wealth/token-documents';
import type { Book } from './book';
import { neighbourOf } from './figures';
import { action, item, standing } from './items';
import { people } from './people';
import { madeFrom, recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { itemToken, pictureOf, tokens } from './things';
import { FAIR } from './worlds';

/**
 * Wallets and ledger hold whole small units: `give` turns Helena's 400 into 400,000,000,000.
 */
const UNITS = 1e9;

/** Money at the beginning, in Zintels. Everybody else has a little. */
const purses: Record<string, number> = {
  helena: 400,
  mateo: 260,
  grace: 180,
  lucia: 220,
  amara: 150,
  noah: 30,
};
/**
 * Stands in only where `purses` has no entry; because of `??`, a purse of 0 would stay 0.
 */
const usualPurse = 90;

/**
 * Read by position in `putOnSale`, so the order counts: cost comes before quantity, and both are
 * plain numbers that the compiler cannot tell apart if swapped.
 */
export type Ware = [
  id: string,
  name: string,
  picture: string,
  cost: number,
  quantity: number,
  description: string,
];

/** Only to be had at the stall: nobody makes them here. */
const wares: Ware[] = [
  ['1709290000020', 'Lamparina', 'lamp', 28, 6, 'Não sai gênio nenhum, mas a luz é boa.'],
  ['1709290000021', 'Fones de estúdio', 'headphones', 65, 3, 'Do Malik, com as marcas de dez anos de palco.'],
  ['1709290000022', 'Cámara de rollo', 'camera', 90, 2, 'Le quedan doce fotos. Elige bien.'],
  [
    '1709290000023',
    'Globo de espelhos',
    'mirrorball',
    140,
    1,
    'Só tem um. Veio da última festa no Horizonte.',
  ],
  ['1709290000024', 'Paleta da Bia', 'palette', 19, 5, 'Com um resto de azul que não existe mais.'],
  ['1709290000025', 'Girassol', 'sunflower', 4, 40, 'Olha para quem chega.'],
];

/**
 * The `id` joins the dialog, the container with the goods and the keeper's `vendorTalk`; all three
 * read it from here.
 */
const stall: NpcDialog & { name: string } = {
  id: 'feirinha',
  name: 'Feirinha do Mateo',
  company: 'praca',
  event: DEFAULT_WORLD,
  owner: 'mateo',
  thumbnail: pictureOf('lamp'),
  welcome: 'Cosas con historia, a precio de vecino. Lo que no se vende, se cuenta.',
  questions: [],
  purchaseToken: tokens.zintel,
};

/** The market on the plaza, the money people begin with, and the deeds of all plots. */
export function writeMarket(book: Book): void {
  writeStall(book);
  for (const { uid } of people) give(book, person(uid), purses[uid] ?? usualPurse);
  // Other worlds pay from what they have.
  give(book, world(FAIR), 1000);
  give(book, { kind: 'company', id: 'praca' }, 640);
  give(book, { kind: 'company', id: 'feitoamao' }, 210);
  for (const skill of [tokens.coffee, tokens.wood, tokens.garden])
    book.document(`tokens/${skill}`, { issuer: nameOf(world(DEFAULT_WORLD)) });
  writeDeeds(book);
}

/** So many of a thing, in what a character sells. */
function offer(book: Book, npc: string, owner: string, document: RecipeDocument, quantity: number): void {
  // `quantity` and `owner` follow the spread so that they win over whatever the recipe brings. The
  // whole quantity is one lot: forty sunflowers are a single document, not forty.
  const lot = item(book, { ...madeFrom(document), quantity, owner });
  book.document(`npcs/${npc}/container/${lot.objectId}`, lot);
}

/** New things that only this character sells. */
export function putOnSale(book: Book, npc: string, owner: string, goods: readonly Ware[]): void {
  for (const [id, name, picture, cost, quantity, description] of goods) {
    const dimension = { x: 0.4, y: 0.4, z: 0.05 };
    // One object serves twice, as the stored recipe and as the source of the stock, so price,
    // picture and token cannot drift apart between them.
    const ware = {
      id,
      name,
      description,
      cost,
      thumbnail: pictureOf(picture),
      tokenId: itemToken(id),
      dimension,
    };
    book.document(`eventRecipes/${DEFAULT_WORLD}/recipes/${id}`, recipeOf(ware).toDB());
    offer(book, npc, owner, ware, quantity);
  }
}

function writeStall(book: Book): void {
  // Same pair of paths as for the other characters in `writeNpcs`. The company is spelled out in
  // the second one and has to match `stall.company`.
  for (const place of ['npcs', 'company-npcs/praca/npcs']) book.document(`${place}/${stall.id}`, stall);
  putOnSale(book, stall.id, 'mateo', wares);
  // Hat and plank are looked up among the existing recipes, so they only need stock; going through
  // `putOnSale` would write a recipe for them again.
  const sell = (document: RecipeDocument, quantity: number) =>
    offer(book, stall.id, 'mateo', document, quantity);
  sell(recipe(recipes.hat), 8);
  sell(recipe(recipes.plank), 30);
  const { avatar, profile_picture, avatarUrl } = neighbourOf('stall');
  const param = {
    nid: stall.id,
    npcId: stall.id,
    name: stall.name,
    avatar,
    profile_picture,
    model: avatarUrl,
  };
  // Built with `item` directly instead of `putInto`, so the room and the document's path are both
  // given by hand and must name the same room.
  const keeper: ItemDocument = item(book, {
    ...standing({ x: 6.5, y: -9, z: 0, yaw: 2.7 }, 1, 1, 2),
    kind: 'npc',
    name: stall.name,
    thumbnail: avatar,
    model: avatarUrl,
    param,
    static: true,
    room: rooms.plaza,
    triggers: { onClick: [action('vendorTalk', { npcId: stall.id })] },
  });
  book.document(`roomObjects/${rooms.plaza}/itens/${keeper.objectId}`, keeper);
}

/** Money comes from the bank, as the ledger says. */
function give(book: Book, to: Account, amount: number): void {
  // Wallet and ledger share this one figure, which keeps the balance equal to the movement that
  // explains it. Both paths depend on the account alone, so an account should be given money once:
  // a second gift would go to the same two paths.
  const quantity = amount * UNITS;
  book.document(walletOf(to), { ...to, held: { [tokens.zintel]: quantity } });
  const movement = { from: nameOf(bank), to: nameOf(to), token: tokens.zintel, quantity };
  const entry: LedgerEntry = {
    at: book.minutesAgo(60),
    by: 'bank',
    reason: 'start',
    about: '',
    movements: [movement],
    parties: [movement.from, movement.to],
    answer: 'null',
  };
  book.document(`ledger/start_${nameOf(to)}`, entry);
}

/** Each plot has one token, which is its owner's, or the world's while the plot is for sale. */
function writeDeeds(book: Book): void {
  // Spread into a list before the loop, because `writeDeeds` adds documents to the same book that
  // it reads.
  const plots = [...book.documents].filter(([path]) => path.startsWith('maps/')) as unknown as [
    string,
    MapPoint,
  ][];
  // The second part of the path is the map's id: `maps/abc/…` gives `abc`. A plot without an owner
  // gets the default world as holder.
  for (const [path, { nft, name, icon, owner, room }] of plots) {
    const deed: Unique = {
      mint: nft,
      holder: nameOf(owner ? person(owner) : world(DEFAULT_WORLD)),
      name,
      image: icon,
      description: '',
      uri: documentOf(tokens.terrain, room),
      attributes: [
        { trait_type: 'room', value: room },
        { trait_type: 'map', value: path.split('/')[1] },
        { trait_type: 'tokenId', value: tokens.terrain },
      ],
    };
    book.document(uniqueAt(nft), deed);
  }
}
