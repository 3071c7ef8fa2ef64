import type { Wording } from './texts/wording';

/** Something that one person offers another. It stays in its owner's bag until the other says yes. */
export interface TradeOffer {
  id: string;
  from: string;
  to: string;
  things: {
    item: string;
    quantity: number;
    name: string;
    thumbnail: string;
    wording?: readonly Wording[];
    /** Anybody can make one like it, and call it so. */
    common?: true;
  }[];
  /** What the other pays for it, in Zintels; below zero what they get on top. */
  price: number;
  at: number;
}

export const MOST_THINGS = 12;
