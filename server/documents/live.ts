import { MOST_READ, type Share } from '../fairness/budget';
import { inPieces, inTurn } from '../fairness/turns';
import type { Change } from './commits';
import { tooMuch } from './errors';
import { collectionOf } from './paths';
import type { Query } from './query';
import { excessOf, Reading, weightOf } from './scan';
import type { DocumentTable } from './table';
import type { Version } from './version';

export interface Watcher {
  /** How a document stands to the watched set: its present state, and whether it belongs. */
  heard(path: string, version: Version | undefined, inside: boolean): void;
  /** The first results took a while and are there now. */
  ready(): void;
}

/** For whom a set is read first. */
export type Asker = Pick<Share, 'whose' | 'wantsTooMuch'>;

/** The latest news of one document. */
interface News {
  /** Its place in the row of all news of the set. */
  turn: number;
  at: number;
  version: Version | undefined;
  inside: boolean;
}

/** So many queries hear of a change at once. The others do in turn: nobody waits until thousands have heard. */
const AT_ONCE = 30;

/** How long news are kept for those who fetch late, in milliseconds. */
const memory = 120_000;

/** The present results of one query or the one document of a path, shared by everybody who watches the same. */
export abstract class Live {
  readonly watchers = new Set<Watcher>();
  results = new Map<string, Version>();
  ready = true;
  /** How many news there were. */
  turn = 0;
  /** News up to this one are forgotten. */
  forgotten = 0;
  /** Answers that many get alike, by what they had before. They hold until something new happens. */
  readonly answers = new Map<string, unknown>();
  /** When news last went out to somebody. */
  told = 0;
  /** Why there are no results. */
  fault: unknown;
  private readonly news = new Map<string, News>();
  /** Changes of which it hears in its turn. */
  private late: ReadonlyMap<string, Version | undefined> | undefined;

  /** In whose turn it may hear of changes; undefined where that is always at once. */
  get line(): unknown {
    return undefined;
  }

  /** About as many characters as its results hold. */
  get weight(): number {
    return weightOf(this.results.values());
  }

  /** Hears of the latest states of documents at its place, now or in its turn. */
  hear(changes: ReadonlyMap<string, Version | undefined>, now: boolean): void {
    if (this.late) this.late = new Map([...this.late, ...changes]);
    else if (now) this.apply(changes);
    else {
      this.late = changes;
      inTurn(this.line, () => {
        const { late } = this;
        this.late = undefined;
        this.apply(late!);
        return true;
      });
    }
  }

  protected abstract apply(changes: ReadonlyMap<string, Version | undefined>): void;

  /** What happened after a turn: the latest state of each document, not the history. */
  *since(turn: number): Iterable<[path: string, version: Version | undefined, inside: boolean]> {
    for (const [path, { turn: then, version, inside }] of this.news)
      if (then > turn) yield [path, inside ? version : this.outside(path), inside];
  }

  /**
   * The present state of a document that left. It may have changed since, and who watches other sets too must not
   * hear of its past after its present.
   */
  protected abstract outside(path: string): Version | undefined;

  protected tell(path: string, version: Version | undefined, inside: boolean): void {
    if (inside) this.results.set(path, version!);
    else this.results.delete(path);
    this.note(path, version, inside);
    for (const watcher of this.watchers) {
      // Whoever wrote has nothing to do with those who listen.
      try {
        watcher.heard(path, version, inside);
      } catch (error) {
        console.error(`A listener to ${path} failed:`, error);
      }
    }
  }

  private note(path: string, version: Version | undefined, inside: boolean): void {
    const at = Date.now();
    // The latest stand last.
    this.news.delete(path);
    this.news.set(path, { turn: ++this.turn, at, version, inside });
    this.answers.clear();
    for (const [old, { turn, at: then }] of this.news) {
      if (then > at - memory) break;
      this.news.delete(old);
      this.forgotten = turn;
    }
  }
}

class LiveDocument extends Live {
  apply(changes: ReadonlyMap<string, Version | undefined>): void {
    for (const [path, after] of changes) this.tell(path, after, after !== undefined);
  }

  protected outside(): undefined {
    return undefined;
  }
}

/** Results that are read from the table, perhaps in several slices while documents change. */
abstract class LiveResults extends Live {
  /** What changed since the reading began. */
  private missed: Map<string, Version | undefined> | undefined;
  /** Reads on for a while; true when everything is read. */
  private piece = () => true;
  /** In how many lines it waits. */
  private lines = 0;

  constructor(
    protected readonly query: Query,
    protected readonly table: DocumentTable,
    private readonly most: number,
    private readonly asker?: Asker,
  ) {
    super();
    this.ready = false;
  }

  apply(changes: ReadonlyMap<string, Version | undefined>): void {
    if (this.missed) for (const [path, after] of changes) this.missed.set(path, after);
    else this.take(changes);
  }

  /** What several watch has a line of its own: nobody waits for what another asks besides. */
  override get line(): unknown {
    return this.asker && (this.watchers.size > 1 ? this : this.asker.whose);
  }

  protected outside(path: string): Version | undefined {
    return this.table.get(path);
  }

  read(): void {
    this.missed = new Map();
    // Once it was there, it is everybody's.
    const asker = this.ready ? undefined : this.asker;
    const reading = new Reading(this.query, this.table, this.most, MOST_READ);
    let begun = false;
    let done = false;
    this.piece = () => {
      if (done) return true;
      done = begun && !this.watchers.size;
      begun = true;
      if (done) reading.stop();
      else
        try {
          done = reading.advance();
          if (done) this.finish(reading.results);
        } catch (error) {
          done = true;
          this.fail(error);
        }
      return done;
    };
    if (asker) this.readFor(asker);
    else void inPieces(this, this.piece);
  }

  /** Whoever waits for the first results reads on in their own line: nobody stands behind what another asked for. */
  readFor(asker: Asker): void {
    if (this.ready) return;
    this.lines++;
    void inPieces(asker.whose, () => {
      if (!asker.wantsTooMuch) return this.piece();
      if (--this.lines === 0 && !this.ready) this.fail(tooMuch());
      return true;
    });
  }

  private fail(error: unknown): void {
    this.fault = error;
    this.ready = true;
    for (const watcher of this.watchers) watcher.ready();
  }

  private finish(results: Version[]): void {
    const missed = this.missed!;
    this.missed = undefined;
    this.begin(results);
    this.take(missed);
    if (this.ready || this.missed) return;
    this.ready = true;
    for (const watcher of this.watchers) watcher.ready();
  }

  /** Takes all results anew, as they were a moment ago. */
  protected abstract begin(results: Version[]): void;
  protected abstract take(changes: ReadonlyMap<string, Version | undefined>): void;
}

class LiveQuery extends LiveResults {
  constructor(query: Query, table: DocumentTable, asker?: Asker) {
    super(query, table, Infinity, asker);
  }

  protected begin(results: Version[]): void {
    for (const version of results) this.results.set(version.path, version);
  }

  protected take(changes: ReadonlyMap<string, Version | undefined>): void {
    for (const [path, after] of changes) {
      const inside = after !== undefined && this.query.matches(after);
      if (inside || this.results.has(path)) this.tell(path, after, inside);
      // Where thousands move about, nobody weighs them all at each step.
      if (inside && after.weight > LIGHT) this.lighten();
    }
  }

  /** Whoever comes next gets all that is here: it stays light enough to be read. */
  private lighten(): void {
    if (this.weight <= MOST_READ) return;
    for (const version of excessOf([...this.results.values()], MOST_READ))
      this.tell(version.path, version, false);
  }
}

/** Most records of people, and where they stand, weigh less. */
const LIGHT = 2000;

/**
 * A query with a limit: whoever leaves the window makes room for a document that did not change. Some that wait
 * behind the window are known too, so that the collection is read again only when many have left.
 */
class LiveWindow extends LiveResults {
  /** In order: the window, then those behind it. */
  declare private known: Version[];
  /** Nothing lies behind the known ones. */
  declare private whole: boolean;

  constructor(query: Query, table: DocumentTable, asker?: Asker) {
    super(query, table, 2 * query.limit + 20, asker);
  }

  protected begin(results: Version[]): void {
    this.known = results;
    this.whole = results.length < 2 * this.query.limit + 20;
  }

  protected take(changes: ReadonlyMap<string, Version | undefined>): void {
    const { query } = this;
    this.known = this.known.filter(({ path }) => !changes.has(path));
    for (const after of changes.values()) {
      if (!after || !query.matches(after)) continue;
      const place = placeOf(after, this.known, query);
      if (place < this.known.length || this.whole) this.known.splice(place, 0, after);
    }
    if (this.known.length < query.limit && !this.whole) return this.read();
    if (this.known.length > 4 * query.limit + 40) {
      this.known.length = 2 * query.limit + 20;
      this.whole = false;
    }
    this.show();
  }

  private show(): void {
    const now = new Map(this.known.slice(0, this.query.limit).map((version) => [version.path, version]));
    for (const left of [...this.results.keys()])
      if (!now.has(left)) this.tell(left, this.table.get(left), false);
    for (const [path, version] of now)
      if (this.results.get(path)?.updated !== version.updated) this.tell(path, version, true);
  }
}

/** Where a document belongs among others in order. */
function placeOf(version: Version, sorted: readonly Version[], query: Query): number {
  let [from, to] = [0, sorted.length];
  while (from < to) {
    const middle = (from + to) >> 1;
    if (query.compare(sorted[middle]!, version) < 0) from = middle + 1;
    else to = middle;
  }
  return from;
}

/** All watched sets, found by the collection or document whose changes concern them. */
export class LiveSets {
  private readonly byKey = new Map<string, Live>();
  private readonly byPlace = new Map<string, Set<Live>>();

  constructor(private readonly table: DocumentTable) {}

  watchDocument(path: string, watcher: Watcher): Watch {
    return this.watch(path, path, watcher, () => {
      const live = new LiveDocument();
      const version = this.table.get(path);
      if (version) live.results.set(path, version);
      return live;
    });
  }

  /** `key` tells queries apart: equal ones share their results. */
  watchQuery(key: string, query: Query, watcher: Watcher, asker?: Asker): Watch {
    const isNew = !this.byKey.has(key);
    const watch = this.watch(key, query.collection, watcher, () => {
      const live = new (query.limit === Infinity ? LiveQuery : LiveWindow)(query, this.table, asker);
      live.read();
      return live;
    });
    if (asker && !isNew) (watch.live as LiveResults).readFor(asker);
    return watch;
  }

  /** Takes what was stored together; each watched set hears of it once. */
  apply(changes: readonly Change[]): void {
    const concerned = new Map<string, Map<string, Version | undefined>>();
    for (const { path, after } of changes) {
      for (const place of [collectionOf(path), path]) {
        if (!this.byPlace.has(place)) continue;
        const there = concerned.get(place);
        if (there) there.set(path, after);
        else concerned.set(place, new Map([[path, after]]));
      }
    }
    let many = 0;
    for (const [place, latest] of concerned) {
      for (const live of [...(this.byPlace.get(place) ?? [])]) {
        try {
          live.hear(latest, live.line === undefined || ++many <= AT_ONCE);
        } catch (error) {
          console.error('A live query failed:', error);
        }
      }
    }
  }

  private watch(key: string, place: string, watcher: Watcher, open: () => Live): Watch {
    let live = this.byKey.get(key);
    if (!live) {
      live = open();
      this.byKey.set(key, live);
      const there = this.byPlace.get(place);
      if (there) there.add(live);
      else this.byPlace.set(place, new Set([live]));
    }
    live.watchers.add(watcher);
    return { live, end: () => this.unwatch(live, key, place, watcher) };
  }

  private unwatch(live: Live, key: string, place: string, watcher: Watcher): void {
    live.watchers.delete(watcher);
    if (live.watchers.size || this.byKey.get(key) !== live) return;
    this.byKey.delete(key);
    const there = this.byPlace.get(place);
    there?.delete(live);
    if (!there?.size) this.byPlace.delete(place);
  }
}

export interface Watch {
  live: Live;
  end(): void;
}
