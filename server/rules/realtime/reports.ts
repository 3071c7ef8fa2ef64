import { editsRoomAt, isEventAdmin, isPlatformAdmin } from '../documents/roles';
import { nobody, type Access, type Family } from './family';

/** Who was where when is not everybody's business. */
const looksAfterRoom = (access: Access): boolean =>
  access.way[0] !== undefined && (editsRoomAt(access, access.way[0]) || isPlatformAdmin(access));

/** The presence log, `[room]`, which only the server writes. */
export const presence: Family = { read: looksAfterRoom, write: nobody };

/**
 * `[room]`: figures that administrators work out from the log. Years of many rooms would leave whoever opens them no room
 * to say anything.
 */
export const roomReport: Family = {
  read: looksAfterRoom,
  write: looksAfterRoom,
  largest: 4_000_000,
  apart: true,
};

const runsEvent = (access: Access): boolean =>
  access.way[0] !== undefined && isEventAdmin(access, access.way[0]);

/** The same figures of an event's rooms, `[event, room, day]`. */
export const eventReport: Family = { ...roomReport, read: runsEvent, write: runsEvent };
