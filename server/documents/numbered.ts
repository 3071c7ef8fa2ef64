/** Messages to a client, ready to be sent. */
export interface Numbered {
  first: number;
  last: number;
  /** Each with its number; empty when there are none. */
  text: string;
  /** The whole answer, if nothing else goes with it: one copy for all who get it. */
  readonly answer: string | Uint8Array;
}

let last = 0;

/**
 * Numbers messages. Clients want numbers that rise, not that none is left out: so one row serves all of them,
 * and several can get the very same answer.
 */
export function numbered(messages: readonly string[]): Numbered {
  const first = last + 1;
  const text = messages.map((message) => `[${++last},[${message}]]`).join(',');
  let answer: string | Uint8Array | undefined;
  return {
    first,
    last,
    text,
    get answer() {
      return (answer ??= text.length < worthSharing ? framed(`[${text}]`) : shared(text));
    },
  };
}

/** The client reads the length in characters, not in bytes. */
export const framed = (text: string) => `${text.length}\n${text}`;

const worthSharing = 16_384;

/** An answer as bytes that several threads can send without a copy of their own. */
function shared(text: string): Uint8Array {
  // Put together as bytes: as text, each of these steps would copy all of it.
  const [start, messages, end] = [`${text.length + 2}\n[`, text, ']'].map((part) => Buffer.from(part));
  const bytes = Buffer.from(new SharedArrayBuffer(start!.length + messages!.length + 1));
  bytes.set(start!);
  bytes.set(messages!, start!.length);
  bytes.set(end!, bytes.length - 1);
  return bytes;
}
