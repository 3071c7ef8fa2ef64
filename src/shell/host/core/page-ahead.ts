import { asRead } from '../../../backend/as-read';
import { ARRIVED, fetchRoomAhead } from '../../../backend/entrance';
import { askedAhead, expectInWorld, leaveForWorld } from '../../../bridge/room-ahead';
import type { FromWorldMessage } from '../../../bridge/messages';
import { listenToWorld } from '../../../bridge/shell-side';
import type { RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import type { HostAddress } from '../../services/address';
import type { AppDataService } from '../../services/app-data.service';
import { deviceOf } from '../../services/device';
import { expectedUser } from '../../services/session/expected';
import { keepWorld } from './frame-ahead';
import { recallPlace } from './kept-place';
import type { HostView } from './view';
import { worldPageOf } from './world-page';
import { GAME_FRAME } from './world-port';

/** Milliseconds between two looks at what has arrived. */
const LOOKS = 250;
/**
 * After so many looks without any news of the world something is wrong with it. A slow line may take as long as it needs,
 * and a busy page looks less often.
 */
const HOLDS_AT_MOST = 24;

export interface AheadPorts {
  view: HostView;
  state: Pick<AppDataService, 'gameUrl' | 'instagramUser'>;
  /** Puts what has changed on the screen at once. */
  show(): void;
}

/**
 * Opens the world page for the room that the address names before there is a host. The two share one thread, so the
 * world goes first: it shows the user who is expected, and lets them walk.
 */
export class PageAhead {
  /** The host may be loaded: the graphics card has enough to do with the first picture. */
  readonly drawn: Promise<void>;
  /** The visit may begin. */
  readonly firstStep: Promise<void>;
  private letLoad = () => {};
  private letBegin = () => {};
  private readonly watching: number;
  /** How often nothing was new. */
  private quiet = 0;
  private travels?: { readonly part: number };
  private arrived = 0;
  private isReleased = false;
  private endListening = () => {};

  constructor(
    private readonly ports: AheadPorts,
    address: HostAddress,
  ) {
    this.drawn = new Promise((resolve) => (this.letLoad = resolve));
    this.firstStep = new Promise((resolve) => (this.letBegin = resolve));
    this.watching = window.setInterval(() => this.look(), LOOKS);
    if (!this.goOn(address.room)) void this.open(address);
  }

  end(): void {
    this.endListening();
    this.release();
  }

  private async open({ room: id, uid, vr }: HostAddress): Promise<void> {
    const { view, state } = this.ports;
    // Whoever comes by a link of the site finds nothing asked for yet.
    if (!askedAhead(id)) leaveForWorld(id, fetchRoomAhead(id));
    const ahead = askedAhead(id)!;
    this.travels = ahead.travels;
    this.look();
    const room = await ahead.record;
    const { ios } = deviceOf(navigator.userAgent);
    // Another page or screen shows these.
    if (this.isReleased || !room || room.meeting || room.view === 'RACE' || ios) return this.release();
    const language = document.documentElement.lang;
    const { address } = worldPageOf(room, { uid: '', language, ios, vr });
    // A user who is known here has come with the backend's client: little is left to wait for.
    const expected = state.instagramUser || uid ? undefined : expectedIn(room, ahead.visitor);
    this.listen();
    view.name(asRead(room));
    view.ahead.set({ address, listens: false });
    state.gameUrl = address;
    if (expected) expectInWorld(expected);
    this.ports.show();
    if (!(await expected)) this.release();
  }

  /** With the page that was opened before the shell. */
  private goOn(id: string): boolean {
    const { frameAhead } = window;
    if (!frameAhead) return false;
    const { address, record, heard, isDrawn, user } = frameAhead;
    if (!record || frameAhead.room !== id) {
      frameAhead.end();
      return false;
    }
    const { view, state } = this.ports;
    frameAhead.hand();
    this.listen();
    view.name(asRead(record));
    view.ahead.set({ address, listens: false });
    state.gameUrl = address;
    if (isDrawn) {
      view.covered.set(false);
      this.letLoad();
    }
    for (const message of heard) this.hear(message);
    void user.then((found) => found ?? this.release());
    return true;
  }

  /** While something arrives the line has enough to carry without the host. */
  private look(): void {
    const arrived = this.travels?.part ?? 0;
    this.quiet += 1;
    if (arrived !== this.arrived) {
      this.quiet = 0;
      this.arrived = arrived;
      this.ports.view.advance(ARRIVED * arrived);
    }
    if (this.quiet > HOLDS_AT_MOST) this.release();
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
      this.quiet = 0;
    };
    window.addEventListener('characterDone', uncover);
    const end = listenToWorld(
      () => [GAME_FRAME],
      (message) => this.hear(message),
    );
    this.endListening = () => {
      window.removeEventListener('characterDone', uncover);
      end();
    };
  }

  private hear(message: FromWorldMessage): void {
    const { view } = this.ports;
    this.quiet = 0;
    if (message.kind === 'worldReady') view.ahead.update((page) => page && { ...page, listens: true });
    else if (message.kind === 'loadProgress')
      view.advance(ARRIVED + ((1 - ARRIVED) * message.finished) / (message.total + 1));
    else if (message.kind === 'firstStep') {
      keepWorld();
      this.end();
    }
  }

  private release(): void {
    window.clearInterval(this.watching);
    this.isReleased = true;
    this.letLoad();
    this.letBegin();
  }
}

/** What goes wrong here goes wrong again for the host, which tells of it. */
async function expectedIn(
  room: RoomRecord,
  visitor: Promise<UserRecord | undefined> = expectedUser(),
): Promise<UserRecord | undefined> {
  const user = await visitor.catch(() => undefined);
  if (user) recallPlace(user, room);
  return user;
}
