import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';
import { HEAVY, MOST_READ, Share } from '../fairness/budget';
import { FROM_STRANGERS, readJson, TooMany } from '../fairness/many';
import { DiskFull } from '../store';
import { inTurn, isTimeUp } from '../fairness/turns';
import { HttpFault, machineOf } from '../web/http';
import { Connection, type Surroundings } from './connection';
import { inParts } from './in-parts';
import { lengthOf, Telling } from './telling';
import { RealtimeFault } from './tree';

interface Request {
  r: number;
  a: string;
  b: Record<string, unknown>;
}

const MOST_WAITING = 100;

/** Who has so many characters to read first, gets their next answers later; and how soon that is looked at again. */
const MUCH_UNREAD = 2 ** 20;
const PAUSE = 50;

/** How soon it is tried again, in milliseconds, to write down that somebody has left. */
const ROOM_AGAIN = 5000;

/** Most that one message may weigh, in characters. */
export const heaviest = 4 * 2 ** 20;

/** Puts the pieces of long messages together: a number first, then as many pieces. */
class Pieces {
  private awaited = 0;
  private held: string[] = [];
  private weight = 0;

  /** The whole message, when `text` ends one. */
  take(text: string): string | undefined {
    if (!this.awaited) {
      if (!/^\d{1,6}$/.test(text)) return text;
      // A lone 0 says only that the client is still there.
      this.awaited = Number(text);
      return undefined;
    }
    this.weight += text.length;
    if (this.weight > heaviest) throw new Error('The message is too long.');
    this.held.push(text);
    if (this.held.length < this.awaited) return undefined;
    const whole = this.held.join('');
    [this.awaited, this.held, this.weight] = [0, [], 0];
    return whole;
  }
}

/** The number of a request that is not read: its sender waits for the answer to it. */
const numberIn = (text: string) => Number(/^.{0,40}"r":(\d+)/.exec(text)?.[1] ?? 0);

/** Ends the sessions that are open, by their secret ids. */
export type OpenSessions = Map<string, () => void>;

/** Speaks the store's protocol with one client, from the greeting to its farewell. */
export function serveSocket(
  socket: WebSocket,
  request: IncomingMessage,
  around: Surroundings,
  sessions: OpenSessions,
): void {
  // Who comes back names the session before. Its farewell must not undo later what the new one does.
  const before = new URL(request.url ?? '', 'http://localhost').searchParams.get('ls');
  if (before) sessions.get(before)?.();
  const session = randomUUID();
  const share = new Share(machineOf(request));
  const telling = new Telling(socket, share);
  const send = (kind: 'c' | 'd', content: object) => {
    if (socket.readyState !== socket.OPEN) return;
    const parts = inParts({ t: kind, d: content });
    const length = lengthOf(parts);
    const size = length < HEAVY ? 0 : length;
    // Small news add up, too, where nobody reads them.
    if (!share.hold('unsent', size) || telling.unread > 2 * MOST_READ) return socket.terminate();
    telling.send(parts, size ? () => share.free('unsent', size) : undefined);
  };
  const connection = new Connection(
    session,
    around,
    share,
    (a, b) => send('d', { a, b }),
    () => socket.close(1011, 'This connection failed.'),
  );
  const pieces = new Pieces();

  /** Gives a request back as long as what it is about is still being fetched. */
  const respond = (request: Request): Request | undefined => {
    const { r, a, b } = request;
    try {
      if (!connection.hasFetched(a, b)) return request;
      send('d', { r, b: { s: 'ok', d: connection.handle(a, b) } });
    } catch (error) {
      const fault = error instanceof RealtimeFault || error instanceof HttpFault ? error : undefined;
      if (!fault) console.error('The realtime store failed:', error);
      const s = error instanceof RealtimeFault ? error.status : 'error';
      send('d', { r, b: { s, d: fault?.message ?? 'Server Error' } });
    }
    return undefined;
  };

  const sayFarewell = () => {
    try {
      connection.close();
    } catch (error) {
      // Until there is room they seem to be here.
      if (error instanceof DiskFull) setTimeout(sayFarewell, ROOM_AGAIN).unref();
      else console.error('A farewell failed:', error);
    }
  };
  const leave = () => {
    if (sessions.delete(session)) sayFarewell();
  };
  sessions.set(session, () => {
    leave();
    socket.terminate();
  });

  const take = (data: string | Request): Request | undefined => {
    // What was still on its way when its sender came back is sent again.
    if (!sessions.has(session)) return undefined;
    if (typeof data !== 'string') return respond(data);
    let text: string | undefined;
    try {
      text = pieces.take(data);
      if (text === undefined) return undefined;
      if (!share.isKnown && text.length > FROM_STRANGERS) throw new TooMany();
      const { t, d } = readJson(text) as { t: string; d: Request & { t?: string } };
      if (t === 'c') {
        if (d.t === 'p') send('c', { t: 'o', d: null });
      } else return respond(d);
    } catch (error) {
      const asked = error instanceof TooMany && numberIn(text!);
      if (asked) send('d', { r: asked, b: { s: 'error', d: error.message } });
      else socket.close(1008, 'Not the protocol of this store.');
    }
    return undefined;
  };
  const waiting: (string | Request)[] = [];
  let isClosed = false;
  const takeSome = () => {
    const isRead = () => isClosed || telling.unread < MUCH_UNREAD;
    while (waiting.length && isRead()) {
      const unfinished = take(waiting.shift()!);
      if (unfinished) waiting.unshift(unfinished);
      // The rest has its turn after others'.
      if (isTimeUp()) break;
    }
    if (isClosed && !waiting.length) leave();
    else if (waiting.length && isRead()) goOn();
    else if (waiting.length) setTimeout(goOn, PAUSE);
    // Nobody fills the memory with what is still to be done.
    if (waiting.length > MOST_WAITING) socket.pause();
    else if (socket.isPaused) socket.resume();
    return true;
  };
  const goOn = () => inTurn(share.whose, takeSome);
  socket.on('message', (data) => {
    // What comes in one breath is one client's, too.
    if (waiting.push(String(data)) === 1) goOn();
  });
  // The server asks from time to time whether the client is still there.
  socket.on('pong', () => {
    try {
      connection.checkSession();
      connection.reviewListens();
    } catch (error) {
      console.error('A connection to the realtime store failed:', error);
      socket.terminate();
    }
  });
  socket.on('error', () => socket.terminate());
  socket.on('close', () => {
    isClosed = true;
    if (!waiting.length) leave();
  });
  send('c', { t: 'h', d: { ts: Date.now(), v: '5', h: request.headers.host ?? '', s: session } });
}
