/*
 * Answers a "recipe" message from the world: checks the distance, finds the recipe in the shared
 * state and takes one of four ways. A quiet reward is asked for directly, a guest is offered an
 * account, equipment opens its menu, and anything else goes through work and then tellResult. The
 * handler is registered when the module loads.
 */
import { call } from '../../backend/call';
import type { FromWorldMessage } from '../../bridge/messages';
import { isGuest } from '../../model/ids';
import { knowRecipes } from '../services/recipes';
import { handle, once } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { offerAccount } from '../services/offer-account';
import { showScreen } from '../host/handlers/screens';
import './crafting.texts';
import { tellGift, tellResult } from './result';
import { work } from './work';

const REACH = 300;
/** Rewards for staying or talking come by themselves: nobody hears of those that aren't due. */
const QUIET = ['timeLapse', 'talkAward'];

handle('recipe', once(useRecipe));

/** There is something to work at in the room, or something that people get for being there. */
export async function useRecipe(
  { id, param }: Pick<FromWorldMessage<'recipe'>, 'id' | 'param'>,
  host: Host,
): Promise<void> {
  const { state, dialogs, text } = host;
  // A distance of exactly 300 still passes, and so does a missing one, since NaN is not greater
  // than anything.
  if (Number(param.distance) > REACH) {
    await dialogs.ask({ title: text('EVENT_COMPONENT_14'), text: text('EVENT_COMPONENT_15') });
    return;
  }
  await knowRecipes(host);
  // The message may carry the recipe as an object or as a bare id: { id: 7 } and 7 both become
  // "7".
  const wanted = String((param.recipe as { id?: string } | undefined)?.id ?? param.recipe);
  const recipe = state.eventRecipes.find((one) => String(one.id) === wanted);
  if (!recipe) return;
  const [event, room] = [String(state.event!.id), state.room!.id];
  const question = { event, recipe: recipe.id, at: { room, item: id! } };
  // Tested before the guest check, so guests get these rewards too. A failed call ends as silently
  // as a reward that isn't due.
  if (QUIET.includes(recipe.kind)) {
    const result = await call('craftItem', question).catch(() => undefined);
    if (result?.made) tellGift(recipe, result, host);
  } else if (isGuest(state.instagramUser?.uid)) await offerAccount(host);
  else if (recipe.kind === 'equipment') {
    const page = { link: recipe.video, name: recipe.name };
    showScreen(host, 'craftMenuModal', { param: page, object: recipe.toDB() });
  } else {
    const result = await work(recipe, question, host);
    if (result) await tellResult(recipe, result, host);
  }
}
