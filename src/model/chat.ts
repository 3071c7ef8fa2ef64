import type { Point3 } from './geometry';

/** An entry of `chatOnRoom`, `userChat`, `talk/room` and `eventQuestions`. */
export interface ChatMessage {
  /** The time of sending in milliseconds, like `createdAt`. */
  _id: number;
  createdAt: number;
  text: string;
  /** A link found in the text, or whether the text is one. */
  link?: string | boolean;
  user: { _id: string; avatar: string; name: string; token?: string };
}

/** A line of a room's chat, `talk/room/{room}`. */
export interface RoomLine extends ChatMessage {
  event?: string;
  /** Where its writer stood; a room's id in lines that report a fault. */
  channel?: Partial<Point3> | string;
  /** Heard and written down by the writer's browser. */
  recording?: true;
}

/** The key of two users' conversation in `userChat`: both uids, the one that sorts later first. */
export function chatLink(one: string, other: string): string {
  return one > other ? `${one}_${other}` : `${other}_${one}`;
}
