/** One picture of a film, as the browser has packed it. */
export interface Packed {
  /** Milliseconds from the beginning. */
  time: number;
  /** Shows by itself, without those before it. */
  isWhole: boolean;
  bytes: Uint8Array;
}
