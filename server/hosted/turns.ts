import type { Firestore, Transaction } from 'firebase-admin/firestore';
import { setTimeout as pause } from 'node:timers/promises';
import { inTime } from '../documents/in-time';
import { collectionOf } from '../documents/paths';

type Work<T> = (transaction: Transaction, attempt: Attempt) => Promise<T>;

/** How long a step may take in milliseconds: one try, and all of them with the waiting. */
const patience = 10_000;
const longest = 30_000;
/** The store's own word for it, when somebody elsewhere was faster. */
const ABORTED = 10;
const INVALID_ARGUMENT = 3;

/**
 * Steps on a store that locks what they read. Two that read the same and want to change it wait for each other until it
 * loses patience, and its library would try again later and later. So whoever is ready first writes, the others of this
 * process let go at once and queue, and newcomers behind them.
 */
export class Turns {
  private readonly open = new Set<Attempt>();
  private waiting = 0;
  private last: Promise<unknown> = Promise.resolve();

  constructor(private readonly store: Firestore) {}

  async run<T>(work: Work<T>): Promise<T> {
    const end = Date.now() + longest;
    if (!this.waiting) {
      try {
        return await this.try(work);
      } catch (error) {
        if (!wasOvertaken(error)) throw error;
      }
    }
    this.waiting++;
    const turn = this.last.then(() => this.insist(work, end));
    this.last = turn.catch(() => undefined);
    try {
      return await turn;
    } finally {
      this.waiting--;
    }
  }

  /** Other processes may still be faster now and then. */
  private async insist<T>(work: Work<T>, end: number): Promise<T> {
    for (;;) {
      try {
        return await this.try(work);
      } catch (error) {
        if (!wasOvertaken(error) || Date.now() >= end) throw error;
        await pause(Math.random() * 20);
      }
    }
  }

  private async try<T>(work: Work<T>): Promise<T> {
    const attempt = new Attempt(this.open);
    this.open.add(attempt);
    const trying = this.store.runTransaction(
      async (transaction) => {
        const result = await inTime(work(transaction, attempt), performance.now() + patience);
        await attempt.settle();
        return result;
      },
      { maxAttempts: 1 },
    );
    attempt.ended = trying.catch(() => undefined);
    try {
      return await trying;
    } finally {
      this.open.delete(attempt);
    }
  }
}

/** What a try of a step has read and will write, by paths. A search counts for its whole collection. */
export class Attempt {
  ended: Promise<unknown> = Promise.resolve();
  private readonly reads = new Set<string>();
  private readonly writes = new Set<string>();
  private isWriting = false;
  private isLate = false;

  constructor(private readonly open: ReadonlySet<Attempt>) {}

  async reading(path: string): Promise<void> {
    this.check();
    this.reads.add(path);
    for (const other of this.open) {
      if (!other.isWriting || !other.changes(path)) continue;
      await other.ended;
      // The next one may be waiting for this one to let go.
      this.check();
    }
  }

  writing(path: string): void {
    this.writes.add(path);
  }

  /**
   * All is read and decided: whoever has read what changes now begins anew. Only then is it written: what they are just
   * asking for would wait for this one, and this one for what they hold.
   */
  async settle(): Promise<void> {
    this.check();
    this.isWriting = true;
    const late: Promise<unknown>[] = [];
    for (const other of this.open) {
      if (other === this || other.isWriting || ![...other.reads].some((path) => this.changes(path))) continue;
      other.isLate = true;
      late.push(other.ended);
    }
    await Promise.all(late);
  }

  private changes(path: string): boolean {
    return this.writes.has(path) || [...this.writes].some((written) => collectionOf(written) === path);
  }

  private check(): void {
    if (this.isLate) throw new Overtaken('The step was overtaken and runs again.');
  }
}

class Overtaken extends Error {
  readonly code = ABORTED;
}

/** The store has closed a step for another one's sake: in those words, and with the code for a wrong request. */
const CLOSED = /transaction (is invalid or closed|has expired)/i;

const wasOvertaken = (error: unknown) => {
  const { code, message = '' } = error as { code?: unknown; message?: string };
  return code === ABORTED || (code === INVALID_ARGUMENT && CLOSED.test(message));
};
