import { deviceStorage } from '../../../backend/storage';
import type { FromWorldMessage } from '../../../bridge/messages';
import { expectInWorld } from '../../../bridge/room-ahead';
import { listenToWorld } from '../../../bridge/shell-side';
import type { RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import { recallPlace } from './kept-place';
import { GAME_FRAME } from './world-port';
import { worldPageOf } from './world-page';

const KEY = 'worldKept';
/** Milliseconds that the shell waits for the world's first picture at most. */
const PATIENCE = 10_000;
/** Milliseconds after the first picture in which whoever wants to walk sets off: the shell would hold up their step. */
const SETS_OFF_WITHIN = 400;
/** Milliseconds that a page takes on a quick line. */
const QUICK = 100;

declare global {
  interface Window {
    /** The world page that was opened before the shell has begun. */
    frameAhead?: FrameAhead;
  }
}

/** The world page's scripts, as the shell's page names them. */
const worldScripts = () => document.querySelector<HTMLElement>('[data-world]')?.dataset.world;

/** Somebody has walked in a world here: the browser has its scripts. */
export const keepWorld = (): void => deviceStorage.setItem(KEY, worldScripts() ?? '');

/** Whether the browser has all that the world page needs. */
export const hasWorld = (): boolean => deviceStorage.getItem(KEY) === worldScripts();

/** Whether the browser can put an open page in another place, and the world page needn't wait for the line. */
export const worldGoesFirst = (): boolean =>
  Boolean(worldScripts()) && 'moveBefore' in Element.prototype && (hasWorld() || hasQuickLine());

/** By the time that the page itself took: browsers know nothing better of a line on which little has travelled. */
function hasQuickLine(): boolean {
  const [page] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const took = page ? page.responseEnd - page.requestStart : 0;
  return took > 0 && took < QUICK;
}

/**
 * Whoever comes again has everything on their device but the room's record, and a quick line brings it at once. Then only
 * the processor holds them up, and the world needs it more than the shell: its page opens first, and the shell begins while
 * the first picture is being drawn.
 * `PageAhead` goes on with it, and `WorldPageComponent` puts the frame where it belongs.
 */
export class FrameAhead {
  /** The shell may begin. */
  readonly drawn: Promise<void>;
  readonly address: string;
  isDrawn = false;
  record?: RoomRecord;
  /** What the world page has said so far. */
  readonly heard: FromWorldMessage[] = [];
  /** Who is expected there. */
  readonly user: Promise<UserRecord | undefined>;
  private readonly frame = document.createElement('iframe');
  private readonly ahead = window.roomAhead!;
  private readonly endListening: () => void;
  private letBegin = () => {};

  constructor(readonly room: string) {
    this.drawn = new Promise((resolve) => (this.letBegin = resolve));
    setTimeout(this.letBegin, PATIENCE);
    this.address = worldPageOf({ id: room } as RoomRecord, {
      uid: '',
      language: '',
      ios: false,
      vr: false,
    }).address;
    this.endListening = listenToWorld(
      () => [GAME_FRAME],
      (message) => {
        this.heard.push(message);
        if (message.kind === 'pictureDone') setTimeout(this.letBegin, SETS_OFF_WITHIN);
        // It may come while the frame is being drawn, and isn't to hold that back.
        if (message.kind === 'firstStep') setTimeout(this.letBegin);
      },
    );
    window.addEventListener('characterDone', this.uncover);
    this.user = this.findUser();
    expectInWorld(this.user);
    void this.user.then((found) => found ?? this.letBegin());
    this.open();
  }

  /** Whoever opens the shell's screen for the room goes on listening. */
  hand(): void {
    this.endListening();
    window.removeEventListener('characterDone', this.uncover);
    window.frameAhead = undefined;
  }

  /** Another page or screen is to be shown. */
  end(): void {
    this.hand();
    this.frame.remove();
    this.letBegin();
  }

  private open(): void {
    const { frame } = this;
    frame.id = GAME_FRAME;
    frame.className = 'world-page';
    frame.allow = ALLOWED;
    frame.src = this.address;
    const show = () => window.frameAhead === this && document.body.prepend(frame);
    if (document.body) return queueMicrotask(show);
    const reading = new MutationObserver(() => {
      if (!document.body) return;
      reading.disconnect();
      show();
    });
    reading.observe(document.documentElement, { childList: true });
  }

  private async findUser(): Promise<UserRecord | undefined> {
    const { record, visitor } = this.ahead;
    const room = await record;
    this.record = room;
    if (!room || room.meeting || room.view === 'RACE') {
      // The shell finds out by itself, as ever.
      window.roomAhead = this.ahead;
      this.end();
      return undefined;
    }
    const user = await visitor?.catch(() => undefined);
    if (user) recallPlace(user, room);
    return user;
  }

  private readonly uncover = () => {
    this.isDrawn = true;
    document.getElementById('goingTo')?.remove();
    document.documentElement.style.removeProperty('--going-to');
    this.frame.focus();
  };
}

/** What world pages may ask their users for. */
export const ALLOWED =
  'camera; microphone; autoplay; fullscreen; display-capture; clipboard-write; xr-spatial-tracking';
