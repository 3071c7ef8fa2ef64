import type { NetworkReturn } from '../../model/network-return';

/** A worker of the page with a connection of its own. It learns from the page when the network is back. */
export class Thread<Asked, Told> {
  private readonly worker: Worker;
  private readonly comeBack = () => this.worker.postMessage({ type: 'online' } satisfies NetworkReturn);

  constructor(name: string, heard: (told: Told) => void, failed: string) {
    this.worker = new Worker(`/assets/js/workers/${name}.js`, { type: 'module' });
    this.worker.onmessage = ({ data }: MessageEvent<Told>) => heard(data);
    this.worker.onerror = ({ message }) => console.error(failed, message);
    addEventListener('online', this.comeBack);
  }

  ask(question: Asked): void {
    this.worker.postMessage(question);
  }

  end(): void {
    removeEventListener('online', this.comeBack);
    this.worker.terminate();
  }
}
