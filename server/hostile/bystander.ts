import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import { nameOf, type Person, type Town } from './town';

/** Milliseconds. */
export interface Felt {
  /** The longest wait for an answer, without what a busy computer adds. */
  wait: number;
  /** The most that the platform has worked before an answer came. */
  piece: number;
}

/** Somebody who only wants to use the platform meanwhile, and remembers the longest wait for an answer. */
export class Bystander {
  private readonly thread: Worker;

  static async come(town: Town, person: Person): Promise<Bystander> {
    const bystander = new Bystander(town, person);
    await once(bystander.thread, 'message');
    return bystander;
  }

  private constructor(town: Town, { uid, idToken }: Person) {
    const [body, headers] = [
      JSON.stringify({ documents: [nameOf(`users/${uid}`)] }),
      { Authorization: `Bearer ${idToken}` },
    ];
    const requests = [
      ['/config.json', {}],
      [`/v1/${nameOf('').slice(0, -1)}:batchGet`, { method: 'POST', headers, body }],
    ];
    this.thread = new Worker(new URL('./bystander-thread.mjs', import.meta.url), {
      execArgv: [],
      workerData: { origin: town.origin, folder: town.folder, requests },
    });
  }

  /** What they have felt since they were asked last, the present moment included. */
  felt(): Promise<Felt> {
    return this.ask('so far');
  }

  /** The longest wait, in milliseconds, as far as the platform itself is to blame. */
  async leave(): Promise<number> {
    const { wait } = await this.ask('enough');
    await this.thread.terminate();
    return wait;
  }

  private async ask(word: string): Promise<Felt> {
    this.thread.postMessage(word);
    const [felt] = (await once(this.thread, 'message')) as [Felt];
    return felt;
  }
}
