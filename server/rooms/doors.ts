import { isCall, isInCall, roomsIn } from '../../src/model/chat';
import type { KeptOut } from '../../src/model/entry';
import { idText } from '../../src/model/ids';
import { roomOfTable } from '../../src/model/rights';
import type { Backend } from './backend';
import type { Room } from './room';
import type { Rooms } from './rooms';

/** Whoever was inside may come back for so long: from a conversation apart, a silent corner or a lost line. */
const REMEMBERED = 3_600_000;
/** Nobody stays longer without their line being lost once. */
const LONGEST_STAY = 24 * REMEMBERED;
/** Whoever is let in may be at the door before the one who lets them in has told so. */
const PATIENCE = 3000;
/** How often it is looked whether those who talk in locked rooms still may, in milliseconds. */
const LOOK = 10_000;

interface Waiting {
  uid: string;
  room: string;
  open(): void;
}

/** Who may talk in rooms that are locked: those with the key, those who were inside, and whom they let in. */
export class Doors {
  private readonly waiting = new Set<Waiting>();

  constructor(
    private readonly rooms: Pick<Rooms, 'open' | 'all'>,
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
    return (await this.opens(uid, room)) && (await this.opensAround(uid, room)) && room;
  }

  private async opens(uid: string, room: Room): Promise<boolean> {
    const why = await this.whyKeptOut(uid, room);
    if (why && why !== 'locked') return false;
    if (!room.stored.record.locked) room.callers.add(uid);
    // Whose right it is, as owner or by the key, has it as long as that is so.
    else if (!why) return true;
    else if (!(await this.backend.wasLetIn(uid, room.id)) && !(await this.isLetIn(uid, room.id)))
      return false;
    this.remember(uid, room.id, LONGEST_STAY);
    return true;
  }

  /** A table at which people sit is locked with the room around it. */
  private async opensAround(uid: string, table: Room): Promise<boolean> {
    const id = aroundTable(table);
    const around = id ? await this.rooms.open(id) : undefined;
    return !around || this.opens(uid, around);
  }

  /** Somebody has left a conversation: from a silent corner they may come back, and whoever was let in, for an hour. */
  async left(uid: string, room: Room): Promise<void> {
    if (!room.stored.record.locked || (await this.backend.wasLetIn(uid, room.id)))
      this.remember(uid, room.id);
  }

  /**
   * The door is locked, or nobody is left behind it: of all who have come through while it stood open, those stay whom
   * others see inside.
   */
  async shut(room: Room): Promise<void> {
    const away = new Set([...room.callers].filter((uid) => !this.isInside(uid, room)));
    room.callers.clear();
    // One after the other, since a full hall has thousands: first those who still hear it.
    for (const talker of [...room.talkers]) {
      if (!away.has(talker.uid)) continue;
      await this.backend.letIn(talker.uid, room.id, 0);
      talker.dismiss();
    }
    for (const uid of away) await this.backend.letIn(uid, room.id, 0);
  }

  private isInside(uid: string, room: Room): boolean {
    for (const one of this.rooms.all)
      if ((one === room || aroundTable(one) === room.id) && one.users.has(uid)) return true;
    return false;
  }

  /** Keys are taken away, and who runs a place changes, while people talk. Returns the end. */
  watch(): () => void {
    const look = async () => {
      for (const room of this.rooms.all)
        for (const talker of room.stored.record.locked ? [...room.talkers] : [])
          if (!(await this.mayEnter(talker.uid, room))) talker.dismiss();
    };
    const timer = setInterval(() => void look().catch(complain), LOOK);
    return () => clearInterval(timer);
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

  private async mayEnter(uid: string, room: Room): Promise<boolean> {
    const why = await this.whyKeptOut(uid, room);
    return why === 'locked' ? this.backend.wasLetIn(uid, room.id) : !why;
  }

  /** Whether somebody may stand in a room, or before its door. The key is looked up only for whom it would help. */
  async mayCome(uid: string, room: Room): Promise<boolean> {
    const { stored } = room;
    return stored.mayCome(uid) || (stored.mayCome(uid, true) && this.hasKey(uid, room));
  }

  private async whyKeptOut(uid: string, room: Room): Promise<KeptOut | undefined> {
    const { stored } = room;
    const why = stored.whyKeptOut(uid);
    return why && !stored.whyKeptOut(uid, true) && (await this.hasKey(uid, room)) ? undefined : why;
  }

  private async hasKey(uid: string, { id, stored }: Room): Promise<boolean> {
    return Boolean(stored.record.key) && this.backend.carriesKey(uid, id);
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
  private remember(uid: string, room: string, lasting = REMEMBERED): void {
    this.backend.letIn(uid, room, lasting).catch(complain);
  }
}

const aroundTable = ({ stored }: Room): string => idText(roomOfTable(stored.record));

const complain = (error: unknown) =>
  console.error('Who may talk in a room was not looked up or noted.', error);
