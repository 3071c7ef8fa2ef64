import { documents } from '../../catalogue';
import type { DocumentPath } from '../../catalogue';
import { idText } from '../../model/ids';
import { DEFAULT_WORLD } from '../../model/platform';
import { editsRoom, runsRoom, worldOf, type Grounds } from '../../model/rights';
import type { RoomRecord } from '../../model/room';
import type { AppDataService } from './app-data.service';
import type { Stores } from '../../backend/stores';

type Here = Pick<AppDataService, 'instagramUser' | 'grounds' | 'userEventContainer'>;

/** Whether the user may change the present room and what stands in it. */
export const editsHere = ({ instagramUser, grounds }: Omit<Here, 'userEventContainer'>): boolean =>
  editsRoom(instagramUser, grounds);

/** Whether the user looks after the present room: as an editor, or with its key in the bag. */
export const runsHere = ({ instagramUser, grounds, userEventContainer }: Here): boolean =>
  runsRoom(instagramUser, grounds, userEventContainer);

/** The records beside the room's own that give rights there. What cannot be read gives none. */
export async function groundsAround(
  room: RoomRecord,
  { records }: Pick<Stores, 'records'>,
): Promise<Omit<Grounds, 'room'>> {
  const read = <T>(place: DocumentPath<T>) => records.read(place).catch(() => undefined);
  const named = idText(room.company);
  const [event, company, plot, home] = await Promise.all([
    read(documents.events().at(worldOf(room))),
    named ? read(documents.companies().at(named)) : undefined,
    read(documents.mapPoints(worldOf(room)).at(room.id)),
    read(documents.events().at(DEFAULT_WORLD)),
  ]);
  return { event, company, plot, home };
}
