/*
 * Holds the recipes of the default world and turns them into what gets stored. The list
 * `documents` is the one source: `recipe` looks an entry up and completes its token,
 * `writeRecipes` stores the completed entries, and `madeFrom` derives the item that comes out of
 * one. Quests and rooms refer to entries by the ids in `recipes`, so an id that is handed out
 * there needs an entry in the list.
 */
import type { ItemDocument } from '../../src/model/item';
import {
  DEFAULT_WORLD,
  KEY_RECIPE,
  PLAIN_CUBE_RECIPE,
  EASEL_RECIPE,
  POST_IT_RECIPE,
  SHEET_RECIPE,
  SHARED_FILE_RECIPE,
  TEXT_DOCUMENT_RECIPE,
} from '../../src/model/platform';
import { recipeOf, type RecipeDocument } from '../../src/model/recipe';
import type { Book } from './book';
import { itemToken, modelOf, pictureOf, tokens } from './things';

/**
 * Each of these three goes with a `skillId` that the recipes give by hand: 1 with coffee, 2 with
 * wood, 3 with garden. A new recipe has to repeat the right pair.
 */
const coffee = { name: 'Café', tokenId: tokens.coffee };
const wood = { name: 'Marcenaria', tokenId: tokens.wood };
const garden = { name: 'Jardinagem', tokenId: tokens.garden };
/**
 * One object shared by the entries that name it, so a change resizes them all. It has nothing to
 * do with the `small` of `./rooms`.
 */
const small = { x: 0.4, y: 0.4, z: 0.05 };

/** Things of the default world that are found, bought or made. */
export const recipes = {
  beans: '1709290000001',
  cup: '1709290000002',
  plank: '1709290000003',
  stool: '1709290000004',
  seeds: '1709290000005',
  tomato: '1709290000006',
  postcard: '1709290000007',
  guitar: '1709290000008',
  hat: '1709290000009',
  scarf: '1709290000010',
  ticket: '1709290000011',
  cinemaKey: '1709290000012',
  popcorn: '1709290000013',
  paperLight: '1709290000032',
} as const;

/**
 * A requisite's name and picture are copies and not looked up: whoever renames the beans has to do
 * so in the cup's `requisite`, too. Crafts carry a time and a skill, harvests only a time, and
 * entries without either kind have neither. Ids that come from `platform` are shared with the
 * program itself, so they are used here as they are and don't appear in `recipes`.
 */
const documents: RecipeDocument[] = [
  {
    id: tokens.zintel,
    name: 'Zintel',
    description: 'A moeda da praça.',
    kind: 'coin',
    tokenId: tokens.zintel,
    thumbnail: pictureOf('coin'),
  },
  {
    id: recipes.beans,
    name: 'Grãos da casa',
    description: 'Torra média, colheita da serra.',
    cost: 4,
    thumbnail: pictureOf('beans'),
    model: modelOf('sack'),
    dimension: small,
  },
  {
    id: recipes.cup,
    name: 'Café coado',
    description: 'Passado na hora, em coador de pano.',
    kind: 'craft',
    cost: 3,
    baseQuantity: 4,
    minSkill: 0,
    maxSkill: 60,
    timeInSeconds: 6,
    skill: coffee,
    skillId: 1,
    requisite: [
      { id: recipes.beans, name: 'Grãos da casa', use: true, quantity: 1, thumbnail: pictureOf('beans') },
    ],
    thumbnail: pictureOf('coffee'),
    model: modelOf('cup'),
    dimension: small,
  },
  {
    id: recipes.plank,
    name: 'Tabla de cedro',
    description: 'Seca, cepillada y con buen olor.',
    kind: 'harvest',
    cost: 6,
    baseQuantity: 1,
    timeInSeconds: 2,
    thumbnail: pictureOf('wood'),
    model: modelOf('plank'),
    dimension: small,
  },
  {
    id: recipes.stool,
    name: 'Silla baja',
    description: 'Tres tablas, ocho espigas y ningún clavo.',
    kind: 'craft',
    cost: 35,
    baseQuantity: 1,
    // What a first quest asks for never fails.
    minSkill: 0,
    maxSkill: 0,
    timeInSeconds: 8,
    skill: wood,
    skillId: 2,
    requisite: [
      { id: recipes.plank, name: 'Tabla de cedro', use: true, quantity: 3, thumbnail: pictureOf('wood') },
    ],
    thumbnail: pictureOf('chair'),
    model: modelOf('stool'),
    dimension: { x: 0.5, y: 0.5, z: 0.05 },
    action: 'sittable',
    param: { dx: 0, dy: 0, dz: 0.45 },
  },
  {
    id: recipes.seeds,
    name: 'Tomato seedlings',
    description: 'Keep them warm, talk to them nicely.',
    cost: 2,
    thumbnail: pictureOf('seeds'),
    dimension: small,
  },
  {
    id: recipes.tomato,
    name: 'Tomatoes',
    description: 'Still warm from the sun.',
    kind: 'craft',
    cost: 5,
    baseQuantity: 6,
    minSkill: 0,
    maxSkill: 60,
    timeInSeconds: 12,
    skill: garden,
    skillId: 3,
    requisite: [
      { id: recipes.seeds, name: 'Tomato seedlings', use: true, quantity: 1, thumbnail: pictureOf('seeds') },
    ],
    thumbnail: pictureOf('tomato'),
    model: modelOf('tomato'),
    dimension: small,
  },
  {
    id: recipes.postcard,
    name: 'Postal da praça',
    description: 'Desenhado pela Bia, com lugar para o recado.',
    cost: 8,
    thumbnail: pictureOf('postcard'),
    model: modelOf('postcard'),
    dimension: small,
  },
  {
    id: recipes.guitar,
    name: 'Violão emprestado',
    description: 'Devolver afinado.',
    cost: 120,
    thumbnail: pictureOf('guitar'),
    model: modelOf('guitar'),
    dimension: { x: 0.9, y: 0.9, z: 0.1 },
  },
  {
    id: recipes.hat,
    name: 'Boné da praça',
    cost: 18,
    thumbnail: pictureOf('hat'),
    model: modelOf('cap-blue'),
    where: 'head',
    dimension: small,
  },
  {
    id: recipes.scarf,
    name: 'Bufanda de lana',
    cost: 22,
    thumbnail: pictureOf('scarf'),
    where: 'chest',
    dimension: small,
  },
  {
    id: recipes.ticket,
    name: 'Ingresso do Horizonte',
    description: 'Vale uma noite e um refrão.',
    cost: 10,
    thumbnail: pictureOf('ticket'),
    dimension: small,
  },
  {
    id: recipes.cinemaKey,
    name: 'Chave do cinema',
    description: 'Abre a porta ao lado do palco do Horizonte.',
    kind: 'harvest',
    baseQuantity: 1,
    timeInSeconds: 2,
    thumbnail: pictureOf('key'),
    dimension: small,
  },
  {
    id: recipes.popcorn,
    name: 'Pipoca',
    description: 'Estourada agora, com manteiga demais.',
    kind: 'harvest',
    baseQuantity: 1,
    timeInSeconds: 2,
    thumbnail: pictureOf('popcorn'),
    dimension: small,
  },
  {
    id: KEY_RECIPE,
    name: 'Chave',
    description: 'Abre a sala para a qual foi feita.',
    action: 'key',
    thumbnail: pictureOf('key'),
    dimension: small,
  },
  {
    id: TEXT_DOCUMENT_RECIPE,
    name: 'Documento de texto',
    action: 'openLink',
    thumbnail: pictureOf('document'),
    dimension: small,
  },
  {
    id: SHEET_RECIPE,
    name: 'Planilha',
    action: 'openLink',
    thumbnail: '/assets/game-ui/desk/g31611C.png',
    dimension: small,
  },
  {
    id: EASEL_RECIPE,
    name: 'Cavalete',
    action: 'openLink',
    thumbnail: '/assets/game-ui/desk/g31611D.png',
    dimension: small,
  },
  {
    id: SHARED_FILE_RECIPE,
    name: 'Arquivo compartilhado',
    action: 'openLink',
    thumbnail: pictureOf('file'),
    dimension: small,
  },
  { id: PLAIN_CUBE_RECIPE, name: 'Cubo', thumbnail: pictureOf('cube'), dimension: { x: 1, y: 1, z: 1 } },
  { id: POST_IT_RECIPE, name: 'Bilhete', action: 'embed', thumbnail: pictureOf('note'), dimension: small },
];

export function writeRecipes(book: Book): void {
  for (const document of documents) {
    // Goes through `recipe` instead of taking the entry as it stands, so that the stored form has
    // a `tokenId`; `toDB` then gives it the shape for the database. The type leaves `id` optional,
    // hence the `!`: the entries of this list all set it.
    book.document(
      `eventRecipes/${DEFAULT_WORLD}/recipes/${document.id}`,
      recipeOf(recipe(document.id!)).toDB(),
    );
  }
}

/**
 * Throws for an unknown id, so that a wrong reference ends the seeding at once and no item is made
 * from nothing. The search stops at the first match: a second entry with the same id would be out
 * of reach.
 */
export function recipe(id: string): RecipeDocument {
  const found = documents.find((document) => document.id === id);
  if (!found) throw new Error(`There is no recipe ${id}.`);
  // The entry is spread last, so a `tokenId` of its own wins: the coin keeps `tokens.zintel`,
  // while the beans get `itemToken('1709290000001')`. The result is a new object, but a shallow
  // one: `skill`, `requisite` and `dimension` are still those of the list, and callers must not
  // change them.
  return { tokenId: itemToken(id), ...found };
}

/** What people get who make or buy it: whatever is the same lies in one stack. */
export function madeFrom(document: RecipeDocument): ItemDocument {
  // An id would make two otherwise equal things differ, so it is taken out, together with `event`.
  // The result is therefore only a form: it gets an id when it is put into a room.
  const { objectId: _, event: __, ...form } = recipeOf(document).toItem().storedForm();
  return form;
}
