import { deviceStorage } from '../../backend/storage';
import { anybody, readRecipe, type Recipe } from '../../model/wardrobe/recipe';
import { recipeAt, recipeIn } from '../../model/wardrobe/worn';

const KEPT = 'figure';

/** Whom the page shows first: the figure that its user wears now, else the one that was begun here, else anybody. */
export async function firstLook(worn: string | null): Promise<Recipe> {
  return (worn && (recipeAt(worn) ?? (await read(worn)))) || remembered() || anybody();
}

async function read(address: string): Promise<Recipe | undefined> {
  try {
    const answer = await fetch(address);
    return answer.ok ? recipeIn(new Uint8Array(await answer.arrayBuffer())) : undefined;
  } catch {
    return undefined;
  }
}

function remembered(): Recipe | undefined {
  try {
    return readRecipe(JSON.parse(deviceStorage.getItem(KEPT) ?? 'null'));
  } catch {
    return undefined;
  }
}

export function remember(recipe: Recipe): void {
  deviceStorage.setItem(KEPT, JSON.stringify(recipe));
}
