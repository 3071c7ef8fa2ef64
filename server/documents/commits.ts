import type { Caller } from '../contracts';
import type { Access, CheckWrite } from './access';
import type { Store } from '../store';
import { Clock } from './clock';
import type { DocumentTable } from './table';
import type { Value } from './value';
import { Version, type Stored } from './version';
import { applyWrite, pathOf, type Write } from './write';

/** One document's way from one state to the next. */
export interface Change {
  path: string;
  before: Version | undefined;
  after: Version | undefined;
}

export interface Committed {
  time: number;
  /** For each write, when its document was last changed, and what the store worked out. */
  results: { updated: number | undefined; values: Value[] }[];
}

interface Draft {
  before: Version | undefined;
  after: Stored | undefined;
}

/** The only way in which documents change: checks a group of writes, keeps all of them or none, tells the listeners. */
export class Commits {
  constructor(
    private readonly store: Store,
    private readonly table: DocumentTable,
    private readonly access: Access,
    private readonly tell: (changes: Change[]) => void,
    readonly clock = new Clock(),
  ) {}

  /** Writes for a caller, as far as the rules let them. */
  byCaller(writes: readonly Write[], caller: Caller | undefined): Promise<Committed> {
    return this.commit(() => this.run(writes, this.access.writer(caller, writes.map(pathOf))));
  }

  /** The server's own writes; `write` may read what is stored and nobody comes between. */
  byServer(write: () => Write[]): Promise<Committed> {
    return this.commit(() => this.run(write(), (_path, _before, after) => after));
  }

  private async commit(run: () => Committed & { changes: Change[] }): Promise<Committed> {
    const { changes, ...committed } = await this.store.soon(run);
    if (changes.length) this.tell(changes);
    return committed;
  }

  private run(writes: readonly Write[], check: CheckWrite): Committed & { changes: Change[] } {
    const drafts = new Map<string, Draft>();
    const paths = writes.map(pathOf);
    for (const path of paths) {
      const before = this.table.get(path);
      drafts.set(path, { before, after: before?.stored });
    }
    const time = this.clock.next(
      Math.max(0, ...[...drafts.values()].map(({ before }) => before?.updated ?? 0)),
    );
    const results = writes.map((write, i) => {
      const draft = drafts.get(paths[i]!)!;
      const { after, results: values } = applyWrite(write, draft.after, time);
      draft.after = write.verify ? after : check(paths[i]!, draft.after, after);
      return { updated: draft.after?.updated, values };
    });
    return { time, results, changes: this.keep(drafts) };
  }

  private keep(drafts: Map<string, Draft>): Change[] {
    const changes: Change[] = [];
    for (const [path, { before, after }] of drafts) {
      if (after === before?.stored) continue;
      this.table.put(path, after, before?.stored);
      changes.push({ path, before, after: after && new Version(path, after) });
    }
    return changes;
  }
}
