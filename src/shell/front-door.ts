/**
 * Runs while the page's other scripts are on their way, and asks for what takes longest. It is built by itself
 * (`tools/pages/front-door.mjs`): each of its kilobytes holds up everything else.
 */
import { asRead } from '../backend/as-read';
import { fetchRoomAhead } from '../backend/entrance';
import { leaveForWorld } from '../bridge/room-ahead';
import { leanForm, type RoomRecord } from '../model/room';
import { declareLanguage } from './services/declared-language';

const { pathname, search } = location;

if (pathname === '/') {
  const upright = matchMedia('(max-aspect-ratio: 2/3)').matches;
  const link = document.createElement('link');
  Object.assign(link, { rel: 'preload', as: 'image', fetchPriority: 'high' });
  link.href = `/assets/site/plaza${upright ? '-tall' : ''}.webp`;
  document.head.append(link);
}

// A world's page is dark from the start.
if (/^\/(game|gameevent|meeting|map|eventdashboard|speakerroom)(\/|$)/.test(pathname)) {
  document.documentElement.dataset.place = 'world';
  // The page's other scripts come before this one when the browser has kept them.
  globalThis.settingsAhead ??= fetch('/config.json');
}

const id = new URLSearchParams(search).get('room');
// A company's site names its room in the address as well, and may never be left for it.
if (id && !pathname.startsWith('/landing') && !window.roomAhead) {
  const isVisit = /^\/game(event)?(\/|$)/.test(pathname);
  leaveForWorld(id, fetchRoomAhead(id, isVisit ? showWhereTo : undefined));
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
  if (document.querySelector('app-root')?.childElementCount) return;
  declareLanguage();
  const name = document.createElement('h1');
  name.id = 'goingTo';
  name.textContent = asRead(room).roomName ?? '';
  document.body.append(name);
}
