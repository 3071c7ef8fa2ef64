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
  private readonly waiting = new Set<Waiting>();

  constructor(
    private readonly rooms: Pick<Rooms, 'open'>,
    private readonly backend: Pick<Backend, 'carriesKey' | 'letIn' | 'wasLetIn'>,
  ) {}

  /**
   * The room in whose conference somebody may take part, or false. Its conferences begin with its id. A call is
   * between the two whose ids it names; other conferences of no room are open.
   */
  async admit(uid: string, conference: string): Promise<Room | undefined | false> {
    if (isCall(conference)) return isInCall(conference, uid) ? undefined : false;
    const room = await this.roomOf(conference);
    if (!room) return undefined;
    if (room.stored.isBanned(uid)) return false;
    if (!(await this.mayEnter(uid, room)) && !(await this.isLetIn(uid, room.id))) return false;
    this.remember(uid, room.id, LONGEST_STAY);
    return room;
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
    return (await this.backend.wasLetIn(uid, id)) || (Boolean(key) && this.backend.carriesKey(uid, id));
  }

  private isLetIn(uid: string, room: string): Promise<boolean> {
    return new Promise((resolve) => {
      const end = (admitted: boolean) => {
        clearTimeout(timer);
        this.waiting.delete(waiting);
        resolve(admitted);
      };
      const waiting = { uid, room, open: () => end(true) };
      // It may have been told while the backend was still being asked.
      const look = () => void this.backend.wasLetIn(uid, room).then(end, () => end(false));
      const timer = setTimeout(look, PATIENCE);
      this.waiting.add(waiting);
    });
  }

  /**
   * The hour in which somebody may come back begins. What is written there is theirs to read as long. The backend keeps it:
   * this server may be another one by then.
   */
  remember(uid: string, room: string, lasting = REMEMBERED): void {
    this.backend.letIn(uid, room, lasting).catch((error: unknown) => console.error(error));
  }
}
