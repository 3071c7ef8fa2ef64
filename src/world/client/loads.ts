import { Emitter } from '../../engine/core';

/** Counts what is being loaded. A load that fails ends as well, so a broken file never holds up a room. */
export class Loads extends Emitter<{ progress: [finished: number, total: number]; done: [] }> {
  /** Loads under way. */
  loadAttempts = 0;
  private total = 0;

  /** Counts a load until it settles, and hands it on. */
  async track<T>(load: Promise<T>): Promise<T> {
    this.loadAttempts += 1;
    this.total += 1;
    this.tell();
    try {
      return await load;
    } finally {
      this.loadAttempts -= 1;
      this.tell();
      if (this.loadAttempts === 0) {
        this.total = 0;
        this.emit('done');
      }
    }
  }

  /** Resolves when nothing is being loaded. */
  settled(): Promise<void> {
    if (this.loadAttempts === 0) return Promise.resolve();
    return new Promise((resolve) => this.once('done', resolve));
  }

  private tell(): void {
    this.emit('progress', this.total - this.loadAttempts, this.total);
  }
}
