/*
 * Tells whether the user runs the event, and lets a user take one thing from the event's recipes.
 * The dialog offers the recipes, the server makes the chosen one, and then a toast names it and
 * the user's container is fetched. A cancelled dialog or a missing answer ends the course without
 * either.
 */
import { documents } from '../../../catalogue';
import { runsEvent } from '../../../model/rights';
import { askServer } from '../../host/core/ask-server';
import type { Host } from '../../host/core/host';
import type { AppDataService } from '../../services/app-data.service';

/** Whoever runs the world has everything that its recipes make. */
export const makesFromRecipes = ({ event, grounds, instagramUser }: AppDataService): boolean =>
  runsEvent(instagramUser, { event: event ?? undefined, home: grounds.home });

/** One thing of a recipe, for the user's bag. */
export async function takeFromRecipe(host: Host): Promise<void> {
  const { backend, dialogs, state, text, toasts } = host;
  // Callers must have an event in the state; without one this throws before anything is asked.
  const event = String(state.event!.id);
  const recipes = await backend.records.list(documents.recipes(event));
  // Recipes for coins are not offered.
  const options = recipes
    .filter(({ kind }) => kind !== 'coin')
    .map(({ id, name }) => ({ value: String(id), label: name || String(id) }))
    .sort((a, b) => a.label.localeCompare(b.label));
  const { confirmed, values } = await dialogs.ask({
    title: text('ITEM_RECIPE'),
    inputs: [{ name: 'recipe', label: text('ITEM_RECIPE_WHICH'), kind: 'choice', options, required: true }],
    confirm: text('ITEM_RECIPE_TAKE'),
    cancel: text('CANCEL'),
  });
  const recipe = String(values['recipe'] ?? '');
  if (!confirmed || !recipe) return;
  const made = await askServer(host, 'makeFromRecipe', { event, recipe });
  if (!made) return;
  toasts.show(`${made.answer.name ?? ''}: ${text('THING_TAKEN')}`, 'bag');
  await backend.getUserContainer(true);
}
