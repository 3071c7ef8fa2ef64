/*
 * Fills the book with the recipes of the beginners' crafts and with the things they need in the
 * rooms: pieces on the ground, a herb bed, a chest of clothes and a task board. The recipe
 * documents go in first, then the objects. One local function files everything that stands in a
 * room and hands back its object id, and the helpers for clothes and tasks receive it as a
 * parameter. The clothes need that id, since the chest's contents are filed under it.
 */
import type { ItemDocument } from '../../src/model/item';
import type { Spot } from '../../src/model/place-file';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { recipeOf, type RecipeDocument } from '../../src/model/recipe';
import type { TaskBoards, TaskCard } from '../../src/model/tasks';
import type { Book } from './book';
import { action, item, lying, standing } from './items';
import { madeFrom, recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { itemToken, modelOf, pictureOf, tokens } from './things';

/**
 * The values of the rooms table, not its keys: a caller passes rooms.plaza, never 'plaza'.
 */
type Room = (typeof rooms)[keyof typeof rooms];

const wood = { name: 'Marcenaria', tokenId: tokens.wood };
const garden = { name: 'Jardinagem', tokenId: tokens.garden };
const small = { x: 0.4, y: 0.4, z: 0.05 };

/**
 * These ids tie a recipe to its uses: the bouquet's requisite, the herb bed's click and the
 * chest's contents refer to them.
 */
const made = {
  herbs: '1709290000101',
  box: '1709290000102',
  bouquet: '1709290000103',
  shirt: '1709290000104',
  shoes: '1709290000105',
} as const;

/** What beginners can make, what grows in the square, and what there is to wear. */
const documents: RecipeDocument[] = [
  {
    id: made.herbs,
    name: 'Ervas do canteiro',
    description: 'Alecrim, hortelã e uma que ninguém sabe o nome.',
    kind: 'harvest',
    baseQuantity: 2,
    maxSkill: 60,
    timeInSeconds: 4,
    skill: garden,
    skillId: 3,
    thumbnail: pictureOf('herb'),
    dimension: small,
  },
  {
    id: made.bouquet,
    name: 'Buquê da praça',
    description: 'Para levar a alguém, ou só para alegrar a mesa.',
    kind: 'craft',
    baseQuantity: 1,
    maxSkill: 60,
    timeInSeconds: 5,
    skill: garden,
    skillId: 3,
    requisite: [
      { id: made.herbs, name: 'Ervas do canteiro', use: true, quantity: 1, thumbnail: pictureOf('herb') },
      { id: recipes.seeds, name: 'Tomato seedlings', use: true, quantity: 1, thumbnail: pictureOf('seeds') },
    ],
    thumbnail: pictureOf('sunflower'),
    dimension: small,
  },
  {
    id: made.box,
    name: 'Cajón de cedro',
    description: 'El primer trabajo de todo aprendiz.',
    kind: 'craft',
    baseQuantity: 1,
    maxSkill: 60,
    timeInSeconds: 5,
    skill: wood,
    skillId: 2,
    requisite: [
      { id: recipes.plank, name: 'Tabla de cedro', use: true, quantity: 1, thumbnail: pictureOf('wood') },
    ],
    thumbnail: pictureOf('basket'),
    model: modelOf('crate'),
    dimension: { x: 0.6, y: 0.45, z: 0.4 },
  },
  {
    id: made.shirt,
    name: 'Camiseta da praça',
    description: 'Algodão macio, cor a combinar.',
    cost: 15,
    thumbnail: pictureOf('shirt'),
    where: 'chest',
    dimension: small,
  },
  {
    id: made.shoes,
    name: 'Tênis de caminhar',
    description: 'Já conhecem o caminho.',
    cost: 28,
    thumbnail: pictureOf('shoes'),
    where: 'feet',
    dimension: small,
  },
];

/**
 * Ids from this list win; others, such as recipes.hat, fall through to recipe(). The token id
 * stands before the spread, so a document with its own would keep it.
 */
const known = (id: string): RecipeDocument => {
  const own = documents.find((document) => document.id === id);
  return own ? { tokenId: itemToken(id), ...own } : recipe(id);
};

/**
 * The fields come last and override what the recipe gives, as the chest's quantity of 6 does. The
 * caller still has to file the result under a room or container.
 */
const thing = (book: Book, id: string, fields: ItemDocument) =>
  item(book, { ...madeFrom(known(id)), ...fields });

export function writeCrafts(book: Book): void {
  for (const { id } of documents)
    book.document(`eventRecipes/${DEFAULT_WORLD}/recipes/${id}`, recipeOf(known(id!)).toDB());
  // Room and location follow the spread, so whatever the document says, the object ends up on the
  // ground of this room. The item must be built before it is filed, because its objectId is part
  // of the path. In here, standing is the new item and hides the imported helper.
  const put = (room: Room, document: ItemDocument) => {
    const standing = item(book, { ...document, room, location: 'ground' });
    book.document(`roomObjects/${room}/itens/${standing.objectId}`, standing);
    return standing.objectId!;
  };
  const lay = (room: Room, id: string, spot: Spot) => put(room, thing(book, id, lying(spot)));

  // Rows without a fourth number lie at z 0; only the hat is raised, to 0.44. The x also serves as
  // the yaw, so the beans at 3.9 are turned by 3.9 and neighbours don't all face the same way.
  for (const [id, x, y, z = 0] of [
    [recipes.beans, 3.9, -18.2],
    [recipes.beans, -9.2, -5.6],
    [recipes.seeds, 13.1, -5.6],
    [recipes.seeds, 13.5, -5.2],
    [recipes.seeds, -5.4, 4.9],
    // By the workshop's door, and on the chest of clothes.
    [recipes.plank, 5.9, 7],
    [recipes.hat, 5.6, 11.4, 0.44],
  ] as const)
    lay(rooms.plaza, id, { x, y, z, yaw: x });
  lay(rooms.workshop, recipes.plank, { x: 1.6, y: 3.9, z: 0, yaw: 0.4 });

  put(rooms.plaza, {
    ...standing({ x: 12.2, y: -4.2, z: 0, yaw: 0 }, 1.1, 0.35, 0.75),
    name: 'Canteiro de ervas',
    model: '/assets/furniture/flower-box.glb',
    thumbnail: pictureOf('herb'),
    static: true,
    triggers: { onClick: [action('recipe', { recipe: made.herbs })] },
  });
  writeClothes(book, put);
  writeTasks(book, put);
}

type Put = (room: Room, document: ItemDocument) => string;

const crate = (spot: Spot): ItemDocument => ({
  ...standing(spot, 0.8, 0.6, 0.5),
  model: modelOf('crate'),
  static: true,
});

function writeClothes(book: Book, put: Put): void {
  // The hat laid in the square shares this x and y, 5.6 and 11.4, so chest and hat have to move
  // together.
  const chest = put(rooms.plaza, {
    ...crate({ x: 5.6, y: 11.4, z: 0, yaw: 2.4 }),
    name: 'Baú de roupas',
    thumbnail: pictureOf('shirt'),
    triggers: { onClick: [action('container', { isDB: true })] },
  });
  for (const id of [recipes.hat, recipes.scarf, made.shirt, made.shoes]) {
    // This goes round put, which would force the location to 'ground' and file the piece in the
    // room instead of in the chest.
    const piece = thing(book, id, { quantity: 6, location: 'bag', room: rooms.plaza });
    book.document(`container/${chest}/itens/${piece.objectId}`, piece);
  }
}

/** The square's own task board. */
function writeTasks(book: Book, put: Put): void {
  // The lists and the click below use this constant, but the document paths spell 'praca' out. A
  // new id has to be changed there too.
  const board = 'praca';
  const boards: TaskBoards = {
    boards: [{ id: board, name: 'Praça da Fonte' }],
    lists: [
      { id: 'fazer', name: 'A fazer', board },
      { id: 'feito', name: 'Feito', board },
    ],
    members: [
      { id: 'helena', fullName: 'Helena' },
      { id: 'tomas', fullName: 'Tomás' },
    ],
  };
  // List and member ids must match those of the board above, and the label 'verde' is the key of
  // the picture entry written below.
  const cards: TaskCard[] = [
    { name: 'Regar o canteiro', text: 'De manhã, antes do sol.', list: 'fazer', labels: ['verde'] },
    { name: 'Trocar a lâmpada do palco', text: 'A da esquerda pisca.', list: 'fazer', members: ['helena'] },
    { name: 'Convidar o Caio para sexta', list: 'fazer', members: ['tomas'] },
    { name: 'Limpar a fonte', text: 'Ficou linda.', list: 'feito', labels: ['verde'] },
  ];
  book.document('task-boards/praca', boards);
  for (const card of cards) book.document(`task-boards/praca/cards/${book.nextId()}`, card);
  book.document('company-trello/praca', {
    cards: { verde: { thumbnail: pictureOf('plant'), icon: pictureOf('plant') } },
  });
  put(rooms.meeting, {
    ...standing({ x: 3.9, y: -0.6, z: 0, yaw: -2.1 }, 1.5, 0.2, 2),
    model: modelOf('board'),
    static: true,
    collision: true,
    name: 'Tarefas da praça',
    thumbnail: pictureOf('note'),
    triggers: {
      onClick: [action('container', { isTrello: true, trelloBoardId: board, trelloListId: 'fazer' })],
    },
  });
}
