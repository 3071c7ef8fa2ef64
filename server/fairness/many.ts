import { HttpFault } from '../web/fault';

/**
 * Many small things are a size, too: they take longer to read than one that is large. So many may come in one message,
 * whatever way it takes. Whoever reads what comes from outside does it by {@link readJson}, or counts by these.
 */
export const MOST = {
  /**
   * Values, those that hold others included. A record of a megabyte has no more; those that are changed in one step have no
   * more together.
   */
  values: 300_000,
  /** Different names of fields, each of which costs as much as several values. */
  names: 10_000,
  /** Names in the path to a place. */
  steps: 32,
  /** Values that a message puts into the realtime store or out of it, where each lies by itself. */
  leaves: 30_000,
  /** Places of the realtime store that are written in one go: no page writes more. */
  together: 1000,
  /** Values of a field by which records are found. */
  found: 100,
  /** Fields that changes name one by one. */
  changed: 20_000,
  /** Conditions, orders and ends of a question. Each alternative is one. */
  conditions: 60,
  /** What a page has gathered to send in one request. */
  messages: 1000,
  /** Parts of a form. */
  parts: 50,
  /** Bytes that say what a part is, or what a file is besides its own. */
  label: 16_384,
  /** Lines of a document that people write together. */
  lines: 20_000,
  /** What a page leaves to be done when it goes. */
  farewells: 100,
};

/** Bytes that somebody may send who hasn't said who they are: a long letter, or a question. */
export const FROM_STRANGERS = 100_000;

/** Too many for one message. */
export class TooMany extends HttpFault {
  constructor() {
    super(413, 'That is too much at once.');
  }
}

export function checkCount(kind: keyof typeof MOST, count: number): void {
  if (count > MOST[kind]) throw new TooMany();
}

/** Shorter messages can't hold too many of anything. */
const SHORT = Math.min(MOST.values, MOST.names);

/** Messages that come together are counted together. */
export class Counted {
  /** Those that needed no counting so far, and how long they are together. */
  private readonly short: string[] = [];
  private length = 0;
  private values = 0;
  /** Each as a number made of its letters. */
  private readonly names = new Set<number>();

  /** Counts what a JSON text holds, before anything is made of it. */
  add(text: string): void {
    this.short.push(text);
    this.length += text.length;
    if (this.length > SHORT) for (const each of this.short.splice(0)) this.count(each);
  }

  private count(text: string): void {
    let name = 0;
    for (let at = 0; at < text.length; at++) {
      switch (text.charCodeAt(at)) {
        case Sign.Quote:
          name = 0;
          for (let letter; (letter = text.charCodeAt(++at)) !== Sign.Quote && at < text.length;) {
            if (letter === Sign.Backslash) at++;
            name = (Math.imul(name, 31) + letter) | 0;
          }
          break;
        case Sign.Colon:
          if (!this.names.has(name)) checkCount('names', this.names.add(name).size);
          break;
        case Sign.Opened:
        case Sign.ListOpened:
        case Sign.Comma:
          checkCount('values', ++this.values);
      }
    }
  }
}

/** Counts the values of a JSON text while it arrives: nobody puts together what is refused then. */
export class Arriving {
  private values = 0;
  private isQuoted = false;
  private isEscaped = false;

  add(piece: Uint8Array): void {
    for (let at = 0; at < piece.length; at++) {
      const sign = piece[at];
      if (this.isEscaped) this.isEscaped = false;
      else if (sign === Sign.Quote) this.isQuoted = !this.isQuoted;
      else if (this.isQuoted) this.isEscaped = sign === Sign.Backslash;
      else if (sign === Sign.Comma || sign === Sign.Opened || sign === Sign.ListOpened) this.values++;
    }
    checkCount('values', this.values);
  }
}

const enum Sign {
  Quote = 34,
  Comma = 44,
  Colon = 58,
  ListOpened = 91,
  Backslash = 92,
  Opened = 123,
}

/** What somebody has sent as JSON. Throws {@link TooMany} before it is made of too many things. */
export function readJson(text: string, counted = new Counted()): unknown {
  counted.add(text);
  return JSON.parse(text) as unknown;
}
