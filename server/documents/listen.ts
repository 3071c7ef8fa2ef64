import { timeText, type Clock } from './clock';
import { faultOf, invalid } from './errors';
import { whole, type View } from './access';
import { gathering } from './beat';
import { areTexts } from './form';
import { numbered, type Numbered } from './numbered';
import type { Live, LiveSets, Watch, Watcher } from './live';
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
  /** The name of the project's documents in the client's words. */
  root: string;
  watch: Watch;
  view: View;
  /** A single document, whose absence is told too. */
  document?: string;
  /** Nothing of it was sent yet: all its results are due. */
  fresh: boolean;
  /** The last turn of the watched set that the client heard of. */
  heard: number;
}

/** Who listens. */
export interface Reader {
  /** Throws when they may not read there; else tells how documents look to them. */
  viewOf(path: string, query?: Query): View;
  /** Throws when their session is over. */
  check(): void;
  holds(): boolean;
}

/** What one client watches, and what it has not heard of yet. */
export class ListenStream {
  readonly tellsOnce = false;
  private readonly targets = new Map<number, Listened>();
  /** Answers to single requests, in order. */
  private acknowledgements: string[] = [];
  private changed = false;

  constructor(
    private readonly sets: LiveSets,
    private readonly clock: Clock,
    private readonly reader: Reader,
    /** Called when there is something to fetch; `urgent` when a request waits for it. */
    private readonly wake: (urgent: boolean) => void,
  ) {}

  receive(message: ListenMessage): void {
    if (message.removeTarget !== undefined) this.remove(message.removeTarget);
    else if (message.addTarget) this.add(message.addTarget);
    this.wake(true);
  }

  /** Everything that is due, as JSON texts, ending in the message that makes the client show it. */
  take(): string[] {
    try {
      this.reader.check();
    } catch (error) {
      // The client comes back with a fresh session, and gets the state of then.
      this.end();
      return [JSON.stringify({ error: faultOf(error).wire })];
    }
    const texts = this.acknowledgements;
    this.acknowledgements = [];
    if (this.changed) {
      const time = timeText(this.clock.next());
      for (const target of this.targets.values()) texts.push(...this.textsOf(target, time));
      texts.push(targetChange({ readTime: time, resumeToken: tokenOf(time) }));
      this.changed = false;
    }
    return texts;
  }

  /**
   * The same answer for all who watch one query alike and heard of it at the same time: in a full room these
   * are hundreds, many times a second. Undefined when this client needs one of its own.
   */
  takeShared(after: number): Numbered | undefined {
    const [target, ...others] = this.targets.values();
    if (!target || others.length || this.acknowledgements.length || !this.changed) return undefined;
    const { fresh, id, root, view } = target;
    const { live } = target.watch;
    if (fresh || view !== whole || !live.ready || !this.reader.holds()) return undefined;
    const heard = inCompany(target.heard, live);
    target.heard = heard;
    const key = `${heard} ${id} ${root}`;
    const known = live.answers.get(key) as Numbered | undefined;
    if (known && known.first <= after) return undefined;
    const answer = known ?? numbered(this.take());
    if (this.targets.size) live.answers.set(key, answer);
    target.heard = live.turn;
    live.told = Date.now();
    this.changed = false;
    return answer;
  }

  get due(): boolean {
    return this.changed || this.acknowledgements.length > 0;
  }

  /** Judged by what is watched, not by this client: so all who watch it stay in step. */
  get busy(): boolean {
    const since = Date.now() - gathering;
    for (const { watch } of this.targets.values()) if (watch.live.told > since) return true;
    return false;
  }

  end(): void {
    for (const target of this.targets.values()) target.watch.end();
    this.targets.clear();
  }

  private add(target: Target): void {
    const { targetId: id } = target;
    this.targets.get(id)?.watch.end();
    try {
      const wake = () => {
        if (this.changed) return;
        this.changed = true;
        this.wake(false);
      };
      const watcher: Watcher = { heard: wake, ready: wake };
      this.targets.set(id, { id, fresh: true, heard: 0, ...this.open(target, watcher) });
    } catch (error) {
      this.targets.delete(id);
      this.acknowledgements.push(
        targetChange({ targetChangeType: 'REMOVE', targetIds: [id], cause: faultOf(error).ending }),
      );
      return;
    }
    this.changed = true;
    this.acknowledgements.push(targetChange({ targetChangeType: 'ADD', targetIds: [id] }));
    // A returning client forgets what it had and gets the present state: it shows only what differs.
    if (target.resumeToken || target.readTime) {
      this.acknowledgements.push(targetChange({ targetChangeType: 'RESET', targetIds: [id] }));
    }
  }

  private open(target: Target, watcher: Watcher) {
    if (target.query) {
      const { parent, structuredQuery } = target.query;
      const query = readQuery(parent, structuredQuery);
      const view = this.reader.viewOf(query.collection, query);
      const key = JSON.stringify([query.collection, structuredQuery]);
      return { root: splitName(parent).root, view, watch: this.sets.watchQuery(key, query, watcher) };
    }
    const names: unknown = target.documents?.documents;
    const [name, ...others] = areTexts(names) ? names : [];
    if (!name || others.length) throw invalid('A client watches one query or one document at a time.');
    const document = documentPath(name);
    const view = this.reader.viewOf(document);
    return { root: splitName(name).root, view, watch: this.sets.watchDocument(document, watcher), document };
  }

  private remove(id: number): void {
    this.targets.get(id)?.watch.end();
    this.targets.delete(id);
    this.acknowledgements.push(targetChange({ targetChangeType: 'REMOVE', targetIds: [id] }));
  }

  /** A query that cannot be answered ends alone. */
  private textsOf(target: Listened, time: string): string[] {
    try {
      const texts: string[] = [];
      this.takeFrom(target, time, texts);
      return texts;
    } catch (error) {
      target.watch.end();
      this.targets.delete(target.id);
      return [
        targetChange({ targetChangeType: 'REMOVE', targetIds: [target.id], cause: faultOf(error).ending }),
      ];
    }
  }

  private takeFrom(target: Listened, time: string, texts: string[]): void {
    const { id, root, view, document, heard } = target;
    const { live } = target.watch;
    if (!live.ready) return;
    target.heard = live.turn;
    if (!target.fresh && heard < live.forgotten) {
      // So late that it must begin anew.
      target.fresh = true;
      texts.push(targetChange({ targetChangeType: 'RESET', targetIds: [id] }));
    }
    if (target.fresh) {
      target.fresh = false;
      const { results } = live;
      for (const version of results.values())
        texts.push(documentChange(view(version, true).wire(root), id, true));
      if (document && !results.size) texts.push(documentDelete(`${root}/${document}`, id, time));
      texts.push(
        targetChange({
          targetChangeType: 'CURRENT',
          targetIds: [id],
          readTime: time,
          resumeToken: tokenOf(time),
        }),
      );
    } else {
      if (live.turn > heard) live.told = Date.now();
      for (const [path, version, inside] of live.since(heard)) {
        texts.push(
          version
            ? documentChange(view(version, inside).wire(root), id, inside)
            : documentDelete(`${root}/${path}`, id, time),
        );
      }
    }
  }
}

/**
 * Hundreds who fetch at their own pace are each at another point. Who begins a little further back, at a point that
 * others share, hears at most a quarter twice, which changes nothing for them.
 */
function inCompany(heard: number, { turn, forgotten }: Live): number {
  const step = 2 ** Math.floor(Math.log2(Math.max(4, turn - heard)) - 2);
  return Math.max(heard - (heard % step), Math.min(heard, forgotten));
}

const tokenOf = (time: string) => Buffer.from(time).toString('base64');
const targetChange = (change: object) => JSON.stringify({ targetChange: change });
/** Built as text, since the same document goes to many clients. */
const documentChange = (document: string, id: number, inside: boolean) =>
  `{"documentChange":{"document":${document},"${inside ? 'targetIds' : 'removedTargetIds'}":[${id}]}}`;
const documentDelete = (document: string, id: number, readTime: string) =>
  JSON.stringify({ documentDelete: { document, removedTargetIds: [id], readTime } });
