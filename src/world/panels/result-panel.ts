/*
 * Lays out a centred card with a text, a closing control and two buttons one below the other, and
 * passes the choice to the callbacks of its `Result`. Choosing runs the callback of that button
 * and then closes the panel; closing it otherwise runs `onClose` alone.
 */
import type { ResultButton } from '../../model/actions';
import type { Client } from '../client/client';
import { Panel, type Frame } from './panel';
import { CONTROL, glass, row, rowHeight, words } from './parts';
import { lineHeight, linesOf } from './writing';

const EDGE = 20;
const LETTERS = { size: 20 };

export interface Result {
  text: string;
  /** That it went well, and that it didn't. */
  answers: readonly [ResultButton, ResultButton];
  onSuccess?(): void;
  onFail?(): void;
  /** However it was closed; after one of the two. */
  onClose?(): void;
}

/**
 * '0xff8800' becomes '#ff8800'; a colour without that prefix stays as it is.
 */
const inCss = ({ color }: ResultButton) => color.replace(/^0x/i, '#');

/** Asks whether something was achieved. */
export class ResultPanel extends Panel {
  constructor(
    client: Client,
    private readonly result: Result,
  ) {
    super(client);
  }

  override close(): void {
    // A second call ends here, so `onClose` runs once at most.
    if (this.destroyed) return;
    super.close();
    this.result.onClose?.();
  }

  protected lay(frame: Frame): void {
    // A frame 400 wide gives a width of 368 and an inner width of 328; from 492 on it stays at
    // 460.
    const width = Math.min(460, frame.width - 32);
    const inner = width - 2 * EDGE;
    const lines = linesOf(this.result.text, inner - CONTROL - 8, LETTERS);
    const text = Math.max(CONTROL, lines.length * lineHeight(LETTERS));
    const [right, wrong] = this.result.answers;
    // Both buttons take the height of the taller one, so the rows can be placed by index alone.
    const button = Math.max(...this.result.answers.map((answer) => rowHeight(answer.text, 18, inner)));
    const height = 2 * EDGE + text + 2 * (button + 10);
    const [x, y] = [(frame.width - width) / 2, (frame.height - height) / 2];
    this.card(glass({ x, y, width, height }));
    this.closing({ x: x + EDGE, y: y + EDGE, width: inner });
    this.card(words({ x: x + EDGE, y: y + EDGE, width: inner }, lines, LETTERS));
    const choices = [
      { text: right.text, colour: inCss(right), act: () => this.result.onSuccess?.() },
      { text: wrong.text, colour: inCss(wrong), act: () => this.result.onFail?.() },
    ];
    choices.forEach(({ act, ...choice }, at) => {
      const place = { x: x + EDGE, y: y + EDGE + text + 10 + at * (button + 10), width: inner };
      // The answer goes first, since `close` reports `onClose`.
      const chosen = () => {
        act();
        this.close();
      };
      this.card(row(place, { ...choice, size: 18, align: 'center', act: chosen }));
    });
  }
}
