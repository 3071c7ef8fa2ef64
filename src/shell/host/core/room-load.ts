import { untilReached } from '../../../backend/until-reached';
import { documents, isId, ofToday } from '../../../catalogue';
import { AD_HOC, isAdHoc } from '../../../model/ad-hoc-room';
import { newId } from '../../../model/ids';
import { copyOf } from '../../../model/merge';
import { DEFAULT_ROOM } from '../../../model/platform';
import type { DeliveredRoom, RoomRecord } from '../../../model/room';
import { fetchLocalCompany, fetchLocalRoom } from '../../../backend/records/device-server';
import type { Stores } from '../../../backend/stores';

/** The room's record; undefined when there is none. On devices that have a room of their own it is that one. */
export async function loadRoom(
  id: string,
  records: Pick<Stores, 'items' | 'rooms'>,
  ios: boolean,
): Promise<DeliveredRoom | undefined> {
  if (isAdHoc(id)) return adHocRoom(id);
  // Addresses are typed by people.
  if (!isId(String(id))) return undefined;
  return untilReached(async () => {
    const room = await records.rooms.load(id);
    return ios && room?.ios ? records.rooms.load(room.ios) : room;
  });
}

/** The room as the world page gets it: a copy, with the things that stand in it. */
export async function deliveredRoom(
  room: DeliveredRoom,
  records: Pick<Stores, 'items' | 'rooms'>,
): Promise<DeliveredRoom> {
  if (room.localRoom) return room;
  const userItens = await records.items.list(documents.roomItems(room.id));
  return { ...copyOf(room), userItens };
}

function adHocRoom(id: string): DeliveredRoom {
  return {
    id: id === AD_HOC ? AD_HOC + newId() : id,
    name: 'sem nome',
    multiplayer: 0,
    textures: { meetingBackground: '' },
    father: DEFAULT_ROOM,
  };
}

/** A room and its company from a server on the user's own machine, which keeps them as files. */
export async function loadLocalRoom(
  id: string,
): Promise<{ room: DeliveredRoom; activeWrits: Record<string, unknown> }> {
  const json = async <T>(answer: Promise<Response>) => (await answer).json() as Promise<T>;
  const room = await json<RoomRecord>(fetchLocalRoom(id));
  const { npcs, writs = [] } = await json<{ npcs?: unknown[]; writs?: { group: string }[] }>(
    fetchLocalCompany(room.company ?? ''),
  );
  return {
    room: { ...ofToday(documents.rooms().at(id).path, room), localRoom: true, npcs, writs },
    activeWrits: Object.fromEntries(writs.map((writ) => [writ.group, writ])),
  };
}
