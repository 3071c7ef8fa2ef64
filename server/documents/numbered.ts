/** Messages to a client, ready to be sent. */
export interface Numbered {
  first: number;
  last: number;
  /** Each with its number; empty when there are none. */
  text: string;
  /** The whole answer, if nothing else goes with it: one copy for all who get it. */
  readonly answer: Uint8Array;
}

let last = 0;

/**
 * Numbers messages. Clients want numbers that rise, not that none is left out: so one row serves all of them,
 * and several can get the very same answer.
 */
export function numbered(messages: readonly string[]): Numbered {
  const first = last + 1;
  const text = messages.map((message) => `[${++last},[${message}]]`).join(',');
  let answer: Uint8Array | undefined;
  return {
    first,
    last,
    text,
    get answer() {
      return (answer ??= shared(framed(`[${text}]`)));
    },
  };
}

/** The client reads the length in characters, not in bytes. */
export const framed = (text: string) => `${text.length}\n${text}`;

const worthSharing = 16_384;

/** Text as bytes; long ones so that several threads can send them without a copy of their own. */
function shared(text: string): Uint8Array {
  const length = Buffer.byteLength(text);
  if (length < worthSharing) return Buffer.from(text);
  const bytes = Buffer.from(new SharedArrayBuffer(length));
  bytes.write(text);
  return bytes;
}
