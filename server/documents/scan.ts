import { MOST_READ } from '../fairness/budget';
import { inPieces, isTimeUp } from '../fairness/turns';
import { invalid } from './errors';
import type { Query } from './query';
import type { DocumentSource } from './table';
import type { Version } from './version';

/**
 * The results of a query, in order. What takes long goes on in pieces, in the turn of `whose` it is, and comes as a
 * promise; documents that change meanwhile may be missing or old.
 */
export function scan(
  query: Query,
  documents: DocumentSource,
  whose: unknown = {},
): Version[] | Promise<Version[]> {
  const reading = new Reading(query, documents, query.limit);
  const later = inPieces(whose, () => reading.advance());
  return later ? later.then(() => reading.results) : reading.results;
}

/** How many results a query has. None of them is kept. */
export async function count(query: Query, documents: DocumentSource, whose: unknown): Promise<number> {
  const reading = new Reading(query, documents, 0);
  await inPieces(whose, () => reading.advance());
  return Math.min(reading.found, query.limit);
}

export class Reading {
  found = 0;
  results: Version[] = [];
  private readonly documents: Iterator<Version>;
  private weight = 0;

  constructor(
    private readonly query: Query,
    private readonly source: DocumentSource,
    private readonly limit: number,
    /** What the results may weigh together. Some are missing then. */
    private readonly heaviest = Infinity,
  ) {
    this.documents = source.candidates(query)[Symbol.iterator]();
  }

  /** Reads for a while; true when everything is read. */
  advance(): boolean {
    for (;;) {
      const { done, value } = this.documents.next();
      if (done) break;
      if (this.query.matches(value)) this.take(value);
      if (isTimeUp()) return false;
    }
    this.cut();
    return true;
  }

  private take(version: Version): void {
    this.found++;
    this.results.push(version);
    if (this.results.length > 4 * this.limit + 1000) this.cut();
    if (this.heaviest === Infinity) return;
    this.weight += version.weight;
    if (this.weight <= this.heaviest) return;
    // Those that a limit leaves out don't count.
    this.cut();
    this.weight = weightOf(this.results);
    if (this.weight <= this.heaviest) return;
    const keepers = this.source.keepersIn?.(this.query.collection);
    const excess = new Set(excessOf(this.results, this.heaviest, keepers));
    this.results = this.results.filter((one) => !excess.has(one));
    this.weight = weightOf(this.results);
  }

  stop(): void {
    this.documents.return?.();
  }

  private cut(): void {
    this.results.sort(this.query.compare);
    if (this.results.length > this.limit) this.results.length = this.limit;
  }
}

/**
 * What has to be missing from a list that is too heavy to be read: the heaviest of what those keep there who keep the most.
 * So much that there is room again. What is nobody's counts by itself, and what is its hosts' stays as long as it can.
 */
export function excessOf(
  versions: readonly Version[],
  most: number,
  keepers: ReadonlyMap<string, string> = new Map(),
): Version[] {
  let weight = weightOf(versions);
  if (weight <= most) return [];
  const kept = new Map<string, number>();
  const shares = [...versions]
    .sort((one, other) => one.weight - other.weight)
    .map((version) => {
      const keeper = keepers.get(version.path) ?? version.path;
      const share = keeper === '' ? 0 : (kept.get(keeper) ?? 0) + version.weight;
      kept.set(keeper, share);
      return { version, share };
    })
    .sort((one, other) => one.share - other.share);
  const excess: Version[] = [];
  for (; weight > (shares.at(-1)?.share ? most / 2 : most); weight -= excess.at(-1)!.weight)
    excess.push(shares.pop()!.version);
  return excess;
}

/** What a rule looks through it reads in one piece. Nobody judges beside a hoard. */
export function* inOnePiece(versions: Iterable<Version>): Iterable<Version> {
  let weight = 0;
  for (const version of versions) {
    if ((weight += version.weight) > MOST_READ) throw invalid('There is too much in this place.');
    yield version;
  }
}

export const weightOf = (versions: Iterable<Version>): number => {
  let weight = 0;
  for (const version of versions) weight += version.weight;
  return weight;
};
