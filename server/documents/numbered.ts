/** Messages to a client, ready to be sent. */
export interface Numbered {
  first: number;
  last: number;
  /** Each with its number; empty when there are none. */
  text: string;
  /** The whole answer, if nothing else goes with it: one copy for all who get it. */
  readonly answer: Buffer;
}

let last = 0;

/**
 * Numbers messages. Clients want numbers that rise, not that none is left out: so one row serves all of them,
 * and several can get the very same answer.
 */
export function numbered(messages: readonly string[]): Numbered {
  const first = last + 1;
  const text = messages.map((message) => `[${++last},[${message}]]`).join(',');
  let answer: Buffer | undefined;
  return {
    first,
    last,
    text,
    get answer() {
      return (answer ??= Buffer.from(framed(`[${text}]`)));
    },
  };
}

/** The client reads the length in characters, not in bytes. */
export const framed = (text: string) => `${text.length}\n${text}`;
