/*
 * Lays what an event's recipe makes into the caller's own bag, if they run that event. Rights,
 * recipe and item are all handled in one `settle` deal, and the item comes from the event's world.
 */
import { documents } from '../../../src/catalogue';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { recipeOf, type RecipeDocument } from '../../../src/model/recipe';
import { runsEvent, type Grounds } from '../../../src/model/rights';
import { makeItem, Refusal, settle, world } from '../../wealth';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { bagIn } from './things/bag';

/** Others work for what recipes make. */
defineFunction('makeFromRecipe', async ({ event, recipe: id, request }, { signedIn, platform }) => {
  const { uid } = signedIn();
  return settle(platform.documents, { by: uid, reason: 'gift', request }, async (deal) => {
    const [own, home] = [
      await deal.get(documents.events().at(event).path),
      await deal.get(documents.events().at(DEFAULT_WORLD).path),
    ] as [Grounds['event'], Grounds['home']];
    if (!runsEvent({ uid }, { event: own, home })) throw new Refusal('notYours');
    // Looked up after the right is proved: somebody who doesn't run the event gets `notYours`
    // whether or not the recipe exists.
    const found = await deal.get(documents.recipes(event).at(id).path);
    if (!found) throw new HttpFault(404, 'There is no such recipe.');
    const recipe = recipeOf(found as RecipeDocument);
    // Coins are paid out, not laid into bags.
    if (recipe.kind === 'coin') throw new Refusal('unique');
    return makeItem(deal, world(event), await bagIn(deal, uid), recipe.toItem().storedForm());
  });
});
