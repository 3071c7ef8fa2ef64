import { asRead } from '../../../backend/as-read';
import { fetchRoomAhead } from '../../../backend/entrance';
import { askedAhead, expectInWorld, leaveForWorld } from '../../../bridge/room-ahead';
import { listenToWorld } from '../../../bridge/shell-side';
import { viewOf, type RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import type { HostAddress } from '../../services/address';
import type { AppDataService } from '../../services/app-data.service';
import { deviceOf } from '../../services/device';
import { expectedUser } from '../../services/session/expected';
import { recallPlace } from './same-tab';
import type { HostView } from './view';
import { worldPageOf } from './world-page';
import { GAME_FRAME } from './world-port';

/** Milliseconds. A room that takes longer waits for the network, and leaves the page time for the host. */
const HOLDS_AT_MOST = 4000;

export interface AheadPorts {
  view: HostView;
  state: Pick<AppDataService, 'gameUrl' | 'instagramUser'>;
  /** Puts what has changed on the screen at once. */
  show(): void;
}

/**
 * Opens the world page for the room that the address names before there is a host. The two share one thread, so in a 3D
 * room the world goes first: it shows the user who is expected, and lets them walk.
 */
export class PageAhead {
  /** The host may be loaded: the graphics card has enough to do with the first picture. */
  readonly drawn: Promise<void>;
  /** The visit may begin. */
  readonly firstStep: Promise<void>;
  private letLoad = () => {};
  private letBegin = () => {};
  private timer = 0;
  private isReleased = false;
  private endListening = () => {};

  constructor(
    private readonly ports: AheadPorts,
    address: HostAddress,
  ) {
    this.drawn = new Promise((resolve) => (this.letLoad = resolve));
    this.firstStep = new Promise((resolve) => (this.letBegin = resolve));
    this.hold();
    void this.open(address);
  }

  end(): void {
    this.endListening();
    this.release();
  }

  private async open({ room: id, uid, vr }: HostAddress): Promise<void> {
    const { view, state } = this.ports;
    // Whoever comes by a link of the site finds nothing asked for yet.
    if (!askedAhead(id)) leaveForWorld(id, fetchRoomAhead(id));
    const room = await askedAhead(id);
    const { ios } = deviceOf(navigator.userAgent);
    // Another page or screen shows these.
    if (this.isReleased || !room || room.meeting || room.view === 'RACE' || ios) return this.release();
    const language = document.documentElement.lang;
    const { address } = worldPageOf(room, { uid: '', language, ios, vr });
    this.listen();
    view.name(asRead(room));
    view.ahead.set({ address, listens: false });
    state.gameUrl = address;
    this.ports.show();
    // A user who is known here has come with the backend's client: little is left to wait for.
    if (viewOf(room) !== 'deep' || state.instagramUser || uid) return this.release();
    const user = expectedIn(room);
    expectInWorld(user);
    if (!(await user)) this.release();
  }

  private listen(): void {
    const { view, show } = this.ports;
    const uncover = () => {
      if (!view.ahead()) return;
      view.covered.set(false);
      // Within the frame in which the world is drawn: the next one may be long in coming.
      show();
      document.getElementById(GAME_FRAME)?.focus();
      this.letLoad();
      this.hold();
    };
    window.addEventListener('characterDone', uncover);
    const end = listenToWorld(
      () => [GAME_FRAME],
      (message) => {
        if (message.kind === 'worldReady') view.ahead.update((page) => page && { ...page, listens: true });
        else if (message.kind === 'loadProgress') view.load(message.finished / message.total);
        else if (message.kind === 'firstStep') this.end();
      },
    );
    this.endListening = () => {
      window.removeEventListener('characterDone', uncover);
      end();
    };
  }

  private hold(): void {
    window.clearTimeout(this.timer);
    this.timer = window.setTimeout(() => this.release(), HOLDS_AT_MOST);
  }

  private release(): void {
    window.clearTimeout(this.timer);
    this.isReleased = true;
    this.letLoad();
    this.letBegin();
  }
}

/** What goes wrong here goes wrong again for the host, which tells of it. */
async function expectedIn(room: RoomRecord): Promise<UserRecord | undefined> {
  const user = await expectedUser().catch(() => undefined);
  if (user) recallPlace(user, room);
  return user;
}
