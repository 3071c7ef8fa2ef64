import type { Point3 } from './geometry';

/** An entry of `chatOnRoom`, `userChat` and `talk/room`. */
export interface ChatMessage {
  /** The time of sending in milliseconds, like `createdAt`. */
  _id: number;
  createdAt: number;
  text: string;
  /** A link found in the text, or whether the text is one. */
  link?: string | boolean;
  user: { _id: string; avatar: string; name: string; token?: string };
  /** Between two people: a file or a voice note, with its address as `text`. */
  type?: 'file' | 'wav';
  /** The file's own name. */
  name?: string;
}

/** An entry of `eventQuestions`. */
export interface SpeakerQuestion extends ChatMessage {
  /** The activity at which it was asked; none when it is for the whole event. */
  talk?: { id: string; name: string };
}

/** A line of a room's chat, `talk/room/{room}`. */
export interface RoomLine extends ChatMessage {
  event?: string;
  /** Where its writer stood; a room's id in lines that report a fault. */
  channel?: Partial<Point3> | string;
  /** Heard and written down by the writer's browser. */
  recording?: true;
}

/** Everywhere the same order, whatever the browser speaks: both people must work out one key. */
const inOrder = (one: string, other: string) =>
  one.localeCompare(other, 'en') <= 0 ? [one, other] : [other, one];

/** The key of two users' conversation in `userChat`: both uids, the one that sorts later first. */
export const chatLink = (one: string, other: string): string => inOrder(one, other).reverse().join('_');

const CALL = 'carvprivatechat_';

/** Two people's own conference. */
export const callRoom = (one: string, other: string): string => `${CALL}${inOrder(one, other).join('_')}`;

/** Whether a conference is two people's own. */
export const isCall = (conference: string): boolean => conference.startsWith(CALL);

/** Whether somebody is one of the two whose conference it is. */
export function isInCall(conference: string, uid: string): boolean {
  const pair = conference.slice(CALL.length);
  return isCall(conference) && (pair.startsWith(`${uid}_`) || pair.endsWith(`_${uid}`));
}

/** Ids of rooms hold a few hyphens at most. */
const MOST_HYPHENS = 8;

/**
 * What may be a room's id at the beginning of a conference's name, the longest first. Things at which one talks apart put
 * their own name before it.
 */
export function roomsIn(conference: string): string[] {
  const parts = conference.split('-').slice(0, MOST_HYPHENS + 1);
  const begins = parts.slice(1).map((_part, index) => parts.slice(0, parts.length - 1 - index).join('-'));
  return [...begins, ...(/\d{10,}$/.exec(conference) ?? [])];
}
