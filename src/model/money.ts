/** What a Zintel costs in the money outside, in cents of a real. */
export const CENTS_PER_ZINTEL = 10;
export const SMALLEST_PURCHASE = 10;
export const LARGEST_PURCHASE = 100_000;

/** Things that every world sells, by recipe: the price of one, in Zintels. */
export const officePrices: Readonly<Record<string, number>> = {
  POSTIT: 0.1,
  '1640530071119': 0.1,
  '1639442415373': 1,
  '1639448112414': 1,
  '1639448539824': 1,
};
