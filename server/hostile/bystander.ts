import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import { nameOf, type Person, type Town } from './town';

export interface Felt {
  /** Milliseconds of the longest wait for an answer, without what a busy computer adds. It says how fast the machine is. */
  wait: number;
  /**
   * The most that the platform has worked before an answer came, in pieces of work that are always the same: 25 ms on a
   * usual computer. This is the platform's doing, however slow or busy the machine.
   */
  work: number;
}

/** So much {@link Felt.work} is nobody's rudeness. Where a limit is missing it is a hundred and more. */
export const MOST_WORK = 10;

/** Somebody who only wants to use the platform meanwhile, and remembers what kept their answers. */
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
  async felt(): Promise<Felt> {
    this.thread.postMessage('so far');
    const [felt] = (await once(this.thread, 'message')) as [Felt];
    return felt;
  }

  async leave(): Promise<void> {
    await this.thread.terminate();
  }
}
