/*
 * Works a recipe once for the caller. Dice, time and the caller's whereabouts are settled before
 * the deal begins; inside it findWork reads the recipe and says how long to rest, the ingredients
 * and the rest are checked, and attempt weighs skill against the dice. Whatever merely isn't ready
 * yet is answered with made: 0 and a reason where there is one, while a wrong place or a changed
 * recipe is thrown.
 */
import { isDeepStrictEqual } from 'node:util';
import { documents, type Crafted, type Question } from '../../../src/catalogue';
import type { ActionParam } from '../../../src/model/actions';
import { chanceOf, DAY, HARVESTS, lessonOf, takenBy, workAt, yieldOf } from '../../../src/model/crafting';
import type { ItemDocument } from '../../../src/model/item';
import { worldOf } from '../../../src/model/rights';
import { recipeOf, type RecipeBean, type RecipeDocument } from '../../../src/model/recipe';
import { awayFrom, isInCompany } from '../../attendance';
import { makeItem, pay, person, Refusal, settle, world, type Deal } from '../../wealth';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { bagIn } from './things/bag';
import { Ingredients } from './things/ingredients';
import { Practice } from './things/practice';
import { rest, type Pause } from './things/rests';

interface Attempt {
  uid: string;
  /**
   * The world in which the skill is practised, and which hands out the coins or things that are
   * made.
   */
  event: string;
  recipe: RecipeBean;
  /** What the dice say, in percent. They are thrown once, however often the step has to begin anew. */
  luck: { making: number; learning: number };
}

defineFunction('craftItem', async (question, { signedIn, platform }) => {
  const { uid } = signedIn();
  const { event, request, at, takes } = question;
  // Without a place both this and hasCompany stay empty. Only recipes of the workbench get through
  // then, since findWork asks for an offer in a room for the others.
  const refused = at && (await awayFrom(platform, uid, at.room));
  const hasCompany = at && !refused && (await isInCompany(platform, uid, at.room));
  const luck = { making: Math.random() * 100, learning: Math.random() * 100 };
  // Taken once, like the dice: a step that begins anew measures the rest from the same moment.
  const now = Date.now();
  return settle(platform.documents, { by: uid, reason: 'craft', request, refused }, async (deal) => {
    const { recipe, pause } = await findWork(deal, question);
    // Callers may send along what they believe the recipe takes. If it has changed since, nothing
    // is spent; without takes this check is left out.
    if (takes && !isDeepStrictEqual(takes, takenBy(recipe))) throw new Refusal('newRecipe');
    // Nobody talks with themselves.
    if (recipe.kind === 'talkAward' && !hasCompany) return { made: 0 };
    const bag = await bagIn(deal, uid);
    const ingredients = await Ingredients.of(deal, uid, bag, recipe.requisite);
    if (ingredients.missing.length) return { made: 0, missing: ingredients.missing };
    const rests = pause && (await rest(deal, uid, pause, now));
    if (rests) return { made: 0, rests };
    return attempt(deal, { uid, event, recipe, luck }, ingredients);
  });
});

async function attempt(
  deal: Deal,
  { uid, event, recipe, luck }: Attempt,
  ingredients: Ingredients,
): Promise<Crafted> {
  const practice = await Practice.of(deal, uid, event, recipe);
  if (practice.value < recipe.minSkill) return { made: 0, needs: recipe.minSkill };
  // The chance is a share of one and the dice go from 0 to just under 100. A chance of 0.3 becomes
  // 30: a throw of 29.9 succeeds, one of 30 fails, and a chance of 1 can't fail.
  const succeeded = luck.making < chanceOf(recipe, practice.value) * 100;
  const made = succeeded ? yieldOf(recipe, practice.value) : 0;
  // Ingredients are taken only when something comes of it, so a failed attempt, or a yield of
  // nothing, costs none.
  if (made > 0) {
    await ingredients.take(deal, event);
    if (recipe.kind === 'coin') await pay(deal, world(event), person(uid), made, recipe.tokenId);
    else await makeItem(deal, world(event), await bagIn(deal, uid), recipe.toItem().storedForm(), made);
  }
  // Unlike the chance, the lesson is compared as it stands, so it has to be in percent already. It
  // is judged after a failure as well, and learnt is missing from the answer when nothing was
  // learnt.
  const learns = luck.learning < lessonOf(recipe, practice.value, succeeded);
  return { made, ...(learns && { learnt: await practice.learn(deal) }) };
}

/** The recipe as it is worked here: at the workbench, or at a thing in a room that has it to offer. */
async function findWork(
  deal: Deal,
  { event, recipe: id, at }: Question<'craftItem'>,
): Promise<{ recipe: RecipeBean; pause?: Pause }> {
  const stored = await deal.get(documents.recipes(event).at(id).path);
  if (!stored) throw new HttpFault(404, 'There is no such recipe.');
  const recipe = recipeOf(stored as RecipeDocument);
  // A rest lasts at least a second: a recipe with 0 seconds gives 1000 milliseconds, one with 90
  // gives 90000.
  const period = Math.max(1, recipe.timeInSeconds) * 1000;
  switch (recipe.kind) {
    case 'craft':
    case 'equipment':
      return { recipe };
    case 'talkAward':
      await offerOf(deal, event, id, at);
      // The rest is bound to the recipe and not to the thing that offers it, so another thing with
      // the same recipe doesn't get round it. Below it is bound to the thing.
      return { recipe, pause: { at: id, limit: 1, period } };
    case 'timeLapse': {
      // The thing may put its own name, kind and id over the recipe's. Later steps see the new
      // kind: if it says coin, attempt pays money instead of making an item, though the pause
      // stays the one chosen here.
      const { name, itemKind, itemId } = await offerOf(deal, event, id, at);
      if (name) recipe.name = String(name);
      if (itemKind) recipe.kind = String(itemKind);
      if (itemId) recipe.id = String(itemId);
      // at is certain here, because offerOf throws when there is no place.
      return { recipe, pause: { at: at!.item, limit: 1, period } };
    }
    case 'harvest':
    case 'coin':
      await offerOf(deal, event, id, at);
      // A limit that is missing, zero or no number falls back to HARVESTS.
      return {
        recipe,
        pause: { at: at!.item, limit: Number(stored.maxharvest) || HARVESTS, period: DAY },
      };
    default:
      throw new HttpFault(400, 'Nobody makes this by hand.');
  }
}

/** What a thing in a room says of the recipe that can be worked at it. A room has its own world's alone to offer. */
async function offerOf(
  deal: Deal,
  event: string,
  recipe: string,
  at: Question<'craftItem'>['at'],
): Promise<ActionParam> {
  const room = at && (await deal.get(documents.rooms().at(at.room).path));
  const isHere = room && worldOf(room) === event;
  const thing = isHere && ((await deal.get(documents.roomItems(at.room).at(at.item).path)) as ItemDocument);
  // Ids are compared as text, so an offer that keeps its recipe as a number is found too.
  const offer = workAt(thing || undefined).find((param) => String(param['recipe']) === recipe);
  if (!offer) throw new HttpFault(404, 'There is nothing here to work at.');
  return offer;
}
