import type { Vector } from '../../engine/core';
import { turn } from '../control/yaw';

/** People are shown as they were so long ago: there mostly is a next place to walk to. All times in milliseconds. */
const DELAY = 220;
/** When nothing is heard of a walk it goes on for so long, ever slower. */
const GUESS = 350;
/** Reports of a walk come faster than this; who said nothing for longer was standing. */
const PAUSE = 400;
/** Metres a second: nobody walks faster than the first; whoever seems faster than the second was put there. */
const WALK = 1.8;
const JUMP = 12;
const KEPT = 12;

export interface Place extends Vector {
  yaw: number;
}

interface Report extends Place {
  time: number;
  /** The walk ends here. */
  last: boolean;
}

/** Where somebody is between the reports of their places: in steady motion, however unsteadily reports arrive. */
export class Trail {
  private readonly reports: Report[] = [];
  /** The least that the sender's clock and the way here ever differed from the own clock. */
  private lag = Infinity;
  /** How far the shown place is off the true one, after a wrong guess. */
  private readonly slip = { x: 0, y: 0, z: 0 };
  private readonly shown = { x: 0, y: 0, z: 0 };
  private readAt = 0;
  private guessed = false;
  private corrected = false;

  /** `sent` is the sender's time, if it is known; `last` says that the walk ended there. Returns true after a jump. */
  add(place: Place, now: number, { sent = now, last = false } = {}): boolean {
    const before = this.reports.at(-1);
    const time = Math.max(this.timeOf(sent, now), (before?.time ?? -Infinity) + 1);
    const way = before ? Math.hypot(place.x - before.x, place.y - before.y, place.z - before.z) : 0;
    const took = before ? time - before.time : 0;
    const jumped = !before || (way > 3 && way / took > JUMP / 1000);
    if (jumped) this.reports.length = 0;
    // They stood until shortly before: else they would creep here through the whole pause.
    else if (took > PAUSE)
      this.reports.push({ ...before, time: time - Math.min(took - 1, Math.max(110, (way / WALK) * 1000)) });
    this.reports.push({ x: place.x, y: place.y, z: place.z, yaw: place.yaw, time, last });
    if (this.reports.length > KEPT) this.reports.splice(0, this.reports.length - KEPT);
    this.corrected = this.guessed && !jumped;
    if (jumped) this.slip.x = this.slip.y = this.slip.z = 0;
    return jumped;
  }

  /** Writes the place at a time into `out`. */
  read(now: number, out: Place): void {
    const time = now - DELAY;
    const { reports, slip, shown } = this;
    if (reports.length === 0) return;
    let next = reports.length - 1;
    while (next > 0 && reports[next - 1]!.time > time) next -= 1;
    const to = reports[next]!;
    const from = reports[next - 1] ?? to;
    const part = to === from ? 1 : partOf(time, from, to);
    out.x = from.x + (to.x - from.x) * part;
    out.y = from.y + (to.y - from.y) * part;
    out.z = from.z + (to.z - from.z) * part;
    out.yaw = from.yaw + turn(from.yaw, to.yaw) * Math.min(1, part);
    if (this.corrected) {
      slip.x = shown.x - out.x;
      slip.y = shown.y - out.y;
      slip.z = shown.z - out.z;
      this.corrected = false;
    }
    const ease = Math.exp((this.readAt - now) / 120);
    shown.x = out.x += slip.x *= ease;
    shown.y = out.y += slip.y *= ease;
    shown.z = out.z += slip.z *= ease;
    this.readAt = now;
    this.guessed = part > 1;
  }

  /** The sender's time on the own clock, as if every report had come as quickly as the quickest. */
  private timeOf(sent: number, now: number): number {
    const lag = now - sent;
    // Clocks are set anew, or run a little faster than others.
    if (!(Math.abs(lag - this.lag) < 5000)) this.lag = lag;
    this.lag = Math.min(lag, this.lag + 1);
    return sent + this.lag;
  }
}

/** How much of the way between two reports is done: more than all of it while the next one is awaited. */
function partOf(time: number, from: Report, to: Report): number {
  const took = to.time - from.time;
  if (time <= to.time) return Math.max(0, (time - from.time) / took);
  if (to.last) return 1;
  const over = Math.min(time - to.time, GUESS);
  return 1 + (over - over ** 2 / (2 * GUESS)) / took;
}
