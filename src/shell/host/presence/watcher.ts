import type { PositionReply, PositionRequest } from '../../../model/position';
import { Thread } from '../../services/thread';

/** The thread that watches the people in sight. There is one a page; it is aimed anew when the user changes space. */
export class Watcher extends Thread<PositionRequest, PositionReply> {
  constructor(heard: (reply: PositionReply) => void) {
    super('locationWorker', heard, 'People in this room cannot be watched.');
  }

  aim({ room, ...rest }: Omit<PositionRequest, 'type'>): void {
    this.ask({ type: 'monitorPosition', room: { id: room.id }, ...rest });
  }
}
