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

/** So far below a version lies the form of it that shows the least. */
export const LEAST = 2;

export function timeText(micros: number): string {
  const seconds = Math.floor(micros / 1_000_000);
  return textOf(seconds, micros - seconds * 1_000_000);
}

const textOf = (seconds: number, micros: number) =>
  `${secondText(seconds)}.${String(micros).padStart(6, '0')}Z`;

/** Most times that are told lie in the present second, or in a few others in which a room filled. */
const known = new Map<number, string>();

function secondText(second: number): string {
  let text = known.get(second);
  if (text === undefined) {
    text = new Date(second * 1000).toISOString().slice(0, 19);
    if (known.size >= 1000) known.clear();
    known.set(second, text);
  }
  return text;
}

/** Reads a time of the wire form in microseconds; what is finer is cut off. NaN when it is none. */
export function readTime(text: string): number {
  const { seconds, micros } = partsOf(text);
  return seconds * 1_000_000 + micros;
}

/** The one stored form of a time: these texts sort as their times do. Undefined when it is none. */
export function normalTime(text: string): string | undefined {
  const { seconds, micros } = partsOf(text);
  return Number.isNaN(seconds) ? undefined : textOf(seconds, micros);
}

/** Apart, since far years in microseconds are too long for a number. */
function partsOf(text: string): { seconds: number; micros: number } {
  // Earlier versions stored times before 1970 with a fraction below zero.
  const parts = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d)(?:\.(-?)(\d+))?(Z|[+-]\d\d:\d\d)$/.exec(text);
  const seconds = parts ? Date.parse(parts[1]! + parts[4]!) / 1000 : NaN;
  if (!(seconds >= first && seconds <= last)) return { seconds: NaN, micros: 0 };
  const micros = Number((parts![3] ?? '').slice(0, 6).padEnd(6, '0'));
  return { seconds, micros: parts![2] ? 1_000_000 - micros : micros };
}

const first = Date.parse('0001-01-01T00:00:00Z') / 1000;
const last = Date.parse('9999-12-31T23:59:59Z') / 1000;
