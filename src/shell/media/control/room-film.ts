import { notifyEvent } from '../../../backend/records/notices';
import type { Panel } from './ask-words';
import { timeNow } from '../../../model/time-now';

/** The film is the room's own, so that it is there for whoever comes later, and everybody's page is told of it. */
export async function showToAll(
  { backend, state }: Pick<Panel, 'backend' | 'state'>,
  video: string,
): Promise<void> {
  const room = state.room!;
  await backend.rooms.change(room, { video });
  await notifyEvent(backend, state.event!, {
    subject: 'mudança de video',
    kind: 'updateRoomVideo',
    video,
    room: room.id,
    date: timeNow(),
  });
}
