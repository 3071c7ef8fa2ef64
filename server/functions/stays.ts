/** One person's time in a room, from the moment the page asked for the room's record. */
export interface Stay {
  entered: number;
  /** Where only a page has told of the beginning: when the server first heard of it. */
  heard?: number;
  /** Others could see them there. */
  seen?: boolean;
  /** The log entry that the stay has already, once it was reported. */
  entry?: string;
}

const stays = new Map<string, Stay>();
const most = 20_000;
/** A page that was killed reports nothing; what began so long ago is another visit. */
const longest = 12 * 3_600_000;

/** Notes that somebody entered. Asking for the room again during a stay begins no new one. */
export function enter(uid: string, room: string, now = Date.now()): void {
  const key = `${room}/${uid}`;
  const present = stays.get(key);
  if (present && !present.entry && now - present.entered < longest) return;
  stays.delete(key);
  stays.set(key, { entered: now });
  if (stays.size > most) stays.delete(stays.keys().next().value!);
}

export const stayOf = (uid: string, room: string): Stay | undefined => stays.get(`${room}/${uid}`);

export function noteEntry(uid: string, room: string, stay: Stay): void {
  stays.set(`${room}/${uid}`, stay);
}
