import type { PresentUser } from '../../../bridge/to-world';
import { guestFigure } from '../../../model/figures';
import { isGuest } from '../../../model/ids';
import { PRESENCE, type PositionDocument } from '../../../model/position';
import type { UserRecord } from '../../../model/user';
import type { WorldPort } from '../core/world-port';

interface Ports {
  world: WorldPort;
  /** The record of a user with an account; undefined when there is none. */
  profile(uid: string): Promise<UserRecord | undefined>;
  guestName(): string;
  /** Address of the guest's model. */
  guestLook(uid: string): string;
  changed(): void;
}

/** The people in sight, each introduced to the world page once. */
export class People {
  private readonly places = new Map<string, PositionDocument>();
  private readonly users = new Map<string, PresentUser>();

  constructor(private readonly ports: Ports) {}

  get list(): readonly PresentUser[] {
    return [...this.users.values()];
  }

  /** Takes somebody's latest place; who is new is introduced as soon as the record has been read. */
  async put(place: PositionDocument): Promise<void> {
    const { uid } = place;
    const expected = this.places.has(uid);
    this.places.set(uid, place);
    const user = this.users.get(uid);
    if (user) {
      user.position = place;
      if (place.a !== PRESENCE.probed) this.ports.world.send('updateUser', { user: place });
    } else if (!expected) await this.meet(uid);
  }

  remove(uid: string): void {
    const place = this.places.get(uid);
    this.places.delete(uid);
    if (!this.users.delete(uid)) return;
    this.ports.world.send('removeUser', { user: place! });
    this.ports.changed();
  }

  /** Somebody has a new name or picture. */
  change(uid: string, look: Pick<UserRecord, 'full_name' | 'profile_picture'>): void {
    const user = this.users.get(uid);
    if (!user) return;
    this.users.set(uid, { ...user, ...look });
    this.ports.changed();
  }

  /** Removes everybody else. */
  keep(uids: readonly string[]): void {
    const kept = new Set(uids);
    for (const uid of [...this.places.keys()]) if (!kept.has(uid)) this.remove(uid);
  }

  /** Tells a world page that has just opened who is here. */
  introduce(): void {
    for (const user of this.users.values()) this.ports.world.send('addUser', { user });
  }

  /** Puts everybody where they are by now. */
  settle(): void {
    for (const { position } of this.users.values())
      this.ports.world.send('updateUser', { user: { ...position, f: true } });
  }

  private async meet(uid: string): Promise<void> {
    const record = isGuest(uid)
      ? {
          uid,
          full_name: `${this.ports.guestName()}${uid}`,
          avatarUrl: this.ports.guestLook(uid),
          profile_picture: guestFigure(uid).portrait,
        }
      : await this.ports.profile(uid).catch(() => undefined);
    const position = this.places.get(uid);
    // They may have left meanwhile, or left and come back.
    if (!record || !position || this.users.has(uid)) return;
    const user: PresentUser = { ...record, position, positionDoor: null };
    this.users.set(uid, user);
    this.ports.world.send('addUser', { user });
    this.ports.changed();
  }
}
