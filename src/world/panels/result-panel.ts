import type { Client } from '../client/client';
import { Panel, type Frame } from './panel';
import { CONTROL, glass, row, rowHeight, words } from './parts';
import { lineHeight, linesOf } from './writing';

const EDGE = 20;
const LETTERS = { size: 20 };

export interface Result {
  text: string;
  onSuccess?(): void;
  onFail?(): void;
  /** However it was closed; after one of the two. */
  onClose?(): void;
}

/** Asks whether something was achieved. */
export class ResultPanel extends Panel {
  constructor(
    client: Client,
    private readonly result: Result,
  ) {
    super(client);
  }

  override close(): void {
    if (this.destroyed) return;
    super.close();
    this.result.onClose?.();
  }

  protected lay(frame: Frame): void {
    const width = Math.min(460, frame.width - 32);
    const inner = width - 2 * EDGE;
    const lines = linesOf(this.result.text, inner - CONTROL - 8, LETTERS);
    const text = Math.max(CONTROL, lines.length * lineHeight(LETTERS));
    const button = rowHeight(this.word('success'), 18, inner);
    const height = 2 * EDGE + text + 2 * (button + 10);
    const [x, y] = [(frame.width - width) / 2, (frame.height - height) / 2];
    this.card(glass({ x, y, width, height }));
    this.closing({ x: x + EDGE, y: y + EDGE, width: inner });
    this.card(words({ x: x + EDGE, y: y + EDGE, width: inner }, lines, LETTERS));
    const choices = [
      { text: this.word('success'), isMain: true, act: () => this.result.onSuccess?.() },
      { text: this.word('fail'), act: () => this.result.onFail?.() },
    ];
    choices.forEach(({ act, ...choice }, at) => {
      const place = { x: x + EDGE, y: y + EDGE + text + 10 + at * (button + 10), width: inner };
      const chosen = () => {
        act();
        this.close();
      };
      this.card(row(place, { ...choice, size: 18, align: 'center', act: chosen }));
    });
  }
}
