import type { RoomRecord } from '../../model/room';
import { spaceKey, type SpaceId } from '../../model/same-space';

/** Whoever is in one space of a room, each heard by distance. Those who meet are together in all of them. */
export const spaceConference = (
  { id, meeting }: Pick<RoomRecord, 'id' | 'meeting'>,
  space: SpaceId,
): string => `${id}-${spaceKey(meeting ? 0 : space)}@common`;

export const itemConference = (room: string, objectId: string): string => `${room}-${objectId}`;

/** Whether a user may take part in a room's conferences. */
export function canJitsi({ jitsiKey, jitsiTalkers }: RoomRecord, uid: string): boolean {
  return Boolean(jitsiKey) && (!jitsiTalkers || jitsiTalkers.includes(uid));
}
