import type { Realtime } from '../contracts';

/** One person's time in a room, from the moment the page asked for the room's record. */
export interface Stay {
  entered: number;
  /** Where the server knows nothing of the beginning: when it first heard of it. */
  heard?: number;
  /** Others could see them there. */
  seen?: boolean;
  /** When the server itself last found them there. */
  last?: number;
  /** The log entry that the stay has already. */
  entry?: string;
  /** A page has said that they leave. */
  left?: true;
}

/** Whoever hasn't been there for so long was away: what comes then is another stay. */
export const AWAY = 5 * 60_000;
const most = 20_000;

/** All present stays, of one server. */
export class Stays {
  private readonly all = new Map<string, Stay>();

  of = (uid: string, room: string): Stay | undefined => this.all.get(`${room}/${uid}`);

  /** Notes that somebody entered. Asking for the room again during a stay begins no new one. */
  enter(uid: string, room: string, now = Date.now()): void {
    const present = this.of(uid, room);
    if (!present || present.left || hasEnded(present, now)) this.begin(uid, room, { entered: now });
  }

  /** The server itself finds them there. Who is back after a while, as when the lid of a computer was closed, begins anew. */
  see(uid: string, room: string, now: number): void {
    const known = this.of(uid, room);
    if (!known) return;
    const stay = hasEnded(known, now) ? this.begin(uid, room, { entered: now }) : known;
    Object.assign(stay, { seen: true, last: now });
  }

  begin(uid: string, room: string, stay: Stay): Stay {
    const key = `${room}/${uid}`;
    this.all.delete(key);
    this.all.set(key, stay);
    if (this.all.size > most) this.all.delete(this.all.keys().next().value!);
    return stay;
  }
}

/** Without a word: a page that was killed reports nothing. */
export const hasEnded = ({ last, entered }: Stay, now: number): boolean => now - (last ?? entered) > AWAY;

/**
 * Since when the server itself knows that they are there. What a page says of earlier times isn't believed, nor that somebody
 * who once asked for the room's record has stayed.
 */
export const knownSince = (stay: Stay | undefined, now: number): number =>
  stay && !hasEnded(stay, now) ? (stay.heard ?? stay.entered) : now;

const known = new WeakMap<Realtime, Stays>();

/** The stays in the rooms of a realtime store, as far as this server has seen them. */
export function staysIn({ realtime }: { realtime: Realtime }): Stays {
  if (!known.has(realtime)) known.set(realtime, new Stays());
  return known.get(realtime)!;
}
