import type { Wording } from './texts/wording';

/** Why something changed hands. Histories explain it as `LEDGER_` and the name. */
export const reasons = [
  'start',
  'card',
  'vendor',
  'forSale',
  'plot',
  'trade',
  'gift',
  'reward',
  'craft',
  'practice',
  'collect',
  'drop',
  'store',
  'use',
  'transfer',
] as const;

export type Reason = (typeof reasons)[number];

/** So many lines of a wallet's history are answered at once. */
export const HISTORY_PAGE = 200;

/** One way of a movement: so much of a token from one wallet to another, or so many things from place to place. */
export interface Movement {
  from: string;
  to: string;
  token: string;
  /** Of money in the smallest units, of things in pieces. */
  quantity: number;
  /** Only things have a name and a picture. */
  name?: string;
  thumbnail?: string;
  wording?: readonly Wording[];
}

/** What the ledger keeps of everything that was moved in one step. */
export interface LedgerEntry {
  at: number;
  /** Who had it done. */
  by: string;
  reason: Reason;
  /** What it was about, in words: a vendor's or a plot's name. */
  about: string;
  movements: Movement[];
  /** Every wallet and place that it touched, and the wallets of those between whom things passed. */
  parties: string[];
  /** What the request was answered, as JSON: whoever repeats it hears the same. */
  answer: string;
}
