/*
 * Binds the paths of rooms, their side collections and the world map to one context. Most methods
 * just hand out a reference for the caller to read or watch. Saving a room, listing a film and
 * searching the map are passed on to functions shared with other code.
 */
import { getDocs } from 'firebase/firestore';
import type { MapPoint } from '../../../model/map-point';
import type { DeliveredRoom, RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import { documents, realtimePaths } from '../../../catalogue';
import { collectionRef, documentRef, realtimeRef } from '../../references';
import { deleteDocument } from '../../step';
import type { Context } from '../context';
import { plotsNear, watchPlots, type Position } from '../plots';
import { listFilm } from '../room-films';

type WithId = Pick<RoomRecord, 'id'>;

/** Rooms, who is in them, and the map they stand on. */
export function roomOperations(context: Context) {
  const { backend, rooms } = context;
  const room = (id: string) => documentRef(backend, documents.rooms().at(id));

  return {
    getRoom: room,
    getRooms: () => collectionRef(backend, documents.rooms()),
    // Names the room's own document alone. Firestore does not take nested collections along when
    // it deletes a document.
    deleteRoom: ({ id }: WithId) => deleteDocument(backend, room(id)),
    /** Stores what changed in the room; one without an id becomes a new room. */
    updateRoom: (record: Partial<DeliveredRoom>) => rooms.save(record),

    getUserRoomPosition: (roomId: string) => collectionRef(backend, documents.positions(roomId)),
    // Writes nothing itself: the caller gets the reference and does the update.
    updateConferenceUsers: ({ id }: WithId) => documentRef(backend, documents.conference(id)),
    getUserFavoriteRooms: ({ uid }: Pick<UserRecord, 'uid'>) =>
      collectionRef(backend, documents.favouriteRooms(uid)),
    // `listFilm` names the entry by the time of the call, so showing the same video again later
    // adds a second entry.
    addVideoToRoomList: (roomId: string, video: string) => listFilm(context, roomId, video),
    getVideoToRoomList: (roomId: string) => collectionRef(backend, documents.roomVideos(roomId)),
    getRoomIASnapshot: (taskId: string) => documentRef(backend, documents.mediaTasks().at(taskId)),

    getSocial: ({ id }: WithId) => documentRef(backend, documents.socialEntries().at(id)),
    getSocialRoomRef: () => collectionRef(backend, documents.socialEntries()),
    getRoomCommentsRef: (roomId: string) => collectionRef(backend, documents.roomComments(roomId)),
    // This reference belongs to the Realtime Database, so Firestore's read and listen functions do
    // not work on it.
    getRoomUserDailyPresence: (roomId: string) => realtimeRef(backend, realtimePaths.dailyPresence(roomId)),

    getMapPointsRef: (event: string) => collectionRef(backend, documents.mapPoints(event)),
    // Resolves to the raw query snapshot. Around latitude 10 and longitude 20 it covers latitudes
    // 9.99 to 10.01, and a plot at latitude 10 and longitude 150 is found too.
    getMapPoints: (event: string, at: Position) => getDocs(plotsNear(backend, event, at)),
    // Unlike `getMapPoints` this hands `told` plain lists, the whole list each time and not just
    // what changed.
    watchMapPoints: (
      event: string,
      at: Position,
      told: (plots: MapPoint[]) => void,
      failed: (error: Error) => void,
    ) => watchPlots(backend, event, at, told, failed),
  };
}
