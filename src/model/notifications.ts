import { timeNow } from './time-now';
import type { UserRecord } from './user';

/** A record of a user's feed `user_notifications/{uid}`. */
export interface UserNotification {
  event: string;
  time: number;
  senderUid: string;
  senderName: string;
  senderThumbnail: string;
  subject: string;
  message: string;
  kind: string;
  /** Room id, position, address, accept flag …: the kind decides. */
  link?: string | number | boolean;
  read: boolean;
  /** The reply button's label. */
  action: string;
  /** True when this replies to a request. */
  answer?: boolean | string;
  /** Not stored: readers add the record's push key. */
  key?: string;
}

/** What a room owner sends to everyone in the room. */
export interface RoomBroadcast {
  subject: string;
  kind: 'text' | 'video';
  date: number;
  message?: string;
  video?: string;
  image?: string;
  read?: boolean;
  key?: string;
}

/** `talkMode` carries the new voice mode and who keeps the microphone. */
export interface TalkMode {
  all: 0 | 1 | -1;
  me: string | string[];
}

/** A record of the room's feed that asks something of one user, or of everyone when `link` names nobody. */
export interface RoomRequest extends Omit<UserNotification, 'link'> {
  link?: UserNotification['link'] | TalkMode;
}

/** A record of a room's feed `room_notifications/{room}`. */
export type RoomNotification = RoomBroadcast | RoomRequest;

type Filled = Omit<UserNotification, 'link' | 'answer' | 'key'>;

/** A record of a feed with all that it has to hold. Whoever writes one says its kind, and what it tells beside that. */
export const noticeFrom = <Fields extends Partial<RoomRequest> & { kind: string }>(
  { uid, full_name, profile_picture }: Pick<UserRecord, 'uid' | 'full_name' | 'profile_picture'>,
  fields: Fields,
): Filled & Fields => ({
  event: 'none',
  time: timeNow(),
  senderUid: uid,
  senderName: full_name ?? '',
  senderThumbnail: profile_picture ?? '',
  subject: '',
  message: '',
  read: false,
  action: '',
  ...fields,
});

/** A record of an event's feed `event_notifications/{event}`, keyed by its `date`. */
export interface EventNotification {
  subject: string;
  kind: string;
  date: number;
  /** Only users in this room act on it. */
  room?: string;
  avatar?: string;
  picture?: string;
  video?: string;
  message?: string;
  image?: string;
  full_name?: string;
  /** Only this user, users of this `kind`, or the company's workers of this `kind` see it. */
  uid?: string;
  userKind?: number;
  group?: number;
  read?: boolean;
  key?: string;
}

const REPLY_LABELS: Record<string, [request: string, reply: string]> = {
  blink: ['Piscar de volta', 'OK'],
  askContact: ['Sim', 'Adicionar'],
  callToGroup: ['Aceito', 'Ir para mesa'],
  chat: ['Ir para conversa', 'Ir para conversa'],
  askToEnterTable: ['Aceito ir pra mesa', 'Ir para mesa'],
};

/** The label of a user notification's reply button. */
export function replyLabel(kind: string, answer: UserNotification['answer']): string {
  const labels = Object.hasOwn(REPLY_LABELS, kind) ? REPLY_LABELS[kind] : undefined;
  return labels?.[answer ? 1 : 0] ?? '';
}
