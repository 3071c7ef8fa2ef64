/**
 * Why the server lets something not change hands. Pages say it in the reader's language (`REFUSED_` and the name);
 * these words are for everybody else who calls the server.
 */
export const refusals = {
  notEnough: 'There is not enough money in the wallet for this.',
  gone: 'Somebody else has just taken it.',
  soldOut: 'There are not that many left.',
  newPrice: 'The price has changed.',
  newRecipe: 'This takes something else now.',
  wrongAmount: 'This is not an amount that can change hands.',
  tooMuch: 'A wallet cannot hold that much.',
  notYours: 'This belongs to somebody else.',
  worn: 'Take it off first.',
  unique: 'This one stays where it is.',
  full: 'There is no room left for it.',
  taken: 'This already has an owner.',
  declined: 'The card was declined.',
  otherRequest: 'This request was already used for something else.',
  away: 'This can only be done by somebody who is in that room.',
  changed: 'This is not what was offered any more.',
  storage: 'You keep as much as you may here: remove something first.',
  noRoom: 'The disk is full: nothing can be saved until there is room.',
  outdated: 'The platform has been renewed since this page was opened: load it again.',
  tooOften: 'This was done too often. Wait a minute.',
} as const;

export type Refused = keyof typeof refusals;

/** Whether somebody may keep no more. The stores say it in words only. */
export const isFull = (error: unknown): boolean =>
  String((error as Error | undefined)?.message).includes(refusals.storage);
