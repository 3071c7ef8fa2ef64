import type { WebSocket } from 'ws';
import { inTurn } from '../fairness/turns';
import { PIECE } from './in-parts';

interface Told {
  parts: readonly string[];
  /** How many are sent, and how far the next one is. */
  part: number;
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

  send(parts: readonly string[], sent?: () => void): void {
    const length = lengthOf(parts);
    if (!this.waiting.length && length <= PIECE) return this.socket.send(parts.join(''), sent);
    this.length += length;
    if (this.waiting.push({ parts, part: 0, at: 0, sent }) === 1) inTurn(this.share.whose, () => this.goOn());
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
    const text = told.parts[told.part]!;
    const { at } = told;
    const end = endOf(text, at + PIECE);
    if (end < text.length) told.at = end;
    else [told.part, told.at] = [told.part + 1, 0];
    const fin = told.part === told.parts.length;
    this.length -= end - at;
    this.socket.send(text.slice(at, end), { fin, binary: false }, fin ? told.sent : undefined);
    if (fin) this.waiting.shift();
    return !this.waiting.length;
  }
}

export const lengthOf = (parts: readonly string[]) => parts.reduce((sum, { length }) => sum + length, 0);

/** A sign of two halves stays whole. */
function endOf(text: string, at: number): number {
  const last = text.charCodeAt(at - 1);
  return at >= text.length ? text.length : last >= 0xd800 && last < 0xdc00 ? at - 1 : at;
}
