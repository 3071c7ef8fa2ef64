import { EASEL_RECIPE, KEY_RECIPE, POST_IT_RECIPE, SHEET_RECIPE, TEXT_DOCUMENT_RECIPE } from './platform';

/** What a Zintel costs in the money outside, in cents of a real. */
export const CENTS_PER_ZINTEL = 10;
export const SMALLEST_PURCHASE = 10;
export const LARGEST_PURCHASE = 100_000;

/** Things that every world sells, by recipe: the price of one, in Zintels. */
export const officePrices: Readonly<Record<string, number>> = {
  [POST_IT_RECIPE]: 0.1,
  [KEY_RECIPE]: 0.1,
  [TEXT_DOCUMENT_RECIPE]: 1,
  [SHEET_RECIPE]: 1,
  [EASEL_RECIPE]: 1,
};
