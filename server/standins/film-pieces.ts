import { HttpFault } from '../web/http';

/** Viewers begin a few pieces before the last one. */
export const KEPT = 12;

/** What there is to see of a broadcast. */
export interface Seen {
  /** What players need before the first piece. */
  head: Uint8Array;
  pieces: { seconds: number; bytes: Uint8Array }[];
  /** How many pieces there have been before those. */
  gone: number;
}

/** Bytes of what a film is made of. */
const LARGEST_HEAD = 2 ** 18;

/** A film begins with what it is made of; sound and picture follow from the first fragment on. */
export function parted(film: Uint8Array): [head: Uint8Array, pieces: Uint8Array] {
  const bytes = Buffer.from(film);
  let at = 0;
  while (at + 8 <= bytes.length && bytes.toString('latin1', at + 4, at + 8) !== 'moof') {
    const size = bytes.readUInt32BE(at);
    if (size < 8 || at + size > Math.min(bytes.length, LARGEST_HEAD))
      throw new HttpFault(400, 'This is no film in pieces.');
    at += size;
  }
  // The head stays long after the pieces that came with it.
  return [Buffer.from(bytes.subarray(0, at)), bytes.subarray(at)];
}
