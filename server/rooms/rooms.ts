import type { Platform } from '../contracts';
import { Room } from './room';
import { readRoom } from './stored-room';

const TICK = 50;
/** An empty room sleeps at once and is forgotten after this long. */
const FORGOTTEN_AFTER = 60_000;
/** Voice settings, walls and editors come from the store this often while somebody is there. */
const REFRESHED_EVERY = 5000;

interface Open {
  room: Room;
  /** When somebody was there last. */
  usedAt: number;
  readAt: number;
  /** When its last failure was reported. */
  failedAt?: number;
}

/** All rooms at work in this process, under one clock. */
export class Rooms {
  private readonly opening = new Map<string, Promise<Room | undefined>>();
  private readonly rooms = new Map<string, Open>();
  private timer: ReturnType<typeof setTimeout> | undefined;
  private due = 0;

  constructor(
    private readonly platform: Platform,
    readonly now: () => number,
  ) {}

  start(): void {
    this.due = this.now();
    this.schedule();
  }

  stop(): void {
    clearTimeout(this.timer);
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

  tick(): void {
    const now = this.now();
    for (const [id, open] of this.rooms) {
      if (open.room.watchers.size > 0) {
        open.usedAt = now;
        this.tickRoom(open, now);
        if (now - open.readAt > REFRESHED_EVERY) void this.reread(open, now);
      } else if (now - open.usedAt > FORGOTTEN_AFTER) this.rooms.delete(id);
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
    this.due = Math.max(this.due + TICK, this.now());
    this.timer = setTimeout(() => {
      this.schedule();
      this.tick();
    }, this.due - this.now());
  }

  private async read(id: string): Promise<Room | undefined> {
    const stored = await readRoom(this.platform, id);
    if (!stored) return undefined;
    const room = new Room(stored, this.now);
    this.rooms.set(id, { room, usedAt: this.now(), readAt: this.now() });
    return room;
  }

  private async reread(open: Open, now: number): Promise<void> {
    open.readAt = now;
    try {
      const stored = await readRoom(this.platform, open.room.id, open.room.stored);
      if (stored) open.room.refresh(stored);
    } catch (error) {
      console.error(`Room ${open.room.id} could not be read again.`, error);
    }
  }
}
