import { labelOf } from '../told';
import type { Law } from '.';

/** Milliseconds of processor time in which nobody else is served. */
const PIECE = 100;
/** Strangers write and read in the same thread: so much takes a million characters of theirs. */
const OWN = 12;

export const time =
  (): Law =>
  ({ step, answer, heard, piece }) => {
    const own = (OWN * (JSON.stringify(step).length + answer.text.length + heard.length)) / 1e6;
    return piece > PIECE + own
      ? [[`time: ${labelOf(step)}`, `The server worked for ${Math.round(piece)} ms without a break.`]]
      : [];
  };
