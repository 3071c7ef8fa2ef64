import type { Point } from './places';

/** A finger stays for longer, in milliseconds. */
const TOUCH = 15;

/**
 * How the last press came about. Programs and devices that press for somebody do it in no time, where they have found
 * something; only people are already about to press when it comes.
 */
export class Hand {
  at: Point = { x: 0, y: 0 };
  begun = 0;
  private ended = 0;
  private moves = 0;
  private steps = 0;

  constructor() {
    const passive = { capture: true, passive: true };
    addEventListener('pointermove', () => this.moves++, passive);
    addEventListener('pointerdown', (event) => this.begin(event), passive);
    addEventListener('pointerup', ({ timeStamp }) => (this.ended = timeStamp), passive);
  }

  isHasty(by: string): boolean {
    return by === 'touch' ? this.ended - this.begun > TOUCH : this.steps !== 1;
  }

  private begin(event: PointerEvent): void {
    this.at = { x: event.clientX, y: event.clientY };
    this.begun = event.timeStamp;
    [this.steps, this.moves] = [this.moves, 0];
  }
}
