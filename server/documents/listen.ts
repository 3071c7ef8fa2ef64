import type { Share } from '../fairness/budget';
import { inPieces, inTurn, isTimeUp } from '../fairness/turns';
import type { Wake } from './channel';
import { timeText, type Clock } from './clock';
import { faultOf, invalid, tooMuch, type DocumentFault } from './errors';
import { whole, type View } from './access';
import { gathering } from './beat';
import { areTexts } from './form';
import type { Grounds, Right } from './grounds';
import { numbered, type Numbered } from './numbered';
import type { Live, LiveSets, Watch, Watcher } from './live';
import type { Version } from './version';
import { documentPath, splitName } from './paths';
import { readQuery, type Query, type StructuredQuery } from './query';

interface Target {
  targetId: number;
  query?: { parent: string; structuredQuery: StructuredQuery };
  documents?: { documents?: string[] };
  resumeToken?: string;
  readTime?: string;
}
export interface ListenMessage {
  addTarget?: Target;
  removeTarget?: number;
}

interface Listened {
  id: number;
  right: Right;
  /** The name of the project's documents in the client's words. */
  root: string;
  watch: Watch;
  view: View;
  /** How it looks to them now. Throws when they may read there no more. */
  look: () => View;
  /** A single document, whose absence is told too. */
  document?: string;
  /** Of which others are the results. */
  collection?: string;
  /** Not all of its first results were sent yet. */
  fresh: boolean;
  /** What is still to be sent of them, once the first were. */
  rest?: Iterator<string>;
  /** Some of the latest news were sent, and others not yet. */
  midway?: boolean;
  /** What it counts in the client's share, once its results are there. */
  weight?: number;
}

/** An answer that many get alike, and up to which revision it tells the news. */
interface Shared {
  answer: Numbered;
  seen: number;
}

/** So many characters go out in one turn. */
const PIECE = 400_000;

/** How often it is looked whether a client may still read what it watches, in milliseconds. */
const RECHECK = 8000;

/** Who listens. */
export interface Reader {
  /** Throws when they may not read there; else tells how documents look to them. */
  viewOf(path: string, query?: Query): View;
  /** Throws when their session is over. */
  check(): void;
  /** What they have written in a collection a moment ago. */
  wrote?(collection: string): string[];
}

/** What one client watches, and what it has not heard of yet. */
export class ListenStream {
  readonly tellsOnce = false;
  private readonly targets = new Map<number, Listened>();
  /** Requests that wait for their turn. */
  private readonly asked: ListenMessage[] = [];
  /** Answers to single requests and first results, in order. */
  private texts: string[] = [];
  /** How many characters of documents are among them. */
  private size = 0;
  private changed = false;
  /** What is watched by rights of which nobody knows whether they still hold: nothing of it is told before. */
  private readonly doubtful = new Set<number>();
  /** More comes in the client's turn. */
  private waits = false;
  /** When it was last looked what they may read. */
  private checked = performance.now();

  constructor(
    private readonly sets: LiveSets,
    private readonly clock: Clock,
    private readonly reader: Reader,
    readonly share: Share,
    /** Called when there is something to fetch; `urgent` when a request waits for it. */
    private readonly wake: Wake,
    private readonly grounds: Grounds,
  ) {}

  receive(message: ListenMessage): void {
    if (this.asked.push(message) === 1) void inPieces(this.share.whose, () => this.answerSome());
  }

  private answerSome(): boolean {
    for (let message; (message = this.asked.shift());) {
      if (message.removeTarget !== undefined) this.remove(message.removeTarget);
      else if (message.addTarget) this.add(message.addTarget);
      if (isTimeUp()) break;
    }
    this.wake(true);
    return !this.asked.length;
  }

  /** What is due, as JSON texts. The message that makes the client show it comes when all first results are there. */
  take(): string[] {
    const fault = this.sessionFault();
    // The client comes back with a fresh session, and gets the state of then.
    if (fault) {
      this.end();
      return [JSON.stringify({ error: fault.wire })];
    }
    if (this.changed && !this.waits) this.tell();
    const { texts } = this;
    this.texts = [];
    this.size = 0;
    return texts;
  }

  private sessionFault(): DocumentFault | undefined {
    try {
      this.reader.check();
    } catch (error) {
      return faultOf(error);
    }
    return undefined;
  }

  private tell(): void {
    if (!this.showSome()) return this.goOnInTurn();
    const time = timeText(this.clock.next());
    this.texts.push(targetChange({ readTime: time, resumeToken: tokenOf(time) }));
    this.changed = false;
  }

  private goOnInTurn(): void {
    this.waits = true;
    inTurn(this.share.whose, () => {
      this.waits = false;
      // Sending it takes as long as reading it did, and belongs to the same turn.
      this.wake(true, true);
      return true;
    });
  }

  /** Sends what is due as far as there is room; false while there is more. */
  private showSome(): boolean {
    for (const id of this.doubtful) {
      const target = this.targets.get(id);
      this.doubtful.delete(id);
      if (target) this.orEnd(target, () => this.review(target));
    }
    if (!this.showFirst()) return false;
    const time = timeText(this.clock.next());
    for (const target of this.targets.values()) {
      if (this.size > PIECE) return false;
      this.orEnd(target, () => this.tellNews(target, time));
      if (this.isBehind(target)) return false;
    }
    return true;
  }

  /**
   * The same answer for all who watch one query alike and heard of it at the same time: in a full room these
   * are hundreds, many times a second. Undefined when this client needs one of its own.
   */
  takeShared(after: number): Numbered | undefined {
    const [target, ...others] = this.targets.values();
    if (!target || others.length || this.texts.length || !this.changed || this.doubtful.size)
      return undefined;
    const { fresh, id, root, view, watch } = target;
    const { live } = watch;
    if (fresh || view !== whole || !live.ready || this.sessionFault()) return undefined;
    if (watch.seen < live.forgotten) return undefined;
    // In the middle of long news all are where others are.
    if (!target.midway) watch.seen = sharedRevision(watch.seen, live);
    const key = `${watch.seen} ${id} ${root}`;
    const known = live.answers.get(key) as Shared | undefined;
    if (known && known.answer.first <= after) return undefined;
    live.sentAt = performance.now();
    if (!known) {
      const answer = numbered(this.take());
      if (this.targets.size) live.answers.set(key, { answer, seen: watch.seen });
      return answer;
    }
    watch.seen = known.seen;
    target.midway = this.isBehind(target);
    if (target.midway) this.goOnInTurn();
    else {
      watch.catchUp();
      this.changed = false;
    }
    return known.answer;
  }

  get due(): boolean {
    return (this.changed && !this.waits) || this.texts.length > 0;
  }

  get unfinished(): boolean {
    return this.waits;
  }

  /** Judged by what is watched, not by this client: so all who watch it stay in step. */
  get busy(): boolean {
    const since = performance.now() - gathering;
    for (const { watch } of this.targets.values()) if (watch.live.sentAt > since) return true;
    return false;
  }

  /** Whoever may read somewhere no more soon hears no more of it; whoever sees more from now on is shown it. */
  tend(): void {
    if (performance.now() - this.checked < RECHECK) return;
    this.checked = performance.now();
    const targets = [...this.targets.values()];
    void inPieces(this.share.whose, () => {
      for (let target; (target = targets.pop());) {
        if (this.targets.get(target.id) === target) this.orEnd(target, () => this.review(target));
        if (isTimeUp()) break;
      }
      if (this.due) this.wake(true);
      return !targets.length;
    });
  }

  private review(target: Listened): void {
    const view = target.look();
    const seesMore = view === whole && target.view !== whole;
    target.view = view;
    if (!seesMore) return;
    this.reset(target);
    this.changed = true;
  }

  end(): void {
    for (const target of this.targets.values()) this.drop(target);
    this.asked.length = 0;
  }

  private drop({ id, right, watch, weight = 0 }: Listened): void {
    watch.end();
    this.grounds.end(right);
    this.doubtful.delete(id);
    this.targets.delete(id);
    this.share.free('listens', 1);
    this.share.free('shown', weight);
  }

  private add(target: Target): void {
    const { targetId: id } = target;
    const before = this.targets.get(id);
    if (before) this.drop(before);
    const isHeld = this.share.hold('listens', 1);
    const right: Right = { shaken: () => void this.doubtful.add(id) };
    let listened: Listened;
    try {
      if (!isHeld) throw tooMuch();
      const wake = () => {
        if (this.changed) return;
        this.changed = true;
        this.wake(false);
      };
      const { whose } = this.share;
      const ready = () => {
        this.orEnd(listened, () => this.weigh(listened));
        wake();
      };
      listened = { id, right, fresh: true, ...this.open(target, right, { notify: wake, ready, whose }) };
    } catch (error) {
      this.grounds.end(right);
      if (isHeld) this.share.free('listens', 1);
      return this.refuse(id, error);
    }
    this.targets.set(id, listened);
    this.changed = true;
    this.texts.push(targetChange({ targetChangeType: 'ADD', targetIds: [id] }));
    // A returning client forgets what it had and gets the present state: it shows only what differs.
    if (target.resumeToken || target.readTime) this.reset(listened);
    if (listened.watch.live.ready) this.orEnd(listened, () => this.weigh(listened));
  }

  /** Weighed as soon as they are read, so that nobody has more read than their share. */
  private weigh(target: Listened): void {
    const { live } = target.watch;
    if (live.fault) throw live.fault;
    const { weight } = live;
    if (!this.share.hold('shown', weight)) throw tooMuch();
    target.weight = weight;
  }

  private open(target: Target, right: Right, watcher: Watcher) {
    if (target.query) {
      const { parent, structuredQuery } = target.query;
      const query = readQuery(parent, structuredQuery);
      const look = () => this.grounds.judge(right, () => this.reader.viewOf(query.collection, query));
      const view = look();
      const key = JSON.stringify([query.collection, structuredQuery]);
      const watch = this.sets.watchQuery(key, query, watcher, this.share);
      return { root: splitName(parent).root, view, look, watch, collection: query.collection };
    }
    const names: unknown = target.documents?.documents;
    const [name, ...others] = areTexts(names) ? names : [];
    if (!name || others.length) throw invalid('A client watches one query or one document at a time.');
    const document = documentPath(name);
    const look = () => this.grounds.judge(right, () => this.reader.viewOf(document));
    const view = look();
    const watch = this.sets.watchDocument(document, watcher);
    return { root: splitName(name).root, view, look, watch, document };
  }

  private remove(id: number): void {
    const target = this.targets.get(id);
    if (target) this.drop(target);
    this.texts.push(targetChange({ targetChangeType: 'REMOVE', targetIds: [id] }));
  }

  private refuse(id: number, error: unknown): void {
    const cause = faultOf(error).ending;
    this.texts.push(targetChange({ targetChangeType: 'REMOVE', targetIds: [id], cause }));
  }

  private reset(target: Listened): void {
    target.fresh = true;
    target.rest = undefined;
    target.midway = false;
    this.texts.push(targetChange({ targetChangeType: 'RESET', targetIds: [target.id] }));
  }

  /** A query that cannot be answered ends alone. */
  private orEnd(target: Listened, work: () => void): void {
    try {
      work();
    } catch (error) {
      this.drop(target);
      this.refuse(target.id, error);
    }
  }

  /** Sends first results as far as there is time; false while there are more. */
  private showFirst(): boolean {
    for (const target of this.targets.values()) {
      const { live, seen } = target.watch;
      if (!live.ready) continue;
      // So late that it must begin anew.
      if (seen < live.forgotten && (!target.fresh || target.rest)) this.reset(target);
      if (target.fresh) this.orEnd(target, () => this.show(target));
      if (target.fresh && this.targets.has(target.id)) return false;
    }
    return true;
  }

  private show(target: Listened): void {
    const { id, root, document } = target;
    const { live } = target.watch;
    // What changes from now on is told behind them.
    if (!target.rest) target.watch.catchUp();
    target.rest ??= this.firstOf(target);
    for (;;) {
      if (isTimeUp() || this.size > PIECE) return;
      const { done, value: text } = target.rest.next();
      if (done) break;
      this.size += text.length;
      this.texts.push(text);
    }
    const readTime = timeText(this.clock.next());
    if (document && !live.results.size) this.texts.push(documentDelete(`${root}/${document}`, id, readTime));
    const resumeToken = tokenOf(readTime);
    this.texts.push(targetChange({ targetChangeType: 'CURRENT', targetIds: [id], readTime, resumeToken }));
    target.fresh = false;
    target.rest = undefined;
  }

  /** All results, and then what has become of others that this client has written and may still show. */
  private *firstOf(target: Listened): Generator<string, undefined> {
    const { id, root, collection, watch } = target;
    const { results } = watch.live;
    for (const version of results.values())
      yield documentChange(target.view(version, true).wire(root), id, true);
    for (const path of (collection && this.reader.wrote?.(collection)) || [])
      if (!results.has(path)) yield newsOf(target, path, undefined, timeText(this.clock.next()));
  }

  private tellNews(target: Listened, time: string): void {
    const { watch } = target;
    const { live } = watch;
    if (target.fresh) return;
    if (this.isBehind(target)) live.sentAt = performance.now();
    for (const [path, version, revision] of live.since(watch.seen)) {
      target.midway = this.size > PIECE;
      if (target.midway) return;
      const text = newsOf(target, path, version, time);
      this.size += text.length;
      this.texts.push(text);
      watch.seen = revision;
    }
    target.midway = false;
    watch.catchUp();
  }

  /** Whether there are news that they haven't been told. */
  private isBehind({ id, fresh, watch }: Listened): boolean {
    return this.targets.has(id) && !fresh && watch.seen < watch.live.revision;
  }
}

/**
 * Hundreds who fetch at their own pace are each at another point. Who begins a little further back, at a point that
 * others share, hears at most a quarter twice, which changes nothing for them.
 */
function sharedRevision(seen: number, { revision, forgotten }: Live): number {
  const step = 2 ** Math.floor(Math.log2(Math.max(4, revision - seen)) - 2);
  return Math.max(seen - (seen % step), Math.min(seen, forgotten));
}

/** What has become of a document, as somebody sees it: what it is in the set, or elsewhere. */
function newsOf(
  { id, root, view, watch }: Listened,
  path: string,
  inside: Version | undefined,
  time: string,
) {
  const version = inside ?? watch.live.outside(path);
  return version
    ? documentChange(view(version, inside !== undefined).wire(root), id, inside !== undefined)
    : documentDelete(`${root}/${path}`, id, time);
}

const tokenOf = (time: string) => Buffer.from(time).toString('base64');
const targetChange = (change: object) => JSON.stringify({ targetChange: change });
/** Built as text, since the same document goes to many clients. */
const documentChange = (document: string, id: number, inside: boolean) =>
  `{"documentChange":{"document":${document},"${inside ? 'targetIds' : 'removedTargetIds'}":[${id}]}}`;
const documentDelete = (document: string, id: number, readTime: string) =>
  JSON.stringify({ documentDelete: { document, removedTargetIds: [id], readTime } });
