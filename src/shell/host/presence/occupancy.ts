import { get } from 'firebase/database';
import { getDocs } from 'firebase/firestore';
import { documents, realtimePaths } from '../../../backend/catalogue';
import type { Backend } from '../../../backend/connect';
import { collectionRef, realtimeRef } from '../../../backend/references';
import type { PositionDocument } from '../../../model/position';
import { sameSpace, type SpaceId } from '../../../model/same-space';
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

export async function countPeople(backend: Backend, room: string, space: SpaceId): Promise<number> {
  const [places, attendees] = await Promise.all([
    getDocs(collectionRef(backend, documents.positions(room))),
    get(realtimeRef(backend, realtimePaths.attendance(room))),
  ]);
  return peopleIn(
    space,
    places.docs.map((place) => place.data()),
    (attendees.val() as Attendees | null) ?? {},
  );
}
