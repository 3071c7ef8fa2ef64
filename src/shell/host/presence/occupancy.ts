import { documents, realtimePaths } from '../../../catalogue';
import type { PositionDocument } from '../../../model/position';
import { sameSpace, type SpaceId } from '../../../model/same-space';
import type { Stores } from '../../../backend/stores';
import { type Attendees, isHere } from './attendance';

/**
 * How many people are in a space. Places stay for a while after their user has gone, until somebody clears them away:
 * only those count whose user has a page open in the room.
 */
export function peopleIn(
  space: SpaceId,
  places: readonly Pick<PositionDocument, 'uid' | 'sp'>[],
  attendees: Attendees,
): number {
  return places.filter(({ uid, sp }) => sameSpace(sp ?? 0, space) && isHere(attendees[uid])).length;
}

/** The same for a room, without the one who asks. */
export async function countPeople(
  backend: Pick<Stores, 'records' | 'feeds'>,
  room: string,
  space: SpaceId,
  asker?: string,
): Promise<number> {
  const [places, attendees] = await Promise.all([
    backend.records.list(documents.positions(room)),
    backend.feeds.read(realtimePaths.attendance(room)),
  ]);
  const others = places.filter(({ uid }) => uid !== asker);
  return peopleIn(space, others, (attendees as Attendees | null) ?? {});
}
