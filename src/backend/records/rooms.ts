import { GeoPoint, getDocs, orderBy, query, startAfter, endBefore } from 'firebase/firestore';
import type { MapPoint } from '../../model/map-point';
import type { DeliveredRoom, RoomRecord } from '../../model/room';
import type { UserRecord } from '../../model/user';
import { documents, realtimePaths } from '../../catalogue';
import { collectionRef, documentRef, realtimeRef } from '../references';
import { deleteDocument, setDocument, watchFound } from '../step';
import type { Context } from './context';

type WithId = Pick<RoomRecord, 'id'>;
interface Position {
  lat: number;
  lng: number;
}

/** Rooms, who is in them, and the map they stand on. */
export function roomOperations({ backend, rooms }: Context) {
  const room = (id: string) => documentRef(backend, documents.rooms().at(id));
  /**
   * Within a hundredth of a degree of latitude. The store orders places by latitude and then by longitude, so the
   * longitude narrows nothing but the edges: whoever draws them leaves out what is far away.
   */
  const plotsNear = (event: string, { lat, lng }: Position) =>
    query(
      collectionRef(backend, documents.mapPoints(event)),
      orderBy('location'),
      startAfter(new GeoPoint(lat - 0.01, lng + 0.01)),
      endBefore(new GeoPoint(lat + 0.01, lng - 0.01)),
    );

  return {
    getRoom: room,
    getRooms: () => collectionRef(backend, documents.rooms()),
    deleteRoom: ({ id }: WithId) => deleteDocument(backend, room(id)),
    /** Stores what changed in the room; one without an id becomes a new room. */
    updateRoom: (record: Partial<DeliveredRoom>) => rooms.save(record),

    getUserRoomPosition: (roomId: string) => collectionRef(backend, documents.positions(roomId)),
    updateConferenceUsers: ({ id }: WithId) => documentRef(backend, documents.conference(id)),
    getUserFavoriteRooms: ({ uid }: Pick<UserRecord, 'uid'>) =>
      collectionRef(backend, documents.favouriteRooms(uid)),

    addVideoToRoomList(roomId: string, video: string): Promise<void> {
      const date = Date.now();
      return setDocument(backend, documentRef(backend, documents.roomVideos(roomId).at(date)), {
        video,
        date,
      });
    },
    getVideoToRoomList: (roomId: string) => collectionRef(backend, documents.roomVideos(roomId)),
    getRoomIASnapshot: (taskId: string) => documentRef(backend, documents.mediaTasks().at(taskId)),

    getSocial: ({ id }: WithId) => documentRef(backend, documents.socialEntries().at(id)),
    getSocialRoomRef: () => collectionRef(backend, documents.socialEntries()),
    getRoomCommentsRef: (roomId: string) => collectionRef(backend, documents.roomComments(roomId)),
    getRoomUserDailyPresence: (roomId: string) => realtimeRef(backend, realtimePaths.dailyPresence(roomId)),

    getMapPointsRef: (event: string) => collectionRef(backend, documents.mapPoints(event)),
    /** The plots round about a place. */
    getMapPoints: (event: string, at: Position) => getDocs(plotsNear(event, at)),
    /** Tells the same plots as they are, now and whenever one of them changes. */
    watchMapPoints: (
      event: string,
      at: Position,
      told: (plots: MapPoint[]) => void,
      failed: (error: Error) => void,
    ) =>
      watchFound(
        backend,
        documents.mapPoints(event),
        plotsNear(event, at),
        ({ docs }) => told(docs.flatMap((plot) => plot.data() ?? [])),
        failed,
      ),
  };
}
