import type { IncomingMessage } from 'node:http';
import { StringDecoder } from 'node:string_decoder';
import { setImmediate } from 'node:timers/promises';
import { HEAVY, type Share } from '../fairness/budget';
import { FROM_STRANGERS, readJson, TooMany, type Counted } from '../fairness/many';
import type { Headed } from '../contracts';
import { turnOf } from '../fairness/turns';
import { denied, DocumentFault, invalid } from './errors';

/** A request to this thread, or one that a door has read and passed on. */
export type Asked = Headed & { method?: string } & (
    IncomingMessage | { text: string; socket: { remoteAddress?: string } }
  );

/** What is used of a response. */
export interface Answering {
  readonly headersSent: boolean;
  /** Nobody waits for it any more: `close` has been told. */
  readonly destroyed: boolean;
  setHeader(name: string, value: string): unknown;
  writeHead(status: number, headers?: Record<string, string>): { end(body?: string): unknown };
  write(part: string | Uint8Array): unknown;
  end(body?: string | Uint8Array): unknown;
  destroy(): unknown;
  once(event: 'close', listener: () => void): unknown;
}

const charged = new WeakMap<Answering, { size: number }>();

/**
 * What goes into an answer counts as its client's until they have taken all of it. False when that is too much: nothing of
 * it may be sent then.
 */
export function charge(response: Answering, share: Share, parts: readonly { length: number }[]): boolean {
  const size = parts.reduce((sum, { length }) => sum + (length < HEAVY ? 0 : length), 0);
  if (!size || response.destroyed) return true;
  if (!share.hold('unsent', size)) return false;
  const known = charged.get(response);
  if (known) known.size += size;
  else {
    const all = { size };
    charged.set(response, all);
    response.once('close', () => share.free('unsent', all.size));
  }
  return true;
}

/** The largest request: a group of writes may hold several documents of a megabyte. */
export const largest = 11_000_000;

/** What a door has read is there at once. `counted` looks at each piece of it as it arrives, and may refuse the rest. */
export function readText(
  request: Asked,
  counted?: { add(piece: Uint8Array): void },
): string | Promise<string> {
  if ('text' in request) return request.text;
  return new Promise((resolve, reject) => {
    // Made into text as it comes: all at once takes long.
    const decoder = new StringDecoder();
    const texts: string[] = [];
    let size = 0;
    let isRefused = false;
    const refuse = (fault: unknown) => {
      isRefused = true;
      texts.length = 0;
      reject(fault);
    };
    request.on('data', (chunk: Buffer) => {
      if (isRefused) return;
      size += chunk.length;
      if (size > largest) return refuse(invalid('The request is too large.'));
      try {
        counted?.add(chunk);
        texts.push(decoder.write(chunk));
      } catch (fault) {
        refuse(fault);
      }
    });
    request.on('end', () => isRefused || resolve(texts.join('') + decoder.end()));
    // Nobody waits for the answer any more, and nothing is wrong here.
    request.on('error', () => reject(new DocumentFault('ABORTED', 'The page has gone.')));
  });
}

export function parse(text: string, counted?: Counted): Record<string, unknown> {
  try {
    const value = readJson(text, counted);
    if (typeof value === 'object' && value !== null && !Array.isArray(value))
      return value as Record<string, unknown>;
  } catch (error) {
    if (error instanceof TooMany) throw error;
    // Told below, with the other wrong forms.
  }
  throw invalid('The request is no JSON object.');
}

/** Text from an address or a form. */
export function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    throw invalid('The request is not written as addresses are.');
  }
}

/** A request of so many characters has taken a turn to read. What it asks for is done when others have had theirs. */
const LONG = 250_000;

export function nextTurn(text: string, share: Share): Promise<void> | undefined {
  // A turn begins before anybody else's request is taken in: the one after it is the next.
  return text.length > LONG ? setImmediate().then(() => turnOf(share.whose)) : undefined;
}

/** Nobody works on much for somebody who hasn't said who they are. */
export function checkStranger(isKnown: boolean, text: string): void {
  if (!isKnown && text.length > FROM_STRANGERS) throw denied();
}

/**
 * Pages ask on several ports of their own host, since a browser opens only six connections to one address;
 * to the browser each port is another site. Real other sites get no permission.
 */
export function allowOwnHost(request: Headed, response: Answering): void {
  const { origin, host } = request.headers;
  if (!origin || !host || hostOf(origin) !== host.replace(port, '')) return;
  response.setHeader('Access-Control-Allow-Origin', origin);
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Access-Control-Expose-Headers', 'X-HTTP-Session-Id');
  response.setHeader('Vary', 'Origin');
}

const port = /:\d+$/;
/** Browsers write both in one plain form. */
const hostOf = (origin: string) => /^https?:\/\/([^/]+)$/.exec(origin)?.[1]!.replace(port, '');

/** Answers the browser's question whether it may send a request with headers of its own. */
export function answerPreflight(request: Headed, response: Answering): void {
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, OPTIONS');
  response.setHeader('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '');
  response.setHeader('Access-Control-Max-Age', '7200');
  response.writeHead(204).end();
}
