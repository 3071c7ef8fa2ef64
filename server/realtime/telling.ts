import type { WebSocket } from 'ws';
import { inTurn } from '../fairness/turns';

/** Characters that are sent in one go. */
const PIECE = 2 ** 18;

interface Told {
  text: string;
  /** How far it is sent. */
  at: number;
  sent?: () => void;
}

/** What one client is told, in order. Long texts go in pieces, each in its client's turn: to send them at once holds others up. */
export class Telling {
  private readonly waiting: Told[] = [];
  private length = 0;

  constructor(
    private readonly socket: WebSocket,
    /** In whose line it stands. */
    private readonly share: { readonly whose: unknown },
  ) {}

  /** Characters that the client has still to read. */
  get unread(): number {
    return this.socket.bufferedAmount + this.length;
  }

  send(text: string, sent?: () => void): void {
    if (!this.waiting.length && text.length <= PIECE) return this.socket.send(text, sent);
    this.length += text.length;
    if (this.waiting.push({ text, at: 0, sent }) === 1) inTurn(this.share.whose, () => this.goOn());
  }

  /** True when nothing waits any more. */
  private goOn(): boolean {
    if (this.socket.readyState !== this.socket.OPEN) {
      // Who has gone hears nothing more, and holds nothing.
      for (const { sent } of this.waiting.splice(0)) sent?.();
      this.length = 0;
      return true;
    }
    const told = this.waiting[0]!;
    const { text, at } = told;
    const end = endOf(text, at + PIECE);
    const fin = end === text.length;
    told.at = end;
    this.length -= end - at;
    this.socket.send(text.slice(at, end), { fin, binary: false }, fin ? told.sent : undefined);
    if (fin) this.waiting.shift();
    return !this.waiting.length;
  }
}

/** A sign of two halves stays whole. */
function endOf(text: string, at: number): number {
  const last = text.charCodeAt(at - 1);
  return at >= text.length ? text.length : last >= 0xd800 && last < 0xdc00 ? at - 1 : at;
}
