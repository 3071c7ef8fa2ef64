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

/** A film begins with what it is made of; sound and picture follow from the first fragment on. */
export function parted(film: Uint8Array): [head: Uint8Array, pieces: Uint8Array] {
  const bytes = Buffer.from(film);
  let at = 0;
  while (at + 8 <= bytes.length && bytes.toString('latin1', at + 4, at + 8) !== 'moof') {
    const size = bytes.readUInt32BE(at);
    if (size < 8 || at + size > bytes.length) throw new HttpFault(400, 'This is no film in pieces.');
    at += size;
  }
  return [bytes.subarray(0, at), bytes.subarray(at)];
}
