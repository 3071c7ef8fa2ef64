/** An entry of `chatOnRoom`, `userChat`, `talk/room` and `eventQuestions`. */
export interface ChatMessage {
  /** The time of sending in milliseconds, like `createdAt`. */
  _id: number;
  createdAt: number;
  text: string;
  /** A link found in the text. */
  link?: string;
  user: { _id: string; avatar: string; name: string; token?: string };
}

/** The key of two users' conversation in `userChat`: both uids, the one that sorts later first. */
export function chatLink(one: string, other: string): string {
  return one > other ? `${one}_${other}` : `${other}_${one}`;
}
