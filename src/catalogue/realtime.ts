import type { ChatMessage, RoomLine, SpeakerQuestion } from '../model/chat';
import type { DoneActions } from '../model/actions/shared';
import type { InHand } from '../model/in-hand';
import type { TokenMetadata } from '../model/token-metadata';
import type { EventNotification, RoomNotification, UserNotification } from '../model/notifications';
import type { DailyPresence, Photo, PresenceEntry, RoomReport, WallImage } from '../model/reports';
import { realtime, type RealtimePath } from './paths';

type Id = string | number;
/** A list whose entries stand under generated keys that rise with time. */
type Pushed<T> = Record<string, T>;

/** Two browsers agree on how they connect. */
export interface Negotiation {
  from: string;
  /** A connection that was lost is made anew, under another name. */
  call: string;
  /** An offer, an answer, or a candidate, as JSON: browsers differ in what they put into it. */
  description?: string;
  candidate?: string;
}

/** Every path of the realtime store. */
export const realtimePaths = {
  userNotifications: (uid: Id) => realtime<Pushed<UserNotification>>('user_notifications', uid),
  roomNotifications: (room: Id) => realtime<Pushed<RoomNotification>>('room_notifications', room),
  /** Keyed by each record's `date`. */
  eventNotifications: (event: Id) => realtime<Pushed<EventNotification>>('event_notifications', event),
  /** A room's chat, or a conversation inside it. */
  roomChat: (room: Id, conversation?: Id | null): RealtimePath<Pushed<ChatMessage>> =>
    conversation ? realtime('chatOnRoom', room, conversation) : realtime('chatOnRoom', room),
  userChat: (link: Id) => realtime<Pushed<ChatMessage>>('userChat', link),
  /** Up to when somebody has read each of their conversations, by its link: all their devices know. */
  readChats: (uid: Id) => realtime<Record<string, number>>('readChats', uid),
  proximityChat: (room: Id) => realtime<Pushed<RoomLine>>('talk', 'room', room),
  eventQuestions: (event: Id) => realtime<Pushed<SpeakerQuestion>>('eventQuestions', event),
  eventEmojis: (event: Id) =>
    realtime<Pushed<{ thumbnail: string; timestamp: number }>>('event_emojis', event),
  gallery: (uid: Id) => realtime<Pushed<Photo>>('userGallery', uid),
  photoWall: (event: Id) => realtime<Record<string, WallImage>>('eventImages', event, 'mural'),
  roomLog: (room: Id) => realtime<Record<string, Pushed<PresenceEntry>>>('roomLog', room),
  dailyPresence: (room: Id) => realtime<DailyPresence>('roomUserDailyPresence', room),
  roomReport: (room: Id) => realtime<Record<string, RoomReport>>('roomReport', room),
  eventReport: (event: Id, room: Id, day: string) => realtime<RoomReport>('eventReport', event, room, day),
  tokenMetadata: (item: Id) => realtime<TokenMetadata>('nfts', item),
  /**
   * Who has a page open in the room: for each user, each of their connections, true while it stands. The store itself
   * writes false for one that ends, however it ends.
   */
  attendance: (room: Id) => realtime<Record<string, Record<string, boolean>>>('attendance', room),
  /** Who may take part in a room's conversation though it is locked, and until when. The server alone writes it. */
  letIn: (room: Id) => realtime<Record<string, number>>('letIn', room),
  /** The things that people of the room have in their hands, by object id. */
  inHand: (room: Id) => realtime<Record<string, InHand>>('inHand', room),
  /** What somebody had out of their own bag when their line was cut, by object id: nobody has it, and it waits for them. */
  leftInHand: (room: Id, uid: Id) => realtime<Record<string, false>>('leftInHand', room, uid),
  /** What things of the room have been made to do that everybody sees. */
  acted: (room: Id) => realtime<DoneActions>('acted', room),
  /** Browsers that look for each other to talk directly: who is there, by participant. */
  participants: (topic: Id) => realtime<Record<string, { joined: true }>>('topics', topic, 'participants'),
  /** What the others tell one of them, to connect. */
  negotiations: (topic: Id, participant: Id) =>
    realtime<Pushed<Negotiation>>('topics', topic, 'negotiations', participant),
} as const;
