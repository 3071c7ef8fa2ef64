import type { EventDocument } from '../../../model/event';
import type { RoomRecord } from '../../../model/room';
import type { AppDataService } from '../../services/app-data.service';

export interface Rights {
  /** Administers the event; told by the user's own record in memory. */
  event: boolean;
  /** Administers the room. */
  room: boolean;
}

/** What a user may do here. It is worked out at every entry and never stored. */
export function rightsOf(uid: string, event: EventDocument, room: RoomRecord): Rights {
  const lists = (ids: readonly unknown[] | undefined) => (ids ?? []).some((id) => String(id) === uid);
  return { event: lists(event.admins), room: lists(room.admin) };
}

/** Whether the user looks after the present room: as its administrator, or with its key in the bag. */
export function runsRoom({
  admin,
  room,
  userEventContainer = [],
}: Pick<AppDataService, 'admin' | 'room' | 'userEventContainer'>): boolean {
  return admin || (Boolean(room?.key) && userEventContainer.some(({ name }) => name === room!.key));
}
