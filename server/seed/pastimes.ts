/*
 * Writes two recipes that reward time, one for staying and one for talking, and puts a thing for
 * each into the plaza. The recipe's id ties them together: it is in the document's path, in the
 * token and in the thing's param. Shared defaults are spread before a recipe's own fields, so a
 * recipe can override them.
 */
import type { RecipeDocument } from '../../src/model/recipe';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { recipeOf } from '../../src/model/recipe';
import type { Book } from './book';
import { item, standing } from './items';
import { rooms } from './rooms';
import { itemToken, modelOf, pictureOf, tokens } from './things';

const basil = '1709290000110';
const story = '1709290000111';

/** What comes by itself to those who stay a while, or talk with others. */
const documents: RecipeDocument[] = [
  {
    id: basil,
    name: 'Manjericão da janela',
    description: 'Cresce enquanto você fica por aqui.',
    kind: 'timeLapse',
    timeInSeconds: 600,
    thumbnail: pictureOf('herb'),
  },
  {
    id: story,
    name: 'Bolinho de boa conversa',
    description: 'Quem conversa na praça não sai de mãos vazias.',
    kind: 'talkAward',
    timeInSeconds: 300,
    thumbnail: pictureOf('cake'),
  },
].map((one) => ({
  baseQuantity: 1,
  maxSkill: 60,
  skill: { name: 'Jardinagem', tokenId: tokens.garden },
  skillId: 3,
  dimension: { x: 0.3, y: 0.3, z: 0.3 },
  tokenId: itemToken(one.id),
  ...one,
}));

export function writePastimes(book: Book): void {
  for (const document of documents)
    book.document(`eventRecipes/${DEFAULT_WORLD}/recipes/${document.id}`, recipeOf(document).toDB());
  // Recipes are paired with names and spots by position. Whoever reorders the documents has to
  // reorder these too, or the basil's pot gets the talk award.
  for (const [{ id, kind, timeInSeconds }, name, spot] of [
    [documents[0]!, 'Vaso de manjericão', { x: 11.4, y: -4.4, z: 0, yaw: 0 }],
    [documents[1]!, 'Banquinho de prosa', { x: -4.6, y: 11.4, z: 0, yaw: 0.6 }],
  ] as const) {
    // The recipe's time is copied into param, so both come from the one number above.
    const thing = item(book, {
      ...standing(spot, 0.45),
      room: rooms.plaza,
      location: 'ground',
      static: true,
      name,
      thumbnail: pictureOf('herb'),
      model: modelOf(kind === 'timeLapse' ? 'sack' : 'stool'),
      param: { kind, recipe: id, timeInSeconds },
    });
    book.document(`roomObjects/${rooms.plaza}/itens/${thing.objectId}`, thing);
  }
}
