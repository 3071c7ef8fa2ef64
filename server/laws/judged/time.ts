import { labelOf } from '../told';
import type { Law } from '.';

/** Milliseconds of processor time in which nobody else is served. */
const PIECE = 100;
/** Hundreds of requests are also written in this thread. */
const MANY = 250;

export const time =
  (): Law =>
  ({ step, piece }) =>
    piece > (['many', 'look'].includes(step.do) ? MANY : PIECE)
      ? [[`time: ${labelOf(step)}`, `The server worked for ${Math.round(piece)} ms without a break.`]]
      : [];
