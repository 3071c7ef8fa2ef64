import { knowBag } from '../../../backend/records/bag';
import { openStreetViews } from '../../../backend/records/street-views';
import { arrivalIn } from '../../../model/arrival';
import { isGuest } from '../../../model/ids';
import { worldOf, type Grounds } from '../../../model/rights';
import type { DeliveredRoom, RoomRecord } from '../../../model/room';
import type { TranslationService } from '../../texts/translation.service';
import { countOthers, whyKeptOutOf } from './entry';
import type { Host } from './host';
import type { EntryFault } from './view';
import { editsHere, groundsAround } from '../../services/rights';
import { isAdHoc } from '../../../model/ad-hoc-room';
import { deliveredRoom } from './room-load';
import { recallPlace } from './kept-place';
import './same-tab';
import { startParts, type Visit } from './visit';
import type { WorldFrame } from './world-frame';
import { worldPageOf, type WorldPage } from './world-page';

/** Screens of their own, from which a meeting room does not lead away. */
const MEETING_SCREENS = ['meeting', 'dashboard', 'speakerroom'];

/** The room that the user is in: what the screen shows of it, the page it runs in, and the visit. */
export class Stay {
  private visit?: Visit;
  private endVisit = () => {};
  private rightsKnown?: Promise<void>;

  constructor(
    private readonly host: Host,
    private readonly frame: WorldFrame,
    private readonly texts: Pick<TranslationService, 'getDefaultLanguage'>,
    private readonly ios: boolean,
  ) {}

  /** The present room's id; undefined before the first one. */
  get room(): string | undefined {
    return this.visit?.room.id;
  }

  async enter(room: DeliveredRoom, newPage = true): Promise<void> {
    const { state, view } = this.host;
    this.end();
    if (room.meeting && !view.inPage && !MEETING_SCREENS.includes(state.page)) {
      this.host.go.meeting(room.id);
      return;
    }
    view.fault.set(undefined);
    this.show(room);
    const user = state.instagramUser!;
    if (isGuest(user.uid)) user.room = room.id;
    const isBack = recallPlace(user, room) && !this.visit;
    const visit = { uid: user.uid, room, arrival: arrivalIn(room, user) };
    this.visit = visit;
    if (await this.isAdmitted(visit, isBack)) await this.begin(visit, newPage);
  }

  private async begin(visit: Visit, newPage: boolean): Promise<void> {
    const { state, view } = this.host;
    const { room } = visit;
    this.endVisit = startParts(visit, this.host);
    if (view.withoutWorld) {
      // What the user says there is heard by those at the entrance, and by all who look on like them.
      state.instagramUser!.position = { ...visit.arrival.place, room: room.id };
      view.covered.set(false);
      return;
    }
    if (isAdHoc(room.id)) {
      view.fault.set('empty');
      return;
    }
    if (room.backgroundMap) void openStreetViews(state);
    if (newPage) {
      this.openPage(room);
      this.frame.addUser();
    }
    await this.deliver(room);
  }

  /** The same room, edited: the visit goes on where it is. */
  async refresh(room: DeliveredRoom): Promise<void> {
    this.visit!.room = room;
    this.show(room, this.host.state.grounds);
    if (this.visit && !isAdHoc(room.id) && !this.host.view.withoutWorld) await this.deliver(room);
  }

  /** Whoever seems to be kept out may have rights that aren't known yet: they alone wait for these. */
  private async isAdmitted({ room, arrival }: Visit, isBack: boolean): Promise<boolean> {
    const { host } = this;
    const { state, view } = host;
    const left = new AbortController();
    this.endVisit = () => left.abort();
    const others = isBack || view.withoutWorld ? 0 : await countOthers(room, host, arrival);
    if (!left.signal.aborted && whyKeptOutOf(room, state.grounds, state, others)) {
      await Promise.all([this.rightsKnown, room.key && knowBag(host)]);
      const why = whyKeptOutOf(room, state.grounds, state, others);
      if (why && !left.signal.aborted) this.turnAway(why);
    }
    return !left.signal.aborted;
  }

  end(): void {
    this.endVisit();
    this.endVisit = () => {};
  }

  /** Races run on a page of their own. */
  needsAnotherPage(room: RoomRecord): boolean {
    const [page] = this.pageOf(room).address.split('?');
    return !this.host.state.gameUrl.startsWith(`${page}?`);
  }

  /** Hands the room to the world page, unless the user has moved on while its things were read. */
  private async deliver(room: DeliveredRoom): Promise<void> {
    const { state, backend } = this.host;
    const [delivered] = await Promise.all([deliveredRoom(room, backend), this.rightsKnown]);
    if (this.visit && state.room === room) this.frame.setRoom({ ...delivered, mayEdit: state.admin });
  }

  /** What the room's record means for the screen. More of the user's rights may turn up once `known` is complete. */
  private show(room: DeliveredRoom, known: Grounds = {}): void {
    this.host.state.room = room;
    this.weigh(room, known);
    this.rightsKnown = this.lookAround(room);
  }

  private weigh(room: DeliveredRoom, known: Grounds): void {
    const { state, view } = this.host;
    const isOurs = String(state.event?.id) === worldOf(room);
    state.grounds = { ...known, room, ...(isOurs && { event: state.event! }) };
    state.admin = editsHere(state);
    view.showRoom(room, state.admin);
  }

  /** Out of the room, until the event's record says that they may come in again. */
  turnAway(fault: EntryFault): void {
    const { state, view } = this.host;
    this.end();
    this.visit = undefined;
    state.gameUrl = '';
    view.ahead.set(undefined);
    view.covered.set(true);
    view.fault.set(fault);
  }

  private async lookAround(room: DeliveredRoom): Promise<void> {
    const { state, backend } = this.host;
    const around = await groundsAround(room, backend);
    if (state.room !== room) return;
    this.weigh(room, around);
    const why = whyKeptOutOf(room, state.grounds, state);
    if (why) this.turnAway(why);
    const { company } = around;
    state.company = company ?? null;
    const user = state.instagramUser;
    const worker = company?.workers?.find(({ uid }) => uid === user?.uid);
    if (user && worker) user.kind = worker.kind;
  }

  private openPage(room: RoomRecord): void {
    const { state } = this.host;
    const { address, webGl } = this.pageOf(room);
    state.gameUrl = address;
    state.webGl = webGl;
    this.frame.expectPage(address);
  }

  private pageOf(room: RoomRecord): WorldPage {
    const { instagramUser, vr } = this.host.state;
    const language = this.texts.getDefaultLanguage();
    return worldPageOf(room, { uid: instagramUser!.uid, language, ios: this.ios, vr });
  }
}
