import type { IncomingMessage, ServerResponse } from 'node:http';
import { isIP } from 'node:net';
import { BY_SCRIPT } from '../../src/catalogue';
import type { Headed } from '../contracts';
import { FROM_STRANGERS, readJson } from '../fairness/many';
import { HttpFault } from './fault';

export { HttpFault };

/**
 * A body as it comes. Whoever stops in the middle leaves the request whole: `answer` passes over the rest, and the
 * connection takes the next one.
 */
export const piecesOf = (request: IncomingMessage): AsyncIterable<Buffer> =>
  request.iterator({ destroyOnReturn: false }) as AsyncIterable<Buffer>;

/** The same, as long as it isn't larger than `limit` bytes. */
export async function* upTo(limit: number, request: IncomingMessage): AsyncGenerator<Buffer> {
  let size = 0;
  for await (const piece of piecesOf(request)) {
    size += piece.length;
    if (size > limit) throw new HttpFault(413, 'The request is too large.');
    yield piece;
  }
}

/** Reads a whole request body, up to `limit` bytes: who wants more of them must know who sends it. */
export async function readBody(request: IncomingMessage, limit = FROM_STRANGERS): Promise<Buffer> {
  const pieces: Buffer[] = [];
  for await (const piece of upTo(limit, request)) pieces.push(piece);
  return Buffer.concat(pieces);
}

export function parseObject(body: Buffer): Record<string, unknown> {
  let value: unknown;
  try {
    value = readJson(body.toString());
  } catch (error) {
    if (error instanceof HttpFault) throw error;
    throw new HttpFault(400, 'The request is not JSON.');
  }
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    throw new HttpFault(400, 'The request is not a JSON object.');
  }
  return value as Record<string, unknown>;
}

export function sendJson(response: ServerResponse, value: unknown, status = 200, caching = 'no-store'): void {
  const headers = { 'Content-Type': 'application/json; charset=utf-8', 'Cache-Control': caching };
  response.writeHead(status, headers).end(JSON.stringify(value));
}

export function sendText(response: ServerResponse, text: string, status = 200, type = 'text/plain'): void {
  const headers = { 'Content-Type': `${type}; charset=utf-8`, 'Cache-Control': 'no-store' };
  response.writeHead(status, headers).end(text);
}

/**
 * Runs the rest of an answer and turns what goes wrong into one: faults with their own words, everything
 * else as a 500 that keeps its details to the server's log.
 */
export function answer(request: IncomingMessage, response: ServerResponse, work: () => Promise<void>): true {
  work().catch((error: unknown) => {
    const fault = error instanceof HttpFault ? error : undefined;
    if (!fault && !response.destroyed) console.error(`${request.method} ${pathOf(request)} failed:`, error);
    if (response.headersSent) response.destroy();
    else {
      const { message: error = 'Server Error', reason, status = 500 } = fault ?? {};
      sendJson(response, { error, reason }, status);
    }
    if (!request.complete) passOver(request);
  });
  return true;
}

/** How long somebody may go on sending what was refused, in milliseconds. */
const REST = 5000;

function passOver(request: IncomingMessage): void {
  const { socket } = request;
  const end = setTimeout(() => socket.destroy(), REST).unref();
  request.once('end', () => clearTimeout(end)).resume();
}

/** The address without its query, which may hold tokens. */
const pathOf = (request: IncomingMessage) => request.url?.split('?')[0];

export function cookieOf(request: Headed, name: string): string | undefined {
  for (const pair of (request.headers.cookie ?? '').split(';')) {
    const at = pair.indexOf('=');
    if (pair.slice(0, at).trim() === name) return pair.slice(at + 1).trim();
  }
  return undefined;
}

/** The address under which the browser reached this server, also behind a proxy. */
export function originOf(request: IncomingMessage): string {
  return `${isHttps(request) ? 'https' : 'http'}://${request.headers.host ?? 'localhost'}`;
}

export function isHttps(request: IncomingMessage): boolean {
  return 'encrypted' in request.socket || request.headers['x-forwarded-proto'] === 'https';
}

/** Whether nobody stands between the browser and this server. */
export const cameDirectly = (request: IncomingMessage): boolean =>
  !isHttps(request) &&
  !['x-forwarded-for', 'x-forwarded-host', 'forwarded', 'via'].some((name) => request.headers[name]);

const isLoopback = (address = '') => /^(::1|(::ffff:)?127\.)/.test(address);
const isOwnName = (address: string) =>
  URL.canParse(address) && /^(127\.[\d.]+|\[::1\]|(.+\.)?localhost)$/.test(new URL(address).hostname);

/** Whether somebody who sits at this machine asks: by its own name, and through nobody else. */
export function cameFromHere(request: IncomingMessage): boolean {
  const { host, origin } = request.headers;
  const names = [`http://${host}`, ...(origin ? [origin] : [])];
  return cameDirectly(request) && isLoopback(request.socket.remoteAddress) && names.every(isOwnName);
}

/** Only this machine itself has such an address, or what hands requests on to a container. */
const isBeside = (address: string) => isLoopback(address) || /^(::ffff:)?169\.254\./.test(address);

type From = Headed & { socket: { remoteAddress?: string } };

/** The asking machine's address. Only a proxy beside us is believed about it: anybody can write the header. */
export function addressOf(request: From): string {
  const { remoteAddress = '' } = request.socket;
  const forwarded = String(request.headers['x-forwarded-for'] ?? '')
    .split(',')
    .at(-1)!
    .trim();
  return forwarded && isBeside(remoteAddress) ? forwarded : remoteAddress;
}

/** By which limits know the asking machine: of the newer addresses each home has more than anybody can count. */
export function machineOf(request: From): string {
  const address = addressOf(request);
  if (isIP(address) !== 6 || address.includes('.')) return address;
  const [first, last] = address.split('::').map((part) => part.split(':').filter(Boolean));
  const left = Array.from({ length: 8 - first!.length - (last?.length ?? 0) }, () => '0');
  return `${[...first!, ...left, ...(last ?? [])].slice(0, 4).join(':')}::`;
}

/**
 * Whether a page of this site sent the request. Cookies travel with requests from other sites' pages too
 * (a link, a socket), so a request that only a cookie vouches for must pass this. The port may differ:
 * the game server has its own.
 */
export function fromOwnSite(request: Headed): boolean {
  if (request.headers['sec-fetch-site'] === 'cross-site') return false;
  const { origin, host } = request.headers;
  if (!origin) return true;
  const own = `http://${host}`;
  return URL.canParse(origin) && URL.canParse(own) && new URL(origin).hostname === new URL(own).hostname;
}

export const tokenOf = ({ headers }: Headed): string | undefined =>
  /^(?:Bearer|Firebase) (.+)$/.exec(headers.authorization ?? '')?.[1];

/**
 * Whether a script means what a request asks for, where that changes something. Browsers send the session's cookie with
 * whatever a page shows, and strangers write the addresses of its pictures, frames, films and links. Nor does it tell
 * anything that a script of ours fetches such an address, as it does with models: only who knows what they ask for says in
 * which form they take the answer. Browsers that don't name what a request is for tell it by that alone.
 */
export function isMeant(request: Headed & { method?: string }): boolean {
  if (tokenOf(request)) return true;
  const { accept = '', 'sec-fetch-dest': shownAs = 'empty' } = request.headers;
  return shownAs === 'empty' && (request.method !== 'GET' || accept.includes(BY_SCRIPT.Accept));
}
