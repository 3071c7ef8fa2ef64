import type { Frame } from './line';

/** From so many pages on, each write costs more than a moment's wait. */
const FULL_HOUSE = 10;

/** Up to which step a page has been told, and whether its user waits for an answer. */
export interface Listener {
  toldAt: number;
  readonly acts: boolean;
}

/**
 * What the pages of a room are told of its steps. In a full house half of them hear of every other step and the other
 * half of those between: two steps in one write. Pages show everything a moment later anyway, so nobody sees it; whoever
 * has just done something hears of each step.
 */
export class News {
  step = 0;
  private before: Frame | undefined;
  private now: Frame | undefined;
  private both: Frame | undefined;

  add(changes: Frame | undefined): void {
    this.step += 1;
    this.before = this.now;
    this.now = changes;
    this.both = undefined;
  }

  /** What a page is to be told with this step, if anything. `place` is its place among so many `pages`. */
  take(page: Listener, place: number, pages: number): Frame | undefined {
    const missed = this.step - page.toldAt;
    const waits = pages >= FULL_HOUSE && !page.acts && missed < 2 && (place + this.step) % 2 === 0;
    if (waits) return undefined;
    page.toldAt = this.step;
    const { before, now } = this;
    if (missed < 2 || !before) return now;
    return now ? (this.both ??= Buffer.concat([before, now])) : before;
  }
}
