/*
 * Fetches the room that the address names, builds a race from its textures and runs it, or shows a
 * fault instead. In each step the race moves first and the numbers follow; the picture is drawn
 * once the steps of a frame are done. `Game.paused` is shared: the triggers, the pause button and
 * a lost focus set it, while a result, the dialog's button and the accelerator clear it.
 */
import { reload } from '../../backend/server-back';
import { roomAddress } from '../../backend/entrance';
import { loadConfig } from '../../backend/config';
import { listenToPosts, sendToShell } from '../../bridge/world-side';
import { guardPresses } from '../../look/presses/guard';
import type { RoomRecord } from '../../model/room';
import { Dom } from './dom';
import { driveByThumbs, keysOf } from './driving';
import { Game } from './game';
import { showPlayer } from './hud';
import { followHint } from './hint';
import { Picture } from './picture';
import { Race } from './race';
import { report } from './report';
import { sheetOf } from './sheets';
import { STEP } from './settings';
import { stats } from './stats';
import { texts, type TextKey } from './texts';
import { Triggers } from './triggers';
import { Tweaks } from './tweaks';
import '../../look/index.css';
import './race.css';

guardPresses();
const meter = stats('fps', 'stats');

for (const element of document.querySelectorAll<HTMLElement>('[data-text]'))
  element.textContent = texts()[element.dataset['text'] as TextKey];
for (const element of document.querySelectorAll<HTMLElement>('[data-label]'))
  element.ariaLabel = element.title = texts()[element.dataset['label'] as TextKey];

/** Tells it plainly, where a cover would otherwise stay for ever. */
function fail(why: 'noRoom' | 'nowhere' | 'noTrack' | 'noPicture'): void {
  Dom.get('fault').hidden = false;
  Dom.set(document.querySelector<HTMLElement>('#fault p')!, texts()[why]);
  sendToShell('characterDone');
}
Dom.on(document.querySelector<HTMLElement>('#fault button')!, 'click', () => void reload());

async function loadRoom(): Promise<RoomRecord | undefined> {
  const id = new URLSearchParams(location.search).get('room');
  if (!id) return undefined;
  const answer = await fetch(roomAddress(await loadConfig(), id));
  // Thrown, this ends as 'noRoom', like a failed request. Any other status but 200 gives undefined
  // and ends as 'nowhere': a 404, for example.
  if (answer.status >= 500) throw new Error(`The server answered with ${answer.status}.`);
  return answer.status === 200 ? ((await answer.json()) as RoomRecord) : undefined;
}

function startRace(room: RoomRecord): void {
  const { background, sprites } = room.textures ?? {};
  if (typeof background !== 'string' || typeof sprites !== 'string' || !background || !sprites) {
    fail('noTrack');
    return;
  }
  const triggers = new Triggers(room, () => (Game.paused = true), report);
  const race = new Race((player) => triggers.check(player));
  const { player, traffic } = race;
  // Filled in by `ready`, which runs before the loop starts, so `render` can count on it. The
  // tweaks get their callback earlier, and until then it does nothing.
  let picture: Picture | undefined;
  const tweaks = new Tweaks(race, () => picture?.render());
  Game.run({
    update(step) {
      race.update(step);
      showPlayer(player);
    },
    render: () => picture!.render(),
    step: STEP,
    stats: meter,
    images: [background, sprites],
    keys: keysOf(player),
    // The pictures come in the order of `images`, whichever was loaded first.
    ready([behind, things]) {
      tweaks.reset();
      picture = new Picture(Dom.get('canvas'), race, sheetOf(behind!), sheetOf(things!));
      // It may have to wait for its first step: the keys may be elsewhere by now.
      picture.render();
      driveByThumbs(player);
      sendToShell('characterDone');
    },
    failed: () => fail('noPicture'),
  });

  listenToPosts((message) => {
    if (message.kind !== 'writResult') return;
    const { success, points } = message.params;
    // With zero or negative points no car moves, but the race goes on all the same.
    if (success) traffic.gainPosition(points);
    else traffic.losePosition(points);
    goOn();
  });
  // Keys that are let go elsewhere are never heard of here, and nobody races while they read something.
  window.addEventListener('blur', () => {
    player.letGo();
    Game.paused = true;
  });
  followHint(player);
}

const dialog = Dom.get<HTMLDialogElement>('paused');

/**
 * A result calls this too, whether or not the dialog is open: closing a closed one does nothing.
 */
function goOn(): void {
  dialog.close();
  Game.paused = false;
}

function offerPause(): void {
  Dom.on('pause', 'click', () => {
    Game.paused = true;
    dialog.showModal();
  });
  // Closed by the browser, the dialog would be gone without `goOn`, and the race would stand still
  // with nothing to say so.
  Dom.on(dialog, 'cancel', (event) => event.preventDefault());
  Dom.on(dialog, 'keydown', (event) => {
    // Enter would otherwise click the button while that has the focus.
    if (['Enter', 'Escape'].includes(event.key)) event.preventDefault();
  });
  Dom.on(dialog.querySelector('button')!, 'click', goOn);
}

offerPause();
// The second handler hears only of `loadRoom`: a failed configuration, request or reading of the
// answer all end there.
loadRoom().then(
  (room) => (room ? startRace(room) : fail('nowhere')),
  (fault: unknown) => {
    console.error('The race could not be had.', fault);
    fail('noRoom');
  },
);
