import type { Query } from './query';
import type { DocumentSource } from './table';
import type { Version } from './version';

/** How long one reading may keep everybody else waiting, in milliseconds. */
const slice = 5;

/**
 * The results of a query, in order. What takes long goes on in slices, one of all such readings at a time, and
 * comes as a promise; documents that change meanwhile may be missing or old. `wanted` tells whether to go on.
 */
export function scan(
  query: Query,
  documents: DocumentSource,
  wanted = () => true,
  limit = query.limit,
): Version[] | Promise<Version[]> {
  const reading = new Reading(query, documents, limit);
  if (reading.advance()) return reading.results;
  return new Promise((resolve, reject) => {
    const go = () => {
      try {
        if (!wanted()) reading.stop();
        else if (!reading.advance()) return queue(go);
        resolve(reading.results);
      } catch (error) {
        reject(error as Error);
      }
    };
    queue(go);
  });
}

const waiting: (() => void)[] = [];

function queue(go: () => void): void {
  waiting.push(go);
  if (waiting.length === 1) setImmediate(next);
}

function next(): void {
  waiting[0]!();
  waiting.shift();
  if (waiting.length) setImmediate(next);
}

class Reading {
  results: Version[] = [];
  private readonly documents: Iterator<Version>;

  constructor(
    private readonly query: Query,
    source: DocumentSource,
    private readonly limit: number,
  ) {
    this.documents = source.candidates(query)[Symbol.iterator]();
  }

  /** Reads for a while; true when everything is read. */
  advance(): boolean {
    const end = performance.now() + slice;
    for (let read = 1; ; read++) {
      const { done, value } = this.documents.next();
      if (done) break;
      if (this.query.matches(value)) this.results.push(value);
      if (this.results.length > 4 * this.limit + 1000) this.cut();
      if (read % 16 === 0 && performance.now() > end) return false;
    }
    this.cut();
    return true;
  }

  stop(): void {
    this.documents.return?.();
  }

  private cut(): void {
    this.results.sort(this.query.compare);
    if (this.results.length > this.limit) this.results.length = this.limit;
  }
}
