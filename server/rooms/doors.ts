import { isCall, isInCall, roomsIn } from '../../src/model/chat';
import type { Backend } from './backend';
import type { Room } from './room';
import type { Rooms } from './rooms';

/** Whoever was inside may come back for so long: from a conversation apart, a silent corner or a lost line. */
const REMEMBERED = 3_600_000;
/** Nobody stays longer without their line being lost once. */
const LONGEST_STAY = 24 * REMEMBERED;
/** Whoever is let in may be at the door before the one who lets them in has told so. */
const PATIENCE = 3000;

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
    private readonly backend: Pick<Backend, 'carriesKey' | 'letIn'>,
  ) {}

  /**
   * The room in whose conference somebody may take part, or false. Its conferences begin with its id. A call is
   * between the two whose ids it names; other conferences of no room are open.
   */
  async admit(uid: string, conference: string): Promise<string | undefined | false> {
    if (isCall(conference)) return isInCall(conference, uid) ? undefined : false;
    const room = await this.roomOf(conference);
    if (!room) return undefined;
    if (room.stored.isBanned(uid)) return false;
    if (!(await this.mayEnter(uid, room)) && !(await this.isLetIn(uid, room.id))) return false;
    this.remember(uid, room.id, LONGEST_STAY);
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

  /** The hour in which somebody may come back begins. What is written there is theirs to read as long. */
  remember(uid: string, room: string, lasting = REMEMBERED): void {
    const now = this.rooms.now();
    this.backend.letIn(uid, room, lasting).catch((error: unknown) => console.error(error));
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
