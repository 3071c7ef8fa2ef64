/** Counts tries by a key, such as wrong passwords for one e-mail, or bytes, and says when there were too many. */
export class Attempts {
  private static readonly everywhere = new Set<Attempts>();
  private readonly tries = new Map<string, { count: number; until: number }>();

  constructor(
    private readonly most: number,
    private readonly period: number,
    private readonly now: () => number = Date.now,
  ) {
    Attempts.everywhere.add(this);
  }

  /** For the next platform in the same process, where nobody has tried anything yet. */
  static forgetAll(): void {
    for (const { tries } of Attempts.everywhere) tries.clear();
  }

  tooMany(key: string): boolean {
    return this.of(key) >= this.most;
  }

  /** How many there were. */
  of(key: string): number {
    const entry = this.tries.get(key);
    return entry && entry.until > this.now() ? entry.count : 0;
  }

  count(key: string, times = 1): void {
    const entry = this.tries.get(key);
    if (entry && entry.until > this.now()) entry.count += times;
    else {
      this.tries.delete(key);
      this.forgetOld();
      this.tries.set(key, { count: times, until: this.now() + this.period });
    }
  }

  /** Takes tries back that turned out well. */
  forgive(key: string, times = 1): void {
    const entry = this.tries.get(key);
    if (entry) entry.count = Math.max(0, entry.count - times);
  }

  clear(key: string): void {
    this.tries.delete(key);
  }

  /** Those in front began first, and end first. */
  private forgetOld(): void {
    for (const [key, { until }] of this.tries) {
      if (until > this.now()) return;
      this.tries.delete(key);
    }
  }
}
