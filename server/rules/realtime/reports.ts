import { editsRoomAt, isEventAdmin } from '../documents/roles';
import { nobody, type Access, type Family } from './family';

/** `[room]` or, in an event's report, `[event, room, day]`. Who was where when is not everybody's business. */
function administers(access: Access): boolean {
  const place = access.way[0];
  return place !== undefined && (editsRoomAt(access, place) || isEventAdmin(access, place));
}

/** The presence log, which only the server writes. */
export const presence: Family = { read: administers, write: nobody };

/**
 * Figures that administrators work out from the log. Years of many rooms would leave whoever opens them no room to say
 * anything.
 */
export const report: Family = { read: administers, write: administers, largest: 4_000_000, ofPlace: true };
