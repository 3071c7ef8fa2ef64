/**
 * Runs while the page's other scripts are on their way, and asks for what takes longest. It is built by itself
 * (`tools/pages/front-door.mjs`): each of its kilobytes holds up everything else.
 */
import { asRead } from '../backend/as-read';
import { ARRIVED, fetchRoomAhead } from '../backend/entrance';
import { leaveForWorld } from '../bridge/room-ahead';
import { leanForm, type RoomRecord } from '../model/room';
import { declareLanguage } from './services/declared-language';
import { FrameAhead, hasWorld, worldGoesFirst } from './host/core/frame-ahead';
import { deviceOf } from './services/device';
import { expectedUser } from './services/session/expected';

/** Milliseconds between two looks at how much has come. */
const LOOKS = 200;

const { pathname, search } = location;

// Else the browser offers to translate the page, which has a language of its own until its scripts are there.
declareLanguage();

if (pathname === '/') {
  const upright = matchMedia('(max-aspect-ratio: 2/3)').matches;
  const href = `/assets/site/plaza${upright ? '-tall' : ''}.webp`;
  bring({ rel: 'preload', as: 'image', fetchPriority: 'high', href });
}

// A world's page is dark from the start.
if (/^\/(game|gameevent|meeting|map|eventdashboard|speakerroom)(\/|$)/.test(pathname)) {
  document.documentElement.dataset.place = 'world';
  // The page's other scripts come before this one when the browser has kept them.
  globalThis.settingsAhead ??= fetch('/config.json');
}

const query = new URLSearchParams(search);
const isVisit = /^\/game(event)?(\/|$)/.test(pathname);
const isPlain = isVisit && !['uid', 'vr', 'runAndroid'].some((name) => query.get(name));
const id = query.get('room');
/** Then the world page goes first, and the screen around it has time. */
const goesFirst = isPlain && id !== null && !deviceOf(navigator.userAgent).ios && worldGoesFirst();

const { shell, screen } = document.currentScript?.dataset ?? {};
if (!goesFirst) beginShell();
// The page's first script would ask for its screen's once it runs itself.
if (isVisit && !goesFirst) for (const href of screen?.split(' ') ?? []) bring({ rel: 'modulepreload', href });

// A company's site names its room in the address as well, and may never be left for it.
if (id && !pathname.startsWith('/landing') && !window.roomAhead) {
  const visitor = isVisit && !query.get('uid') ? expectedUser().catch(() => undefined) : undefined;
  const known = isVisit ? { known: showWhereTo } : {};
  leaveForWorld(id, { ...fetchRoomAhead(id, { visitor, goesFirst, ...known }), visitor });
  if (goesFirst) window.frameAhead = new FrameAhead(id);
}
if (goesFirst) void (window.frameAhead?.drawn ?? Promise.resolve()).then(beginShell);

/** Runs the scripts that the page names: where it is built anew all the time, it does so itself. */
function beginShell(): void {
  for (const src of shell?.split(' ') ?? [])
    document.head.append(
      Object.assign(document.createElement('script'), { type: 'module', async: false, src }),
    );
}

function bring(file: Partial<HTMLLinkElement>): void {
  document.head.append(Object.assign(document.createElement('link'), file));
}

/** One sees where one is going long before the page's own cover can be drawn, which lies on the same picture. */
function showWhereTo(room: RoomRecord): void {
  const { style } = document.documentElement;
  const picture = leanForm(room.photo);
  if (picture) {
    // Asked for at once, and not with the next frame.
    new Image().src = picture;
    style.setProperty('--going-to', `url(${picture})`);
  }
  // From now on the page says it.
  if (document.querySelector('app-root')?.childElementCount || window.frameAhead?.isDrawn) return;
  const name = document.createElement('h1');
  name.id = 'goingTo';
  if (goesFirst) name.className = hasWorld() ? 'at-once' : 'soon';
  name.textContent = asRead(room).roomName ?? '';
  document.body.append(name);
  const { travels } = window.roomAhead!;
  // The cover that comes after this one goes on with the same bar.
  const timer = setInterval(() => {
    if (name.isConnected) name.style.setProperty('--come', String(ARRIVED * travels.part));
    else clearInterval(timer);
  }, LOOKS);
}
