import { documents } from '../../../catalogue';
import type { RecordStore } from '../../../backend/stores';
import { PRESENCE, writtenAt, type PositionDocument } from '../../../model/position';
import { timeNow } from '../../../model/time-now';
import type { Attendance } from './attendance';

/** A page that is not on the list gets so long to write again, or to answer, before its user counts as gone. */
const PATIENCE = 60_000;
/** Between two people who could clear the same place. */
const TURN = 400;

/** Clears away the places of people who have left the room. Only a place that is marked as asked for may be removed. */
export class LeftBehind {
  private readonly asked = new Set<string>();
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  constructor(
    private readonly records: RecordStore,
    private readonly attendance: Attendance,
    private readonly room: string,
  ) {}

  /** People whose last page has closed. The first of those present clears up; the others only if it does not. */
  sweep(): void {
    for (const uid of this.attendance.gone) {
      const isGone = () => this.attendance.gone.includes(uid);
      const steps = [
        () => this.mark(uid).catch(() => undefined),
        () => this.records.remove(this.place(uid)),
        () => this.attendance.strike(uid),
      ];
      // Whoever only loads the page again may be back between any two of them.
      this.once(uid, this.attendance.turn * TURN, async () => {
        for (const step of steps) if (isGone()) await step();
      });
    }
  }

  /** Somebody whose page is on no list, as after a fault: asks, and clears up when nobody answers. */
  doubt(place: PositionDocument): void {
    const { uid } = place;
    if (timeNow() - writtenAt(place) <= PATIENCE || this.attendance.isPresent(uid)) return;
    void this.mark(uid).catch(() => undefined);
    this.once(uid, PATIENCE, async () => {
      const answer = await this.records.read(this.place(uid));
      if (answer && (answer.a ?? 0) < 0) await this.records.remove(this.place(uid));
    });
  }

  end(): void {
    for (const timer of this.timers) clearTimeout(timer);
  }

  private once(uid: string, delay: number, task: () => Promise<void>): void {
    if (this.asked.has(uid)) return;
    this.asked.add(uid);
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      task()
        .catch((error: unknown) => {
          if (!this.attendance.isPresent(uid))
            console.warn(`The place of ${uid} could not be cleared.`, error);
        })
        .finally(() => this.asked.delete(uid));
    }, delay);
    this.timers.add(timer);
  }

  private mark(uid: string): Promise<void> {
    return this.records.patch(this.place(uid), { a: PRESENCE.probed });
  }

  private place(uid: string) {
    return documents.positions(this.room).at(uid);
  }
}
