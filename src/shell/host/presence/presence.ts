import { documents } from '../../../catalogue';
import type { Stores } from '../../../backend/stores';
import type { PositionReport } from '../../../bridge/from-world';
import type { PresentUser } from '../../../bridge/to-world';
import { PRESENCE, type PositionDocument, type PositionReply } from '../../../model/position';
import { placesIn, visibilityOf } from '../../../model/room';
import { sameSpace, type SpaceId } from '../../../model/same-space';
import { timeNow } from '../../../model/time-now';
import type { UserRecord } from '../../../model/user';
import type { AppDataService } from '../../services/app-data.service';
import type { Visit } from '../core/visit';
import type { WorldPort } from '../core/world-port';
import { Attendance } from './attendance';
import { channelFor } from './channel';
import { LeftBehind } from './left-behind';
import { OwnPlace } from './own-place';
import { People } from './people';
import { Watcher } from './watcher';

/** Reports that come faster are left out, unless they are forced. */
const PAUSE = 100;
const CLICK_SHOWS = 3000;

export interface PresencePorts {
  stores: Pick<Stores, 'records' | 'feeds'>;
  world: WorldPort;
  state: Pick<AppDataService, 'channel' | 'activeItens'>;
  profile(uid: string): Promise<UserRecord | undefined>;
  guestName(): string;
  guestLook(uid: string): string;
  muted(): boolean;
  /** Nothing lies over the page. */
  isLookedAt(): boolean;
  /** The people in sight are others now. */
  changed(people: readonly PresentUser[]): void;
}

/**
 * The user's presence in one room: where the own figure stands, told to the others, and where the others stand, told
 * to the world page. Nothing else writes the own position document.
 */
export class Presence {
  readonly people: People;
  private readonly attendance: Attendance;
  private readonly own: OwnPlace;
  private readonly leftBehind: LeftBehind;
  private watcher?: Watcher;
  private entered?: Promise<void>;
  private hasLeft = false;
  /** The space that the user is in; in a grid it follows from the place. */
  space: SpaceId;
  private reportedAt = 0;

  constructor(
    private readonly ports: PresencePorts,
    private readonly visit: Visit,
  ) {
    const { records, feeds } = ports.stores;
    const { room, uid, arrival } = visit;
    this.space = arrival.space;
    this.people = new People({ ...ports, changed: () => ports.changed(this.people.list) });
    this.attendance = new Attendance(feeds, room.id, uid);
    this.leftBehind = new LeftBehind(records, this.attendance, room.id);
    this.own = new OwnPlace(records, documents.positions(room.id).at(uid), () =>
      ports.isLookedAt() ? this.mood : PRESENCE.away,
    );
  }

  /** Joins a channel of the entrance's space, stands at the entrance and looks around. */
  enter(): Promise<void> {
    this.entered ??= this.join();
    return this.entered;
  }

  /** Where the world page says that the own figure is. */
  report({ x, y, z, space, speech, orientation, force }: PositionReport): boolean {
    const t = timeNow();
    if (t - this.reportedAt < PAUSE && !force) return false;
    this.reportedAt = t;
    const seen = visibilityOf(this.visit.room, { x, y }, space);
    const place: PositionDocument = {
      uid: this.visit.uid,
      x,
      y,
      z: Number(z) || 0,
      s: speech ?? '',
      sp: spelled(seen.space),
      ...(force && { f: true }),
      t,
      o: Number(orientation) || 0,
      spa: seen.spa.map(spelled),
      it: { ...this.ports.state.activeItens },
      a: this.mood,
    };
    // A failed entry is logged where it began.
    this.entered?.then(
      () => {
        if (!this.hasLeft) this.own.replace({ ...place, ch: this.ports.state.channel });
      },
      () => undefined,
    );
    if (!sameSpace(seen.space, this.space)) this.look(seen.space);
    return true;
  }

  /** Changes single fields of the own position document, such as the emoji. */
  patch(fields: Partial<PositionDocument>): void {
    this.own.patch(fields);
  }

  /** Shows the others for a moment what the user has just clicked. */
  clickMark(id: string): void {
    const t = timeNow();
    this.own.patch({ ck: id, t });
    setTimeout(() => this.own.patch({ ck: '', t: t + CLICK_SHOWS }), CLICK_SHOWS);
  }

  /** Muted, or simply here. */
  tellMood(): void {
    this.own.patch({ a: this.mood, t: timeNow() });
  }

  /** The page is looked at again. Whoever moved meanwhile stands there at once, instead of walking all the way. */
  comeBack(): void {
    this.tellMood();
    this.people.settle();
  }

  tellAway(): void {
    this.own.patch({ a: PRESENCE.away });
  }

  async leave(): Promise<void> {
    this.hasLeft = true;
    this.watcher?.end();
    this.leftBehind.end();
    this.people.keep([]);
    await Promise.all([this.own.remove(), this.attendance.leave()]);
  }

  private async join(): Promise<void> {
    const { state, stores } = this.ports;
    // The thread gets ready while the channel is being found.
    const capacity = placesIn(this.visit.room);
    if (capacity) this.watcher = new Watcher((reply) => this.hear(reply));
    this.attendance.enter(() => this.leftBehind.sweep());
    const places = await stores.records.list(documents.positions(this.visit.room.id), {
      where: [['sp', '==', spelled(this.space)]],
      order: ['ch', 'desc'],
    });
    // Whoever has gone on meanwhile stands in another room.
    if (this.hasLeft) return;
    const others = places.filter(({ uid }) => uid !== this.visit.uid);
    state.channel = channelFor(others, capacity || 1);
    this.stand();
    this.look(this.space);
  }

  /** Where the visit begins, until the world page knows better. Without a height nobody shows the figure yet. */
  private stand(): void {
    this.own.guard();
    const { room, uid, arrival } = this.visit;
    if (!room.defaultPlace) return;
    const { x, y } = arrival.place;
    this.own.replace({
      uid,
      x,
      y,
      s: 0,
      sp: spelled(this.space),
      f: true,
      t: timeNow() * 10,
      o: 0,
      spa: visibilityOf(room, { x, y }, this.space).spa.map(spelled),
      it: [],
      a: PRESENCE.present,
      ch: this.ports.state.channel,
    });
  }

  private look(space: SpaceId): void {
    this.space = space;
    const { channel } = this.ports.state;
    this.watcher?.aim({ room: this.visit.room, uid: this.visit.uid, space: spelled(space), channel });
  }

  private hear(reply: PositionReply): void {
    if (reply.type === 'complete') return this.people.keep(reply.uids);
    const { type, ...place } = reply;
    if (type === 'removed') return this.people.remove(place.uid);
    if (type === 'added' && place.uid !== this.visit.uid) this.leftBehind.doubt(place);
    void this.people.put(place);
  }

  private get mood(): number {
    return this.ports.muted() ? PRESENCE.muted : PRESENCE.present;
  }
}

/** The store tells 2 from "2" in lists: everybody writes numbers as numbers. */
function spelled(space: SpaceId): SpaceId {
  const number = Number(space);
  return space === '' || Number.isNaN(number) ? space : number;
}
