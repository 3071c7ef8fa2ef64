/** Messages to a client, ready to be sent. */
export interface Numbered {
  first: number;
  last: number;
  /** In characters. */
  length: number;
  /** One copy for all who get it. */
  readonly answer: string | Uint8Array;
}

let last = 0;

/**
 * Numbers messages. Clients want numbers that rise, not that none is left out: so one row serves all of them,
 * and several can get the very same answer.
 */
export function numbered(messages: readonly string[]): Numbered {
  const first = last + 1;
  const text = `[${messages.map((message) => `[${++last},[${message}]]`).join(',')}]`;
  const answer = text.length < worthSharing ? framed(text) : shared(framed(text));
  return { first, last, length: text.length, answer };
}

/** The client reads the length in characters, not in bytes. */
export const framed = (text: string) => `${text.length}\n${text}`;

const worthSharing = 16_384;

/** An answer as bytes that several threads can send without a copy of their own. */
function shared(text: string): Uint8Array {
  const bytes = Buffer.from(new SharedArrayBuffer(Buffer.byteLength(text)));
  bytes.write(text);
  return bytes;
}
