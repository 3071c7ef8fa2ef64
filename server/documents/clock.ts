/**
 * Times of writes, in microseconds, each later than the one before. Steps of four leave room below a version
 * for the reduced forms of the same document (see `version.ts`).
 */
export class Clock {
  private last = 0;

  /** The time of a new write, later also than what was stored before somebody set the machine's clock back. */
  next(stored = 0): number {
    this.last = Math.max(this.last + 4, stored + 4, Date.now() * 1000);
    return this.last;
  }
}

export function timeText(micros: number): string {
  const seconds = new Date(Math.floor(micros / 1_000_000) * 1000).toISOString().slice(0, 19);
  return `${seconds}.${String(micros % 1_000_000).padStart(6, '0')}Z`;
}

/** Reads a time of the wire form; what is finer than a microsecond is cut off. */
export function readTime(text: string): number {
  const parts = /^(.+?)(?:\.(\d+))?(Z|[+-]\d\d:\d\d)$/.exec(text);
  const seconds = parts ? Date.parse(parts[1]! + parts[3]!) : NaN;
  if (Number.isNaN(seconds)) return NaN;
  return seconds * 1000 + Number((parts![2] ?? '').slice(0, 6).padEnd(6, '0'));
}
