import type { ScryptOptions } from 'node:crypto';
import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';

/** Too many people sign in at once: whoever comes now has to come again. */
export class HashingBusy extends Error {}

interface Job {
  task: { password: string; salt: Uint8Array; length: number; cost: ScryptOptions };
  done(hash: Uint8Array): void;
  fail(error: Error): void;
}

/**
 * Passwords are hashed in threads of their own. In the common ones of Node.js, which also read files and pack
 * answers, a crowd that signs in would hold up everybody's pages.
 */
export class HashingThreads {
  private readonly waiting: Job[] = [];
  private readonly idle: Worker[] = [];
  private started = 0;

  constructor(
    private readonly most = Math.max(1, Math.min(4, availableParallelism() >> 1)),
    /** At some 50 ms each, nobody in the queue waits longer than a page's patience. */
    private readonly longestQueue = 100,
  ) {}

  run(task: Job['task']): Promise<Uint8Array> {
    return new Promise((done, fail) => {
      if (this.waiting.length >= this.longestQueue) return fail(new HashingBusy('Too many passwords wait.'));
      this.waiting.push({ task, done, fail });
      this.next();
    });
  }

  private next(): void {
    if (!this.waiting.length) return;
    const worker = this.idle.pop() ?? (this.started < this.most ? this.start() : undefined);
    if (!worker) return;
    const job = this.waiting.shift()!;
    const settle = (answer: () => void, usable: boolean) => {
      worker.off('message', hashed).off('error', failed);
      // A thread without work must not keep the process alive.
      worker.unref();
      if (usable) this.idle.push(worker);
      else this.started--;
      answer();
      this.next();
    };
    const hashed = (hash: Uint8Array) => settle(() => job.done(hash), true);
    const failed = (error: Error) => settle(() => job.fail(error), false);
    worker.on('message', hashed).on('error', failed);
    worker.ref();
    worker.postMessage(job.task);
  }

  private start(): Worker {
    this.started++;
    // Nothing of the process's own start, such as loaders, belongs in there.
    return new Worker(new URL('./hashing-thread.mjs', import.meta.url), { execArgv: [] });
  }
}
