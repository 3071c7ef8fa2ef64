import { documents } from '../../../catalogue';
import { officePrices } from '../../../model/money';
import { DEFAULT_WORLD, KEY_RECIPE, platform, POST_IT_RECIPE } from '../../../model/platform';
import { recipeOf, type RecipeBean } from '../../../model/recipe';
import type { Page } from '../../services/page';
import type { TextKey } from '../../texts/keys';
import './wallet.texts';

/** What companies buy from the default world and hand to their people, and how much of it they have. */
export interface Goods {
  /** The recipe by which it is made. */
  id: string;
  name: TextKey;
  token: string;
  thumbnail: string;
  /** In the currency, for one. */
  cost: number;
  quantity: number;
  recipe?: RecipeBean;
}

const SHOP = [
  { id: POST_IT_RECIPE, name: 'GOODS_POST_IT' },
  { id: KEY_RECIPE, name: 'GOODS_KEY' },
] as const;

export const zintel = (quantity: number): Goods => ({
  ...{ id: 'zintel', name: 'GOODS_ZINTEL' },
  ...{ token: platform.currency, thumbnail: '/assets/items/coin.webp', cost: 1, quantity },
});

/** The shop's entries, whose pictures and tokens their recipes know. One whose recipe is gone can't be had. */
export async function readShop({ backend }: Pick<Page, 'backend'>): Promise<Goods[]> {
  const found = await Promise.all(
    SHOP.map(async (entry) => {
      const stored = await backend.records.read(documents.recipes(DEFAULT_WORLD).at(entry.id));
      const recipe = stored && recipeOf(stored);
      if (!recipe?.tokenId) return [];
      const { tokenId: token, thumbnail = '' } = recipe;
      return [{ ...entry, token, thumbnail, cost: officePrices[entry.id]!, quantity: 0, recipe }];
    }),
  );
  return found.flat();
}

/** The whole number that a typed amount begins with, as nobody pays with a part of a coin. */
export const wholeNumber = (typed: unknown): number => Number.parseInt(String(typed), 10);
