import { MOST_READ, type Share } from '../fairness/budget';
import { inPieces, inTurn } from '../fairness/turns';
import type { Change } from './drafts';
import { tooMuch } from './errors';
import { collectionOf } from './paths';
import type { Query } from './query';
import { excessOf, Reading, weightOf } from './scan';
import type { DocumentTable } from './table';
import type { Version } from './version';

export interface Watcher {
  /** The person who watches. */
  readonly whose?: string;
  /** There is news. They hear no more of it until they have caught up. */
  stirred(): void;
  /** The first results took a while and are there now. */
  ready(): void;
}

/** For whom a set is read first. */
export type Asker = Pick<Share, 'whose' | 'wantsTooMuch'>;

/** What has become of a document. */
interface Heard {
  after: Version | undefined;
  /** It was in the set meanwhile, and whoever wrote that shows it until they hear of it. */
  passed: boolean;
  by: readonly string[];
}
type Changes = ReadonlyMap<string, Heard>;

/** The latest news of one document. */
interface News {
  /** Its place in the row of all news of the set. */
  turn: number;
  at: number;
  /** Undefined when it belongs to the set no more. */
  version: Version | undefined;
}

/** So many queries hear of a change at once. The others do in turn: nobody waits until thousands have heard. */
const AT_ONCE = 30;

/** How long news are kept for those who fetch late, in milliseconds. */
const memory = 120_000;

/** The present results of one query or the one document of a path, shared by everybody who watches the same. */
export abstract class Live {
  readonly watchers = new Set<Watcher>();
  /** Those of them who know all news. In a full room most don't, and each change would stir them again. */
  readonly calm = new Set<Watcher>();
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
  /** Why there are no results, nor will be: whoever asks anew gets another set. */
  fault: unknown;
  /** Nobody else is to find it. */
  forget = () => {};
  private readonly news = new Map<string, News>();
  /** Changes of which it hears in its turn. */
  private late: Map<string, Heard> | undefined;

  /** In whose turn it may hear of changes; undefined where that is always at once. */
  get line(): unknown {
    return undefined;
  }

  /** About as many characters as its results hold. */
  get weight(): number {
    return weightOf(this.results.values());
  }

  /** Hears of changes at its place, now or in its turn. */
  hear(changes: ReadonlyMap<string, Change>, now: boolean): void {
    this.orFail(() => {
      const heard = this.late ?? new Map<string, Heard>();
      for (const [path, { after, passed = [], by = [] }] of changes)
        this.add(heard, path, { after, passed: passed.some((state) => this.includes(state)), by });
      if (this.late) return;
      if (now) return this.apply(heard);
      this.late = heard;
      inTurn(this.line, () => {
        this.late = undefined;
        this.orFail(() => this.apply(heard));
        return true;
      });
    });
  }

  /** What waits is told as one change from what was known to what is now. */
  protected add(waiting: Map<string, Heard>, path: string, { after, passed, by }: Heard): void {
    const earlier = waiting.get(path);
    const was = earlier && (earlier.passed || (earlier.after && this.includes(earlier.after)));
    waiting.set(path, {
      after,
      passed: passed || Boolean(was),
      by: earlier ? [...new Set([...earlier.by, ...by])] : by,
    });
  }

  /**
   * Whether somebody who watches may show a document that isn't in the set: they wrote it, perhaps into an old copy which
   * would be.
   */
  protected isOwed({ passed, by }: Heard): boolean {
    if (passed || !by.length) return passed;
    for (const { whose } of this.watchers) if (whose !== undefined && by.includes(whose)) return true;
    return false;
  }

  /** A set that missed something would be wrong for good. */
  protected orFail(work: () => void): void {
    try {
      work();
    } catch (error) {
      this.fail(error);
    }
  }

  protected fail(error: unknown): void {
    this.fault = error;
    this.forget();
    this.settle();
  }

  /** There are results now, or there never will be. */
  protected settle(): void {
    this.ready = true;
    for (const watcher of this.watchers) apart(() => watcher.ready());
  }

  protected abstract apply(changes: Changes): void;
  /** Whether a state of a document belongs to the set, limits aside. */
  protected abstract includes(version: Version): boolean;

  /** What happened after a turn: the latest state of each document, not the history. Undefined for those that left. */
  *since(turn: number): Iterable<[path: string, version: Version | undefined]> {
    for (const [path, { turn: then, version }] of this.news) if (then > turn) yield [path, version];
  }

  /**
   * The present state of a document that left. It may have changed since, and who watches other sets too must not
   * hear of its past after its present.
   */
  abstract outside(path: string): Version | undefined;

  /** What a document is in the set from now on; undefined when it is not in it. */
  protected tell(path: string, version: Version | undefined): void {
    if (version) this.results.set(path, version);
    else this.results.delete(path);
    this.note(path, version);
    if (!this.calm.size) return;
    const stirred = [...this.calm];
    this.calm.clear();
    for (const watcher of stirred) apart(() => watcher.stirred());
  }

  private note(path: string, version: Version | undefined): void {
    const at = Date.now();
    // The latest stand last.
    this.news.delete(path);
    this.news.set(path, { turn: ++this.turn, at, version });
    this.answers.clear();
    for (const [old, { turn, at: then }] of this.news) {
      if (then > at - memory) break;
      this.news.delete(old);
      this.forgotten = turn;
    }
  }
}

/** One watcher's fault is nobody else's: neither theirs who wrote, nor theirs who watch the same. */
function apart(tell: () => void): void {
  try {
    tell();
  } catch (error) {
    console.error('Somebody who watches documents failed:', error);
  }
}

class LiveDocument extends Live {
  protected apply(changes: Changes): void {
    for (const [path, { after }] of changes) this.tell(path, after);
  }

  protected includes(): boolean {
    return true;
  }

  outside(): undefined {
    return undefined;
  }
}

/** Results that are read from the table, perhaps in several slices while documents change. */
abstract class LiveResults extends Live {
  /** What changed since the reading began. */
  private missed: Map<string, Heard> | undefined;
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

  protected apply(changes: Changes): void {
    if (this.missed) for (const [path, heard] of changes) this.add(this.missed, path, heard);
    else this.take(changes);
  }

  protected includes(version: Version): boolean {
    return this.query.matches(version);
  }

  /** What several watch has a line of its own: nobody waits for what another asks besides. */
  override get line(): unknown {
    return this.asker && (this.watchers.size > 1 ? this : this.asker.whose);
  }

  outside(path: string): Version | undefined {
    return this.table.get(path);
  }

  begin(): void {
    this.orFail(() => this.read());
  }

  protected read(): void {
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
    else void inPieces(this.line ?? this, this.piece);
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

  private finish(results: Version[]): void {
    const missed = this.missed!;
    this.missed = undefined;
    this.know(results);
    this.take(missed);
    if (!this.ready && !this.missed) this.settle();
  }

  /** Takes all results anew, as they were a moment ago. */
  protected abstract know(results: Version[]): void;
  protected abstract take(changes: Changes): void;
}

class LiveQuery extends LiveResults {
  constructor(query: Query, table: DocumentTable, asker?: Asker) {
    super(query, table, Infinity, asker);
  }

  protected know(results: Version[]): void {
    for (const version of results) this.results.set(version.path, version);
  }

  protected take(changes: Changes): void {
    for (const [path, heard] of changes) {
      const { after } = heard;
      const inside = after !== undefined && this.query.matches(after);
      if (inside || this.results.has(path) || this.isOwed(heard)) this.tell(path, inside ? after : undefined);
      // Where thousands move about, nobody weighs them all at each step.
      if (inside && after.weight > LIGHT) this.lighten();
    }
  }

  /** Whoever comes next gets all that is here: it stays light enough to be read. */
  private lighten(): void {
    if (this.weight <= MOST_READ) return;
    const keepers = this.table.keepersIn(this.query.collection);
    for (const { path } of excessOf([...this.results.values()], MOST_READ, keepers))
      this.tell(path, undefined);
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
  /** Documents that somebody may take for results until they hear of them. */
  private readonly owed = new Set<string>();

  constructor(query: Query, table: DocumentTable, asker?: Asker) {
    super(query, table, 2 * query.limit + 20, asker);
  }

  protected know(results: Version[]): void {
    this.known = results;
    this.whole = results.length < 2 * this.query.limit + 20;
  }

  protected take(changes: Changes): void {
    const { query } = this;
    this.known = this.known.filter(({ path }) => !changes.has(path));
    for (const [path, heard] of changes) {
      const { after } = heard;
      if (this.isOwed(heard)) this.owed.add(path);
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
    for (const left of [...this.results.keys()]) if (!now.has(left)) this.tell(left, undefined);
    for (const [path, version] of now)
      if (this.results.get(path)?.updated !== version.updated) this.tell(path, version);
    for (const path of this.owed) if (!now.has(path)) this.tell(path, undefined);
    this.owed.clear();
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
    let live = this.byKey.get(path);
    if (!live) {
      const version = this.table.get(path);
      live = this.open(path, path, new LiveDocument());
      if (version) live.results.set(path, version);
    }
    return new Watch(live, watcher);
  }

  /** `key` tells queries apart: equal ones share their results. */
  watchQuery(key: string, query: Query, watcher: Watcher, asker?: Asker): Watch {
    let live = this.byKey.get(key) as LiveResults | undefined;
    if (!live) {
      const Kind = query.limit === Infinity ? LiveQuery : LiveWindow;
      live = this.open(key, query.collection, new Kind(query, this.table, asker));
      live.begin();
    } else if (asker) live.readFor(asker);
    return new Watch(live, watcher);
  }

  /** Takes what was stored together; each watched set hears of it once. */
  apply(changes: readonly Change[]): void {
    const concerned = new Map<string, Map<string, Change>>();
    for (const change of changes) {
      const { path } = change;
      for (const place of [collectionOf(path), path]) {
        if (!this.byPlace.has(place)) continue;
        const there = concerned.get(place);
        if (there) there.set(path, change);
        else concerned.set(place, new Map([[path, change]]));
      }
    }
    let many = 0;
    for (const [place, latest] of concerned)
      for (const live of [...(this.byPlace.get(place) ?? [])])
        live.hear(latest, live.line === undefined || ++many <= AT_ONCE);
  }

  private open<Kind extends Live>(key: string, place: string, live: Kind): Kind {
    this.byKey.set(key, live);
    const there = this.byPlace.get(place);
    if (there) there.add(live);
    else this.byPlace.set(place, new Set([live]));
    live.forget = () => {
      if (this.byKey.get(key) !== live) return;
      this.byKey.delete(key);
      const beside = this.byPlace.get(place)!;
      beside.delete(live);
      if (!beside.size) this.byPlace.delete(place);
    };
    return live;
  }
}

/** One watcher's look at a set. */
export class Watch {
  /** The last turn of the set of which they know. */
  heard = 0;

  /** Comes last: a watcher is told of what happens from now on, and sees in the set what there is. */
  constructor(
    readonly live: Live,
    private readonly watcher: Watcher,
  ) {
    live.watchers.add(watcher);
    this.catchUp();
  }

  /** They know all that there is, and are told when there is more. */
  catchUp(): void {
    this.heard = this.live.turn;
    this.live.calm.add(this.watcher);
  }

  end(): void {
    const { live, watcher } = this;
    live.watchers.delete(watcher);
    live.calm.delete(watcher);
    if (!live.watchers.size) live.forget();
  }
}
