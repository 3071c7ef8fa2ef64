/** Counts tries by a key, such as wrong passwords for one e-mail, and says when there were too many. */
export class Attempts {
  private readonly tries = new Map<string, { count: number; until: number }>();

  constructor(
    private readonly most: number,
    private readonly period: number,
    private readonly now: () => number = Date.now,
  ) {}

  tooMany(key: string): boolean {
    const entry = this.tries.get(key);
    return entry !== undefined && entry.until > this.now() && entry.count >= this.most;
  }

  count(key: string): void {
    const entry = this.tries.get(key);
    if (entry && entry.until > this.now()) entry.count++;
    else {
      this.forgetOld();
      this.tries.set(key, { count: 1, until: this.now() + this.period });
    }
  }

  /** Takes one try back that turned out well. */
  forgive(key: string): void {
    const entry = this.tries.get(key);
    if (entry && entry.count > 0) entry.count--;
  }

  clear(key: string): void {
    this.tries.delete(key);
  }

  private forgetOld(): void {
    if (this.tries.size < 10_000) return;
    for (const [key, { until }] of this.tries) if (until <= this.now()) this.tries.delete(key);
  }
}
