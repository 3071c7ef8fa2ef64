/** The nearest number that the limits allow. */
export const within = (value: number, min = -Infinity, max = Infinity): number =>
  Math.min(Math.max(value, min), max);
