import {
  child,
  onDisconnect,
  onValue,
  push,
  ref,
  remove,
  set,
  type DatabaseReference,
} from 'firebase/database';
import { realtimePaths } from '../../../backend/catalogue';
import type { Backend } from '../../../backend/connect';
import { realtimeRef } from '../../../backend/references';

/** For each user, each of their connections: true while it stands. */
export type Attendees = Record<string, Record<string, boolean>>;

export const isHere = (connections: Record<string, boolean> = {}) =>
  Object.values(connections).includes(true);

/**
 * Who has a page open in the room. The realtime store itself notices when a connection ends, whether the tab was
 * closed or the network lost, so nobody's figure is left standing there.
 */
export class Attendance {
  private people: Attendees = {};
  private readonly list: DatabaseReference;
  private readonly own: DatabaseReference;
  private ends: (() => void)[] = [];

  constructor(
    private readonly backend: Pick<Backend, 'realtime'>,
    room: string,
    private readonly uid: string,
  ) {
    this.list = realtimeRef(backend, realtimePaths.attendance(room));
    this.own = push(child(this.list, uid));
  }

  /** Calls back with the people in the room at every change. */
  enter(changed: () => void): void {
    this.ends = [
      onValue(ref(this.backend.realtime, '.info/connected'), (connected) => {
        if (connected.val()) void this.signIn().catch((error: unknown) => console.warn(error));
      }),
      onValue(this.list, (people) => {
        this.people = (people.val() as Attendees | null) ?? {};
        this.forgetOldPages();
        changed();
      }),
    ];
  }

  async leave(): Promise<void> {
    for (const end of this.ends) end();
    await onDisconnect(this.own).cancel();
    await remove(this.own);
  }

  isPresent(uid: string): boolean {
    return isHere(this.people[uid]);
  }

  /** Those whose last page has closed and whose place nobody has cleared away yet. */
  get gone(): string[] {
    return Object.keys(this.people).filter((uid) => uid !== this.uid && !this.isPresent(uid));
  }

  /** How many others come first when one of all who are here has something to do. */
  get turn(): number {
    const present = Object.keys(this.people).filter((uid) => this.isPresent(uid));
    return Math.max(0, present.sort().indexOf(this.uid));
  }

  /** Takes somebody who has left off the list. */
  async strike(uid: string): Promise<void> {
    await remove(child(this.list, uid));
  }

  private async signIn(): Promise<void> {
    await onDisconnect(this.own).set(false);
    await set(this.own, true);
  }

  private forgetOldPages(): void {
    for (const [page, open] of Object.entries(this.people[this.uid] ?? {})) {
      if (!open && page !== this.own.key)
        void remove(child(this.list, `${this.uid}/${page}`)).catch(() => undefined);
    }
  }
}
