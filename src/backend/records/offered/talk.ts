/*
 * Reads and writes the live side of an event in the Realtime Database: chats, questions, emojis,
 * galleries, the photo wall and passing signals. Readers get a reference to listen on, while
 * writers add a child or set one value below a matching path. A reader and a writer meet only if
 * both are given the same parts of the path.
 */
import { push, ref, remove } from 'firebase/database';
import type { ChatMessage, RoomLine } from '../../../model/chat';
import type { EventDocument } from '../../../model/event';
import type { Photo, WallImage } from '../../../model/reports';
import { timeNow } from '../../../model/time-now';
import type { UserRecord } from '../../../model/user';
import { join, realtimePaths } from '../../../catalogue';
import { realtimeRef } from '../../references';
import { addValue, setValue } from '../../values';
import type { Context } from '../context';

type WithId = Pick<EventDocument, 'id'>;
type Person = Pick<UserRecord, 'uid'>;

/** Chats, galleries and the small signals of a live event. */
export function talkOperations({ backend }: Context) {
  /** Any path: callers join it from several parts. */
  const at = (path: string) => ref(backend.realtime, path);

  return {
    // An empty `roomlink` adds nothing to the path: room '1' with '' gives chatOnRoom/1.
    // `addRoomMessage` builds its path in the same way.
    getRoomMessages: (room: string, roomlink?: string | null) =>
      realtimeRef(backend, realtimePaths.roomChat(room, roomlink)),
    addRoomMessage: (room: string, roomlink: string | null | undefined, newmessage: ChatMessage) =>
      addValue(backend, realtimePaths.roomChat(room, roomlink), newmessage),

    getUserMessages: (link: string) => realtimeRef(backend, realtimePaths.userChat(link)),
    // The caller names the root in `source`, while `getUserMessages` takes its root from the
    // catalogue. The message turns up there only if both lead to the same path.
    addUserMessage: (source: string, roomlink: string, newmessage: ChatMessage) =>
      addValue(backend, { path: join(source, roomlink) }, newmessage),

    messageReadFromLocalPosition: (room: string) => realtimeRef(backend, realtimePaths.proximityChat(room)),

    async messageWriteToLocalPosition(room: string, message: RoomLine): Promise<void> {
      await addValue(backend, realtimePaths.proximityChat(room), message);
    },

    // The type lets an event lack its id, but the path needs one: pass only events that have it.
    // The same goes for the emojis.
    getEventQuestions: ({ id }: WithId) => realtimeRef(backend, realtimePaths.eventQuestions(id!)),
    addEventQuestions: ({ id }: WithId, message: ChatMessage) =>
      addValue(backend, realtimePaths.eventQuestions(id!), message),

    getUserGallery: ({ uid }: Person) => realtimeRef(backend, realtimePaths.gallery(uid)),
    addUserGallery: ({ uid }: Person, photo: Photo) =>
      push(realtimeRef(backend, realtimePaths.gallery(uid)), photo),

    getEmojis: ({ id }: WithId) => realtimeRef(backend, realtimePaths.eventEmojis(id!)),
    addEmojis: ({ id }: WithId, thumbnail: string) =>
      push(realtimeRef(backend, realtimePaths.eventEmojis(id!)), { thumbnail, timestamp: timeNow() }),

    getEventThumbnails: (eventId: string) => realtimeRef(backend, realtimePaths.photoWall(eventId)),
    /** Records the like on the picture itself, so that likes given at the same time all count. */
    async likeEventThumbnails(img: WallImage, eventId: string, uid: string): Promise<void> {
      // Changes the picture in hand at once, before the write is done. Spreading also copes with a
      // picture that has no likes yet.
      img.likes = { ...img.likes, [uid]: true };
      // The uid is the key, so a second like by the same person sets the same value again.
      await setValue(backend, { path: join('eventImages', eventId, 'mural', img.uid, 'likes', uid) }, true);
    },
    // Setting null removes the picture from the Realtime Database, together with the likes stored
    // below it.
    banEventThumbnails: (img: WallImage, eventId: string, _uid?: string) =>
      setValue(backend, { path: join('eventImages', eventId, 'mural', img.uid) }, null),

    getChannelReference: at,
    /** A signal: those who listen hear of it, and nothing stays behind. */
    async pushChannel(channel: string, senderId: string, data: unknown): Promise<void> {
      // `push` gives back something that is both the new child's reference and a promise of its
      // write, so it can be awaited and then removed.
      const signal = push(at(channel), { sender: senderId, message: data });
      await signal;
      // Comes after the write has succeeded. If the write fails, the error reaches the caller and
      // this line is not run.
      await remove(signal);
    },
  };
}
