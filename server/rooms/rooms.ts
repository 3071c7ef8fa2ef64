import type { Backend } from './backend';
import { Doors } from './doors';
import { Room } from './room';
import { followRoom, type StoredRoom } from './stored-room';

/** Each room moves on this often. */
const TICK = 50;
/** Rooms take turns within a tick, so that nobody's command waits until all others' rooms have been shown. */
const BEAT = 10;
export const BEATS = TICK / BEAT;
/** An empty room sleeps at once and is forgotten after this long. */
const FORGOTTEN_AFTER = 60_000;

interface Open {
  room: Room;
  /** On which of the beats within a tick it moves on. */
  turn: number;
  /** When somebody was there last. */
  usedAt: number;
  /** Ends the live queries that tell of the stored room. */
  unfollow(): void;
  /** When its last failure was reported. */
  failedAt?: number;
}

/** All rooms at work in this process, under one clock. */
export class Rooms {
  private readonly opening = new Map<string, Promise<Room | undefined>>();
  private readonly rooms = new Map<string, Open>();
  readonly doors: Doors;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private due = 0;
  private beat = 0;
  /** The beats on which a room with people has its turn, one bit each. */
  private awake = 0;
  private opened = 0;
  private endLooking = () => {};

  constructor(
    private readonly backend: Backend,
    readonly now: () => number,
  ) {
    this.doors = new Doors(this, backend);
  }

  start(): void {
    this.due = this.now();
    this.schedule();
    this.endLooking = this.doors.watch();
  }

  stop(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.endLooking();
    for (const open of this.rooms.values()) open.unfollow();
    this.rooms.clear();
  }

  get all(): Room[] {
    return [...this.rooms.values()].map(({ room }) => room);
  }

  private shut(room: Room): Promise<void> {
    return this.doors.shut(room).catch((error: unknown) => console.error(`${room.id} was not shut.`, error));
  }

  /** The room at work, read from the store when it isn't yet. Nothing when there is no such room. */
  open(id: string): Promise<Room | undefined> {
    const known = this.rooms.get(id);
    if (known) return Promise.resolve(known.room);
    let opening = this.opening.get(id);
    if (!opening) {
      opening = this.read(id).finally(() => this.opening.delete(id));
      this.opening.set(id, opening);
    }
    return opening;
  }

  /** Moves on the rooms whose turn it is. */
  tick(): void {
    const now = this.now();
    this.beat = (this.beat + 1) % BEATS;
    this.awake = 0;
    for (const [id, open] of this.rooms) {
      if (open.room.watchers.size > 0) {
        open.usedAt = now;
        this.awake |= 1 << open.turn;
        if (open.turn === this.beat) this.tickRoom(open, now);
      }
      // Some only talk there, and hear as well when they are sent away.
      else if (open.room.talkers.size > 0) open.usedAt = now;
      else if (now - open.usedAt > FORGOTTEN_AFTER) {
        open.unfollow();
        this.rooms.delete(id);
        void this.shut(open.room);
      }
    }
  }

  /** What goes wrong in one room stays in it. */
  private tickRoom(open: Open, now: number): void {
    try {
      open.room.tick();
    } catch (error) {
      if (now - (open.failedAt ?? -Infinity) < FORGOTTEN_AFTER) return;
      open.failedAt = now;
      console.error(`Room ${open.room.id} stumbles.`, error);
    }
  }

  private schedule(): void {
    const beats = this.untilNextTurn();
    // What a busy moment held up is made good at once, but never more than a tick.
    this.due = Math.max(this.due + beats * BEAT, this.now() - TICK);
    this.timer = setTimeout(() => {
      this.beat += beats - 1;
      this.tick();
      // Unless that has ended all.
      if (this.timer) this.schedule();
    }, this.due - this.now());
  }

  /** Beats on which nobody is moved are passed over: waking up costs as much as moving a small room. */
  private untilNextTurn(): number {
    for (let beats = 1; beats < BEATS; beats++)
      if (this.awake & (1 << ((this.beat + beats) % BEATS))) return beats;
    return BEATS;
  }

  /** Voice settings, walls and editors come from the store as they change. */
  private read(id: string): Promise<Room | undefined> {
    return new Promise((resolve) => {
      let room: Room | undefined;
      const unfollow = followRoom(this.backend, id, (stored) => {
        // Whoever is in a room that was removed stays there until they leave.
        if (room) return stored && this.refresh(room, stored);
        if (!stored) {
          queueMicrotask(() => unfollow());
          return resolve(undefined);
        }
        room = new Room(stored, this.now);
        const turn = (this.opened += 1) % BEATS;
        this.rooms.set(id, { room, turn, usedAt: this.now(), unfollow: () => unfollow() });
        resolve(room);
      });
    });
  }

  private refresh(room: Room, stored: StoredRoom): void {
    const wasLocked = room.stored.record.locked;
    try {
      room.refresh(stored);
      if (stored.record.locked && !wasLocked) void this.shut(room);
    } catch (error) {
      console.error(`Room ${room.id} could not take over what was stored.`, error);
    }
  }
}
