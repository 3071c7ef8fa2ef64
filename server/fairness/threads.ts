import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';

/** Too many want the same at once: whoever comes now has to come again. */
export class Busy extends Error {}

interface Job<Task, Result> {
  task: Task;
  whose: string;
  /** How many of the same person's waited already when it came. */
  round: number;
  done(result: Result): void;
  fail(error: Error): void;
}

/**
 * Threads for what takes long. In the one that answers everybody it would hold up all pages, and in the common ones of
 * Node.js those that wait for a file or a packed answer.
 */
export class Threads<Task, Result> {
  private readonly waiting: Job<Task, Result>[] = [];
  private readonly idle: Worker[] = [];
  private started = 0;

  constructor(
    /** Plain JavaScript: nothing of the process's own start, such as loaders, is there. It answers each message with one. */
    private readonly script: URL,
    private readonly most = Math.max(1, Math.min(4, availableParallelism() >> 1)),
    /** So many that nobody in the queue waits longer than a page's patience. */
    private readonly longestQueue = 75 * most,
  ) {}

  /** Whoever asks for much stands behind those who ask for little, and makes room for them. */
  run(task: Task, whose = ''): Promise<Result> {
    return new Promise((done, fail) => {
      const round = this.waiting.filter((job) => job.whose === whose).length;
      const after = this.waiting.findIndex((job) => job.round > round);
      const job = { task, whose, round, done, fail };
      this.waiting.splice(after === -1 ? this.waiting.length : after, 0, job);
      if (this.waiting.length > this.longestQueue) this.waiting.pop()!.fail(new Busy('Too many wait.'));
      this.next();
    });
  }

  private next(): void {
    if (!this.waiting.length) return;
    const worker = this.idle.pop() ?? (this.started < this.most ? this.start() : undefined);
    if (!worker) return;
    const job = this.waiting.shift()!;
    const settle = (answer: () => void, usable: boolean) => {
      worker.off('message', finished).off('error', failed);
      // A thread without work must not keep the process alive.
      worker.unref();
      if (usable) this.idle.push(worker);
      else this.started--;
      answer();
      this.next();
    };
    const finished = (result: Result) => settle(() => job.done(result), true);
    const failed = (error: Error) => settle(() => job.fail(error), false);
    worker.on('message', finished).on('error', failed);
    worker.ref();
    worker.postMessage(job.task);
  }

  private start(): Worker {
    this.started++;
    return new Worker(this.script, { execArgv: [] });
  }
}
