import { realtimePaths, type RealtimePath } from '../../../catalogue';
import type { FeedStore } from '../../../backend/stores';
import { entryOf } from '../../../catalogue';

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
  private readonly list: RealtimePath<Attendees>;
  /** The entry of this page among the user's. */
  private readonly own: string;
  private stop = () => {};
  private signOut = async () => {};

  constructor(
    private readonly feeds: FeedStore,
    room: string,
    private readonly uid: string,
  ) {
    this.list = realtimePaths.attendance(room);
    this.own = feeds.newKey(entryOf(this.list, uid));
  }

  /** Calls back with the people in the room at every change. */
  enter(changed: () => void): void {
    this.signOut = this.feeds.hold(this.page(this.own), true, false);
    this.stop = this.feeds.watch(this.list, (people) => {
      this.people = people ?? {};
      this.forgetOldPages();
      changed();
    });
  }

  async leave(): Promise<void> {
    this.stop();
    await this.signOut();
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
    await this.feeds.remove(entryOf(this.list, uid));
  }

  private page(key: string): RealtimePath<boolean> {
    return entryOf(entryOf(this.list, this.uid), key);
  }

  private forgetOldPages(): void {
    for (const [page, open] of Object.entries(this.people[this.uid] ?? {})) {
      if (!open && page !== this.own) void this.feeds.remove(this.page(page)).catch(() => undefined);
    }
  }
}
