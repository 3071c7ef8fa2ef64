import type { Frame } from './line';

/** From so many pages on, each write costs more than a moment's wait. */
const FULL_HOUSE = 10;

/** Up to which step a page has been told, whether its user waits for an answer, and where their figure is. */
export interface Listener {
  toldAt: number;
  readonly acts: boolean;
  readonly at?: { readonly x: number; readonly y: number } | undefined;
}

/**
 * What the pages of a room are told of its steps. In a full house half of them hear of every other step and the other
 * half of those between: two steps in one write. Whoever stands beside somebody who does something, or has just done
 * something themselves, hears of it at once.
 */
export class News {
  step = 0;
  private before: Frame | undefined;
  private now: Frame | undefined;
  private both: Frame | undefined;
  private scenes: readonly number[] = [];

  /** `near` is how far one stands from what one hears of at once. */
  constructor(private readonly near: number) {}

  /** `scenes` tells where the changes happened, x and y of one after the other. */
  add(changes: Frame | undefined, scenes: readonly number[]): void {
    this.step += 1;
    this.before = this.now;
    this.now = changes;
    this.both = undefined;
    this.scenes = scenes;
  }

  /** What a page is to be told with this step, if anything. `place` is its place among so many `pages`. */
  take(page: Listener, place: number, pages: number): Frame | undefined {
    const missed = this.step - page.toldAt;
    const mayWait = pages >= FULL_HOUSE && !page.acts && missed < 2 && (place + this.step) % 2 === 0;
    if (mayWait && !this.isBeside(page)) return undefined;
    page.toldAt = this.step;
    const { before, now } = this;
    if (missed < 2 || !before) return now;
    return now ? (this.both ??= Buffer.concat([before, now])) : before;
  }

  private isBeside({ at }: Listener): boolean {
    const { scenes, near } = this;
    if (!at) return false;
    for (let i = 0; i < scenes.length; i += 2)
      if (Math.abs(scenes[i]! - at.x) < near && Math.abs(scenes[i + 1]! - at.y) < near) return true;
    return false;
  }
}
