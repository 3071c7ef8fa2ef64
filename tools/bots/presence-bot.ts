import type { PositionDocument } from '../../src/model/position';
import type { RoomRecord } from '../../src/model/room';
import { Attendance } from './attendance';
import type { Guest, Platform } from './session';

/** Reports a second while walking, as a page sends them at most. */
const REPORTS = 5;
/** Units a second, how far from the entry, and how long a pause between two walks, in milliseconds. */
const SPEED = 1.6;
const STROLL = 6;
const PAUSE = 4000;

/** Walks about in a 3D room, where each page owns its user's place and others learn of it from the store. */
export class PresenceBot {
  private x: number;
  private y: number;
  private target = { x: 0, y: 0 };
  private restUntil = 0;
  private readonly entry: { x: number; y: number; z: number };
  private attendance: Attendance | undefined;
  private reporting: Promise<void> = Promise.resolve();
  private gone = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly platform: Platform,
    private readonly guest: Guest,
    private readonly room: RoomRecord,
  ) {
    this.entry = { x: 0, y: 0, z: 0, ...room.defaultPlace };
    this.x = this.entry.x + spread(STROLL);
    this.y = this.entry.y + spread(STROLL);
    this.choose();
  }

  async enter(): Promise<void> {
    this.attendance = await Attendance.enter(this.platform, this.guest, this.room.id);
    await this.report(true);
    this.walk();
  }

  /** Without a word, as when a phone loses its network. */
  vanish(): void {
    this.gone = true;
    clearTimeout(this.timer);
    this.attendance?.vanish();
  }

  async leave(): Promise<void> {
    this.gone = true;
    clearTimeout(this.timer);
    // A report that is still under way would put the place back.
    await this.reporting;
    await this.attendance?.leave();
    await this.platform.remove(this.guest, this.path);
  }

  private get path(): string {
    return `userPosition/${this.room.id}/position/${this.guest.uid}`;
  }

  private walk(): void {
    this.timer = setTimeout(async () => {
      const moved = this.step();
      if (moved) this.reporting = this.report(false).catch((error: unknown) => console.error(String(error)));
      await this.reporting;
      if (!this.gone) this.walk();
    }, 1000 / REPORTS);
  }

  /** False while the bot rests. */
  private step(): boolean {
    if (Date.now() < this.restUntil) return false;
    const dx = this.target.x - this.x;
    const dy = this.target.y - this.y;
    const part = Math.min(1, SPEED / REPORTS / Math.hypot(dx, dy));
    this.x += dx * part;
    this.y += dy * part;
    if (part === 1) {
      this.restUntil = Date.now() + PAUSE * Math.random();
      this.choose();
    }
    return true;
  }

  private choose(): void {
    this.target = { x: this.entry.x + spread(STROLL), y: this.entry.y + spread(STROLL) };
  }

  private report(entering: boolean): Promise<void> {
    const space = this.room.defaultSpace ?? 0;
    const document: PositionDocument = {
      uid: this.guest.uid,
      x: this.x,
      y: this.y,
      z: this.entry.z,
      s: '',
      sp: space,
      spa: [space],
      t: Date.now(),
      o: Math.atan2(this.target.x - this.x, this.y - this.target.y),
      it: {},
      a: 0,
      ch: 0,
      ...(entering && { f: true as const }),
    };
    return this.platform.write(this.guest, this.path, { ...document });
  }
}

const spread = (reach: number) => (2 * Math.random() - 1) * reach;
