import type { PositionReply, PositionRequest } from '../../../model/position';

/** The thread that watches the people in sight. There is one a page; it is aimed anew when the user changes space. */
export class Watcher {
  private readonly worker = new Worker('/assets/js/workers/locationWorker.js', { type: 'module' });

  constructor(heard: (reply: PositionReply) => void) {
    this.worker.onmessage = ({ data }: MessageEvent<PositionReply>) => heard(data);
    this.worker.onerror = (event) => console.error('People in this room cannot be watched.', event.message);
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
    this.worker.terminate();
  }
}
