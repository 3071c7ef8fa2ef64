import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import { nameOf, type Person, type Town } from './town';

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

  /** The longest wait, in milliseconds, as far as the platform itself is to blame. */
  async leave(): Promise<number> {
    this.thread.postMessage('enough');
    const [longest] = (await once(this.thread, 'message')) as [number];
    await this.thread.terminate();
    return longest;
  }
}
