import type { PositionReply, PositionRequest, PositionReturn } from '../../../model/position';

/** The thread that watches the people in sight. There is one a page; it is aimed anew when the user changes space. */
export class Watcher {
  private readonly worker = new Worker('/assets/js/workers/locationWorker.js', { type: 'module' });

  private readonly comeBack = () => this.worker.postMessage({ type: 'online' } satisfies PositionReturn);

  constructor(heard: (reply: PositionReply) => void) {
    this.worker.onmessage = ({ data }: MessageEvent<PositionReply>) => heard(data);
    this.worker.onerror = (event) => console.error('People in this room cannot be watched.', event.message);
    addEventListener('online', this.comeBack);
  }

  aim(request: Omit<PositionRequest, 'type'>): void {
    const { room, ...rest } = request;
    this.worker.postMessage({
      type: 'monitorPosition',
      room: { id: room.id },
      ...rest,
    } satisfies PositionRequest);
  }

  end(): void {
    removeEventListener('online', this.comeBack);
    this.worker.terminate();
  }
}
