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
  /** There are changes. Called once, until they have caught up. */
  notify(): void;
  /** The first results took a while and are there now. */
  ready(): void;
}

/** For whom a set is read first. */
export type Asker = Pick<Share, 'whose' | 'wantsTooMuch'>;

/** What has become of a document. */
interface Update {
  after: Version | undefined;
  /** It was in the set meanwhile, and whoever wrote that shows it until they hear of it. */
  passed: boolean;
  by: readonly string[];
}
type Updates = ReadonlyMap<string, Update>;

/** The latest change of one document in a set. */
interface LogEntry {
  revision: number;
  at: number;
  /** Undefined when it belongs to the set no more. */
  version: Version | undefined;
}

/** So many queries are updated at once. The others follow in turn: nobody waits until thousands are. */
const AT_ONCE = 30;

/** How long changes are kept for those who fetch late, in milliseconds. */
const LOG_KEPT = 120_000;

/** The present results of one query or the one document of a path, shared by everybody who watches the same. */
export abstract class Live {
  readonly watchers = new Set<Watcher>();
  /** Those of them who are up to date. In a full room most aren't, and needn't be notified of each change again. */
  readonly idle = new Set<Watcher>();
  results = new Map<string, Version>();
  ready = true;
  /** Grows by one with each change. */
  revision = 0;
  /** Changes up to this revision are forgotten. */
  forgotten = 0;
  /** Answers that many get alike, by what they had before. They hold until something new happens. */
  readonly answers = new Map<string, unknown>();
  /** When changes were last sent to somebody. */
  sentAt = 0;
  /** Why there are no results, nor will be: whoever asks anew gets another set. */
  fault: unknown;
  /** Nobody else is to find it. */
  forget = () => {};
  private readonly log = new Map<string, LogEntry>();
  /** Updates that wait in the queue. */
  private queued: Map<string, Update> | undefined;

  /** The queue in which updates wait; undefined where they never do. */
  get queue(): unknown {
    return undefined;
  }

  /** About as many characters as its results hold. */
  get weight(): number {
    return weightOf(this.results.values());
  }

  /** Takes the changes at its place, now or by the queue. */
  receive(changes: ReadonlyMap<string, Change>, now: boolean): void {
    this.orFail(() => {
      const updates = this.queued ?? new Map<string, Update>();
      for (const [path, { after, passed = [], by = [] }] of changes)
        this.add(updates, path, { after, passed: passed.some((state) => this.includes(state)), by });
      if (this.queued) return;
      if (now) return this.apply(updates);
      this.queued = updates;
      inTurn(this.queue, () => {
        this.queued = undefined;
        this.orFail(() => this.apply(updates));
        return true;
      });
    });
  }

  /** Several updates of a document become one, from what was known to what is now. */
  protected add(waiting: Map<string, Update>, path: string, { after, passed, by }: Update): void {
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
   * would be. They must be told that it isn't.
   */
  protected needsRetraction({ passed, by }: Update): boolean {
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
    for (const watcher of this.watchers) isolated(() => watcher.ready());
  }

  protected abstract apply(updates: Updates): void;
  /** Whether a state of a document belongs to the set, limits aside. */
  protected abstract includes(version: Version): boolean;

  /**
   * What changed after a revision, and with which: the latest state of each document, not the history. Undefined for those
   * that left.
   */
  *since(revision: number): Iterable<[path: string, version: Version | undefined, revision: number]> {
    for (const [path, entry] of this.log)
      if (entry.revision > revision) yield [path, entry.version, entry.revision];
  }

  /**
   * The present state of a document that left. It may have changed since, and who watches other sets too must not
   * hear of its past after its present.
   */
  abstract outside(path: string): Version | undefined;

  /** What a document is in the set from now on; undefined when it is not in it. */
  protected publish(path: string, version: Version | undefined): void {
    if (version) this.results.set(path, version);
    else this.results.delete(path);
    this.record(path, version);
    if (!this.idle.size) return;
    const watchers = [...this.idle];
    this.idle.clear();
    for (const watcher of watchers) isolated(() => watcher.notify());
  }

  private record(path: string, version: Version | undefined): void {
    const at = Date.now();
    // The latest stand last.
    this.log.delete(path);
    this.log.set(path, { revision: ++this.revision, at, version });
    this.answers.clear();
    for (const [old, { revision, at: then }] of this.log) {
      if (then > at - LOG_KEPT) break;
      this.log.delete(old);
      this.forgotten = revision;
    }
  }
}

/** One watcher's fault is nobody else's: neither theirs who wrote, nor theirs who watch the same. */
function isolated(call: () => void): void {
  try {
    call();
  } catch (error) {
    console.error('Somebody who watches documents failed:', error);
  }
}

class LiveDocument extends Live {
  protected apply(updates: Updates): void {
    for (const [path, { after }] of updates) this.publish(path, after);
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
  private missed: Map<string, Update> | undefined;
  /** Reads on for a while; true when everything is read. */
  private piece = () => true;
  /** In how many queues it waits. */
  private queues = 0;

  constructor(
    protected readonly query: Query,
    protected readonly table: DocumentTable,
    private readonly most: number,
    private readonly asker?: Asker,
  ) {
    super();
    this.ready = false;
  }

  protected apply(updates: Updates): void {
    if (this.missed) for (const [path, update] of updates) this.add(this.missed, path, update);
    else this.take(updates);
  }

  protected includes(version: Version): boolean {
    return this.query.matches(version);
  }

  /** What several watch has a queue of its own: nobody waits for what another asks besides. */
  override get queue(): unknown {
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
    else void inPieces(this.queue ?? this, this.piece);
  }

  /** Whoever waits for the first results reads on in their own queue: nobody stands behind what another asked for. */
  readFor(asker: Asker): void {
    if (this.ready) return;
    this.queues++;
    void inPieces(asker.whose, () => {
      if (!asker.wantsTooMuch) return this.piece();
      if (--this.queues === 0 && !this.ready) this.fail(tooMuch());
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
  protected abstract take(updates: Updates): void;
}

class LiveQuery extends LiveResults {
  constructor(query: Query, table: DocumentTable, asker?: Asker) {
    super(query, table, Infinity, asker);
  }

  protected know(results: Version[]): void {
    for (const version of results) this.results.set(version.path, version);
  }

  protected take(updates: Updates): void {
    for (const [path, update] of updates) {
      const { after } = update;
      const inside = after !== undefined && this.query.matches(after);
      if (inside || this.results.has(path) || this.needsRetraction(update))
        this.publish(path, inside ? after : undefined);
      // Where thousands move about, nobody weighs them all at each step.
      if (inside && after.weight > LIGHT) this.trim();
    }
  }

  /** Whoever comes next gets all that is here: it stays light enough to be read. */
  private trim(): void {
    if (this.weight <= MOST_READ) return;
    const keepers = this.table.keepersIn(this.query.collection);
    for (const { path } of excessOf([...this.results.values()], MOST_READ, keepers))
      this.publish(path, undefined);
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
  /** Documents that somebody may take for results until they are told. */
  private readonly retractions = new Set<string>();

  constructor(query: Query, table: DocumentTable, asker?: Asker) {
    super(query, table, 2 * query.limit + 20, asker);
  }

  protected know(results: Version[]): void {
    this.known = results;
    this.whole = results.length < 2 * this.query.limit + 20;
  }

  protected take(updates: Updates): void {
    const { query } = this;
    this.known = this.known.filter(({ path }) => !updates.has(path));
    for (const [path, update] of updates) {
      const { after } = update;
      if (this.needsRetraction(update)) this.retractions.add(path);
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
    for (const left of [...this.results.keys()]) if (!now.has(left)) this.publish(left, undefined);
    for (const [path, version] of now)
      if (this.results.get(path)?.updated !== version.updated) this.publish(path, version);
    for (const path of this.retractions) if (!now.has(path)) this.publish(path, undefined);
    this.retractions.clear();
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

  /** Takes what was stored together; each watched set is updated once. */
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
        live.receive(latest, live.queue === undefined || ++many <= AT_ONCE);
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
  /** The last revision of the set that they know. */
  seen = 0;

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
    this.seen = this.live.revision;
    this.live.idle.add(this.watcher);
  }

  end(): void {
    const { live, watcher } = this;
    live.watchers.delete(watcher);
    live.idle.delete(watcher);
    if (!live.watchers.size) live.forget();
  }
}
