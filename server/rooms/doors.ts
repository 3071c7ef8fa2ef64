import { isCall, isInCall } from '../../src/model/chat';
import type { Backend } from './backend';
import type { Room } from './room';
import type { Rooms } from './rooms';

/** Whoever was inside may come back for so long: from a conversation apart, a silent corner or a lost line. */
const REMEMBERED = 3_600_000;
/** Whoever is let in may be at the door before the one who lets them in has told so. */
const PATIENCE = 3000;
/** Ids of rooms hold a few hyphens at most. */
const MOST_HYPHENS = 8;

interface Waiting {
  uid: string;
  room: string;
  open(): void;
}

/** Who may talk in rooms that are locked: those with the key, those who were inside, and whom they let in. */
export class Doors {
  /** Until when somebody may come back, by person and room. */
  private readonly guests = new Map<string, number>();
  private readonly waiting = new Set<Waiting>();

  constructor(
    private readonly rooms: Pick<Rooms, 'open' | 'now'>,
    private readonly backend: Pick<Backend, 'carriesKey'>,
  ) {}

  /**
   * The room in whose conference somebody may take part, or false. Its conferences begin with its id. A call is
   * between the two whose ids it names; other conferences of no room are open.
   */
  async admit(uid: string, conference: string): Promise<string | undefined | false> {
    if (isCall(conference)) return isInCall(conference, uid) ? undefined : false;
    const room = await this.roomOf(conference);
    if (!room) return undefined;
    if (!(await this.mayEnter(uid, room)) && !(await this.isLetIn(uid, room.id))) return false;
    this.remember(uid, room.id);
    return room.id;
  }

  /** Somebody opens to somebody else. Whoever waits outside opens to nobody. */
  async letIn(by: string, uid: string, room: Room): Promise<void> {
    if (!room.stored.record.locked || !(await this.mayEnter(by, room))) return;
    this.remember(uid, room.id);
    for (const one of this.waiting) if (one.uid === uid && one.room === room.id) one.open();
  }

  private async roomOf(conference: string): Promise<Room | undefined> {
    for (const id of roomsIn(conference)) {
      const room = await this.rooms.open(id);
      if (room) return room;
    }
    return undefined;
  }

  private async mayEnter(uid: string, { id, stored }: Room): Promise<boolean> {
    const { locked, key } = stored.record;
    if (!locked || stored.mayEdit(uid)) return true;
    if ((this.guests.get(placeOf(uid, id)) ?? 0) > this.rooms.now()) return true;
    return Boolean(key) && this.backend.carriesKey(uid, id);
  }

  private isLetIn(uid: string, room: string): Promise<boolean> {
    return new Promise((resolve) => {
      const end = (admitted: boolean) => {
        clearTimeout(timer);
        this.waiting.delete(waiting);
        resolve(admitted);
      };
      const waiting = { uid, room, open: () => end(true) };
      const timer = setTimeout(() => end(false), PATIENCE);
      this.waiting.add(waiting);
    });
  }

  /** The hour in which somebody may come back begins. */
  remember(uid: string, room: string): void {
    const now = this.rooms.now();
    const place = placeOf(uid, room);
    // At the end of the map: those in front are forgotten first.
    this.guests.delete(place);
    this.guests.set(place, now + REMEMBERED);
    for (const [old, until] of this.guests) {
      if (until > now) return;
      this.guests.delete(old);
    }
  }
}

const placeOf = (uid: string, room: string) => `${room}/${uid}`;

/**
 * What may be a room's id at the beginning of a conference's name, the longest first. Things at which one talks apart put
 * their own name before it.
 */
function roomsIn(conference: string): string[] {
  const parts = conference.split('-').slice(0, MOST_HYPHENS + 1);
  const begins = parts.slice(1).map((_part, index) => parts.slice(0, parts.length - 1 - index).join('-'));
  return [...begins, ...(/\d{10,}$/.exec(conference) ?? [])];
}
