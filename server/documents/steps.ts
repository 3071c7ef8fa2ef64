import { setImmediate } from 'node:timers/promises';
import type { Fields, FieldValue, Question, Step } from '../contracts';
import { isTimeUp } from '../fairness/turns';
import type { Commits } from './commits';
import type { Change } from './drafts';
import { DocumentFault, invalid } from './errors';
import { inTime } from './in-time';
import { checkPath, collectionOf } from './paths';
import { selectResults, type Query } from './query';
import { queryOf } from './question';
import { recordIn, storedIn, writingOver } from './reading';
import { byId, removal, replacement, update } from './server-writes';
import type { Write } from './write';

/** How long a step may take, all its runs together, in milliseconds. */
const patience = 10_000;

/** What a step reads at most, and before it gives way to others where that took long. */
const mostReads = 5000;
const readsAtOnce = 10;

type Work<T> = (step: Step) => Promise<T>;
type Outcome<T> = { result: T; stored: Promise<unknown> } | { rival: string };

/**
 * Steps that read and write several documents for the server's own code. Nobody is locked out: a step whose
 * reading was overtaken runs again, and those who lost to the same document do so one after the other. As long
 * as the work waits for nothing but its reads, that is quick, and all of them reach the disk together.
 */
export class Steps {
  private readonly open = new Set<Attempt>();
  private readonly turns = new Map<string, Promise<unknown>>();

  constructor(private readonly commits: Commits) {
    commits.onDraft = (changes) => {
      for (const attempt of this.open) attempt.notice(changes);
    };
  }

  async run<T>(work: Work<T>): Promise<T> {
    const end = performance.now() + patience;
    let outcome = await this.attempt(work, end);
    while ('rival' in outcome) {
      outcome = await this.inTurn(outcome.rival, () => this.attempt(work, end));
    }
    await outcome.stored;
    return outcome.result;
  }

  private async attempt<T>(work: Work<T>, end: number): Promise<Outcome<T>> {
    const attempt = new Attempt(this.commits);
    this.open.add(attempt);
    try {
      const result = await inTime(work(attempt), end);
      if (attempt.rival !== undefined) return { rival: attempt.rival };
      this.open.delete(attempt);
      const stored = this.commits.byServer(attempt.writes);
      // A refusal is told by whoever waits for it, one moment later.
      stored.catch(() => undefined);
      return { result, stored };
    } catch (error) {
      if (attempt.rival === undefined || performance.now() >= end) throw error;
      return { rival: attempt.rival };
    } finally {
      this.open.delete(attempt);
      attempt.over = true;
    }
  }

  private async inTurn<T>(path: string, run: () => Promise<T>): Promise<T> {
    const turn = (this.turns.get(path) ?? Promise.resolve()).then(run);
    const settled = turn.catch(() => undefined);
    this.turns.set(path, settled);
    try {
      return await turn;
    } finally {
      if (this.turns.get(path) === settled) this.turns.delete(path);
    }
  }
}

/** One run of a step's work. */
class Attempt implements Step {
  readonly writes: Write[] = [];
  /** The document whose change overtook this run. */
  rival: string | undefined;
  over = false;
  private reads = 0;
  private readonly paths = new Set<string>();
  private readonly queries: Query[] = [];
  private readonly found = new Set<string>();
  private readonly writing = writingOver((path) =>
    this.paths.has(path) || this.found.has(path) ? storedIn(this.commits.latest.get(path)) : undefined,
  );

  constructor(private readonly commits: Commits) {}

  notice(changes: readonly Change[]): void {
    this.rival ??= changes.find((change) => this.saw(change))?.path;
  }

  async get(path: string): Promise<Fields | undefined> {
    await this.beginReading();
    this.paths.add(checkPath(path));
    const version = this.commits.latest.get(path);
    return version && recordIn(version);
  }

  async find(collection: string, field: string, value: FieldValue): Promise<Map<string, Fields>> {
    return this.query(collection, { where: [[field, '==', value]] });
  }

  async query(collection: string, question: Question): Promise<Map<string, Fields>> {
    await this.beginReading();
    const query = queryOf(collection, question);
    this.queries.push(query);
    const found = selectResults(query, this.commits.latest.candidates(query));
    for (const { path } of found) this.found.add(path);
    return byId(found);
  }

  set(path: string, fields: Fields): void {
    this.write(replacement(path, this.writing.whole(path, fields)));
  }

  update(path: string, fields: Fields): void {
    this.write(update(path, this.writing.single(path, fields)));
  }

  remove(path: string): void {
    this.write(removal(path));
  }

  private write(write: Write): void {
    this.checkOpen();
    this.writes.push(write);
  }

  private saw({ path, before, after }: Change): boolean {
    if (this.paths.has(path)) return true;
    const collection = collectionOf(path);
    return this.queries.some(
      (query) =>
        query.collection === collection &&
        [before, after].some((version) => version && query.matches(version)),
    );
  }

  /** Work that reads much lets everybody else have their turn now and then, and ends before it is endless. */
  private async beginReading(): Promise<void> {
    this.reads++;
    if (this.reads > mostReads) throw invalid('This takes too much at once.');
    if (this.reads % readsAtOnce === 0 && isTimeUp()) await setImmediate();
    this.checkReading();
  }

  private checkReading(): void {
    this.checkOpen();
    if (this.writes.length) throw new Error('A step reads everything before it writes anything.');
    // What was read and what would be read now belong to different states.
    if (this.rival !== undefined)
      throw new DocumentFault('ABORTED', 'The step was overtaken and runs again.');
  }

  private checkOpen(): void {
    if (this.over) throw new Error('The step is over: wait for everything that it does.');
  }
}
