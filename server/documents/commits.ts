import { MOST_WRITTEN } from '../fairness/budget';
import type { Caller } from '../contracts';
import { whoAsked, type Payer, type Quota } from '../fairness/quota';
import type { Access } from './access';
import type { Store } from '../store';
import { Clock } from './clock';
import { invalid } from './errors';
import { draft, type Change, type Guard, type Results } from './drafts';
import { isFleeting } from './fleeting';
import { Lately } from './lately';
import { Latest } from './latest';
import { collectionOf } from './paths';
import { checkGrowth } from './size';
import type { DocumentTable } from './table';
import { Version } from './version';
import type { Write } from './write';

export interface Committed {
  time: number;
  results: Results;
}

/** Changes that go to the disk together. */
interface Group {
  /** One for each document, from what is stored to what will be. */
  changes: Map<string, Change>;
  stored: Promise<Stamp>;
}

/** All changes since a time got the one at which they were stored. */
interface Stamp {
  since: number;
  time: number;
}

/**
 * The only way in which documents change: checks a group of writes, keeps all of them or none, tells the
 * listeners. Writes count from the moment when they are asked for; nobody hears of them before they would
 * survive the end of the process.
 */
export class Commits {
  readonly latest: Latest;
  readonly lately = new Lately();
  /** Hears of changes before they are stored, and again if the disk refused them. */
  onDraft: (changes: readonly Change[]) => void = () => undefined;
  private group: Group | undefined;

  constructor(
    private readonly store: Store,
    private readonly table: DocumentTable,
    private readonly access: Access,
    private readonly tell: (changes: Change[]) => void,
    private readonly quota: Quota,
    private readonly largestAt: (path: string) => number = () => Infinity,
    readonly clock = new Clock(),
  ) {
    this.latest = new Latest(table);
  }

  /** Writes for a caller, as far as the rules let them. A promise where that has to wait for the disk. */
  byCaller(
    writes: readonly Write[],
    caller: Caller | undefined,
    machine = '',
  ): Committed | Promise<Committed> {
    if (writes.length > MOST_WRITTEN) throw invalid(`A step has at most ${MOST_WRITTEN} documents.`);
    const guard = this.access.guard(caller, this.latest);
    const payer = { caller, machine };
    const following = (changes: readonly Change[]) => {
      checkGrowth(changes, this.largestAt);
      this.count(changes, payer);
      if (caller) {
        this.lately.note(
          caller.uid,
          changes.map(({ path }) => path),
        );
        for (const change of changes) change.by = [caller.uid];
      }
      return this.access.following(changes, this.latest, caller);
    };
    return this.commit(writes, guard, following, payer);
  }

  /** The server's own writes. They count at once: what `latest` showed a moment ago still holds. */
  async byServer(writes: readonly Write[]): Promise<Committed> {
    return this.commit(writes, undefined, (changes) => {
      this.count(changes, whoAsked());
      return [];
    });
  }

  /** What people keep is in the ledger. Where they stand is nothing to keep. */
  private count(changes: readonly Change[], payer: Payer | undefined): void {
    const kept = changes.filter(({ path }) => !isFleeting(collectionOf(path)));
    if (!kept.length) return;
    this.quota.note(
      'records',
      kept.map(({ path, after }) => ({ place: path, size: after?.weight ?? 0 })),
      payer,
      { isHost: (list) => this.access.isHost(payer?.caller, list) },
    );
  }

  /** What the server notes for itself of what somebody does counts for them, and is never refused. */
  private countNotes(changes: readonly Change[], payer: Payer): void {
    for (const { path, after } of changes)
      if (after && !this.largestAt(path))
        this.quota.adopt('records', { place: path, size: after.weight }, payer);
  }

  private commit(
    writes: readonly Write[],
    guard?: Guard,
    following: (changes: readonly Change[]) => readonly Write[] = () => [],
    payer?: Payer,
  ): Committed | Promise<Committed> {
    const { changes, ...committed } = this.run(writes, guard);
    const more = following(changes);
    if (more.length) {
      const own = this.run(more, undefined, changes).changes;
      if (payer) this.countNotes(own, payer);
      // What else the server adds is nobody's; what it takes away is given back to whoever kept it.
      this.count(own, undefined);
      changes.push(...own);
    }
    if (changes.length && changes.every((change) => this.isLight(change))) {
      this.keep(changes);
      this.onDraft(changes);
      this.tell(changes);
      return committed;
    }
    if (changes.length) {
      this.latest.add(changes);
      this.onDraft(changes);
    }
    // Who changed nothing may still have seen what is not stored yet.
    return this.latest.empty ? committed : this.stored(committed, this.save(changes, committed.time));
  }

  private async stored({ results }: Committed, stored: Promise<Stamp>): Promise<Committed> {
    const { since, time } = await stored;
    return {
      time,
      results: results.map(({ updated, values }) => ({
        updated: updated !== undefined && updated >= since ? time : updated,
        values,
      })),
    };
  }

  /** Whether a change needn't wait for the disk, nor for one that does. */
  private isLight({ path }: Change): boolean {
    return isFleeting(collectionOf(path)) && !this.latest.has(path);
  }

  private keep(changes: Iterable<Change>): void {
    for (const { path, before, after } of changes) this.table.put(path, after?.stored, before?.stored);
  }

  private save(changes: readonly Change[], since: number): Promise<Stamp> {
    if (!this.group) {
      const group = new Map<string, Change>();
      const stored = this.store.soon(
        () => {
          const time = this.stamp(group, since);
          this.keep(group.values());
          return { since, time };
        },
        (failed) => this.saved([...group.values()], failed),
      );
      this.group = { changes: group, stored };
    }
    for (const change of changes) {
      const earlier = this.group.changes.get(change.path);
      this.group.changes.set(change.path, earlier ? joined(earlier, change) : change);
    }
    return this.group.stored;
  }

  /**
   * Whoever asked meanwhile has heard how everything was at that moment, without these changes. Clients pass over
   * what seems older than what they know, so changes count from now on.
   */
  private stamp(group: Map<string, Change>, since: number): number {
    const time = this.clock.next();
    for (const [path, change] of group) {
      if (!change.after) continue;
      const { fields, created } = change.after.stored;
      const after = new Version(path, { fields, created: created < since ? created : time, updated: time });
      group.set(path, { ...change, after });
    }
    return time;
  }

  /** Called in the same breath in which the disk answered, so that no change rests on one that was lost. */
  private saved(changes: Change[], failed: boolean): void {
    this.group = undefined;
    this.latest.clear();
    if (failed) {
      // What lies in memory only has no disk that takes it back.
      const light = changes.filter((change) => this.isLight(change));
      this.keep(light.map(({ path, before, after }) => ({ path, before: after, after: before })));
      this.onDraft(changes);
    } else if (changes.length) this.tell(changes);
  }

  /** `beside` is what changes in the same step, and isn't in `latest` yet. */
  private run(
    writes: readonly Write[],
    guard?: Guard,
    beside: readonly Change[] = [],
  ): Committed & { changes: Change[] } {
    const present = beside.length ? new Latest(this.latest) : this.latest;
    if (beside.length) present.add(beside);
    return draft(
      writes,
      (path) => present.get(path),
      (latest) => this.clock.next(latest),
      guard,
    );
  }
}

/** Two changes of one document as one. */
const joined = ({ before, after, passed = [], by = [] }: Change, next: Change): Change => ({
  ...next,
  before,
  passed: after ? [...passed, after] : passed,
  by: [...new Set([...by, ...(next.by ?? [])])],
});
