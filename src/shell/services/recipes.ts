import { documents } from '../../catalogue';
import { RecipeBean } from '../../model/recipe';
import type { Page } from './page';

type Ports = Pick<Page, 'state' | 'backend'>;

/** Sees to it that the shared state has the event's recipes. */
export async function knowRecipes(page: Ports): Promise<void> {
  if (!page.state.eventRecipes.length) await loadRecipes(page);
}

/** Reads the event's recipes, anew where they are known. */
export async function loadRecipes({ state, backend }: Ports): Promise<void> {
  const { event } = state;
  if (!event) return;
  const found = await backend.records.list(documents.recipes(event.id!));
  state.eventRecipes = found.map((document) => {
    const recipe = new RecipeBean();
    recipe.parse(document);
    return recipe;
  });
}
