/*
 * Reads the recipe of the thing on the desk and hands the desk the fields to take over from it.
 * Nothing happens without a recipe id, an event or a stored recipe.
 */
import { documents } from '../../../catalogue';
import { RecipeBean } from '../../../model/recipe';
import type { AppDataService } from '../../services/app-data.service';
import type { ItemDesk } from './item-desk';

/** Makes the thing what its recipe makes today. It stays where it stands, and whose it is. */
export async function rebuildFromRecipe(
  desk: ItemDesk,
  { event }: Pick<AppDataService, 'event'>,
): Promise<void> {
  const item = desk.item();
  if (!item?.recipeId || !event) return;
  const stored = await desk.host.backend.records.read(
    documents.recipes(String(event.id)).at(String(item.recipeId)),
  );
  // Reading takes time: if the desk holds another object by now, the answer belongs to the old one
  // and is dropped.
  if (!stored || desk.item() !== item) return;
  const recipe = new RecipeBean();
  recipe.parse(stored);
  const { name, cost, kind, src, thumbnail, model, dimension, collision, colours, size, where } = recipe
    .toItem()
    .storedForm();
  desk.change({ name, cost, kind, src, thumbnail, model, dimension, collision, colours, size, where });
}
