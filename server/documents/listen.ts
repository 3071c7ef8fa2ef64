import { timeText, type Clock } from './clock';
import { faultOf, invalid } from './errors';
import type { View } from './access';
import type { LiveSets, Watch } from './live';
import { documentPath, splitName } from './paths';
import { compileQuery, type Query, type StructuredQuery } from './query';
import type { Version } from './version';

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
  /** What changed since the last answer: the latest state only, however long the client takes to ask. */
  pending: Map<string, { version: Version | undefined; inside: boolean }>;
}

/** Who listens. */
export interface Reader {
  /** Throws when they may not read there; else tells how documents look to them. */
  viewOf(path: string, query?: Query): View;
  /** Throws when their session is over. */
  check(): void;
}

/** What one client watches, and what it has not heard of yet. */
export class ListenStream {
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
      for (const target of this.targets.values()) this.takeFrom(target, time, texts);
      texts.push(targetChange({ readTime: time, resumeToken: tokenOf(time) }));
      this.changed = false;
    }
    return texts;
  }

  get due(): boolean {
    return this.changed || this.acknowledgements.length > 0;
  }

  end(): void {
    for (const target of this.targets.values()) target.watch.end();
    this.targets.clear();
  }

  private add(target: Target): void {
    const { targetId: id } = target;
    this.targets.get(id)?.watch.end();
    try {
      const pending: Listened['pending'] = new Map();
      const heard = (path: string, version: Version | undefined, inside: boolean) => {
        pending.set(path, { version, inside });
        this.changed = true;
        this.wake(false);
      };
      this.targets.set(id, { id, fresh: true, pending, ...this.open(target, heard) });
    } catch (error) {
      this.targets.delete(id);
      this.acknowledgements.push(
        targetChange({ targetChangeType: 'REMOVE', targetIds: [id], cause: faultOf(error).reason }),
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

  private open(target: Target, heard: (path: string, version: Version | undefined, inside: boolean) => void) {
    if (target.query) {
      const { parent, structuredQuery } = target.query;
      const query = compileQuery(parent, structuredQuery);
      const view = this.reader.viewOf(query.collection, query);
      const key = JSON.stringify([query.collection, structuredQuery]);
      return { root: splitName(parent).root, view, watch: this.sets.watchQuery(key, query, heard) };
    }
    const [name, ...others] = target.documents?.documents ?? [];
    if (!name || others.length) throw invalid('A client watches one query or one document at a time.');
    const document = documentPath(name);
    const view = this.reader.viewOf(document);
    return { root: splitName(name).root, view, watch: this.sets.watchDocument(document, heard), document };
  }

  private remove(id: number): void {
    this.targets.get(id)?.watch.end();
    this.targets.delete(id);
    this.acknowledgements.push(targetChange({ targetChangeType: 'REMOVE', targetIds: [id] }));
  }

  private takeFrom(target: Listened, time: string, texts: string[]): void {
    const { id, root, pending, watch, view, document } = target;
    if (target.fresh) {
      target.fresh = false;
      const { results } = watch.live;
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
      for (const [path, { version, inside }] of pending) {
        texts.push(
          version
            ? documentChange(view(version, inside).wire(root), id, inside)
            : documentDelete(`${root}/${path}`, id, time),
        );
      }
    }
    pending.clear();
  }
}

const tokenOf = (time: string) => Buffer.from(time).toString('base64');
const targetChange = (change: object) => JSON.stringify({ targetChange: change });
/** Built as text, since the same document goes to many clients. */
const documentChange = (document: string, id: number, inside: boolean) =>
  `{"documentChange":{"document":${document},"${inside ? 'targetIds' : 'removedTargetIds'}":[${id}]}}`;
const documentDelete = (document: string, id: number, readTime: string) =>
  JSON.stringify({ documentDelete: { document, removedTargetIds: [id], readTime } });
