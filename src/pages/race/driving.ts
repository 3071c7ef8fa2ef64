/*
 * Turns keys and touches into the pedal flags on the player, which stay true for as long as they
 * are held. Both ways press through `press`, so accelerating ends a pause with either. The keys
 * are handed over as bindings for the game's listener, while the thumbs are listened to here, with
 * the pedal of each finger kept in a map.
 */
import { Dom } from './dom';
import { Game, KEY, type KeyBinding } from './game';
import type { Player } from './player';

type Pedal = 'keyLeft' | 'keyRight' | 'keyFaster' | 'keySlower';

const pedals: Record<Pedal, readonly number[]> = {
  keyLeft: [KEY.LEFT, KEY.A],
  keyRight: [KEY.RIGHT, KEY.D],
  keyFaster: [KEY.UP, KEY.W],
  keySlower: [KEY.DOWN, KEY.S],
};

/** Whoever accelerates wants to go on. */
function press(player: Player, pedal: Pedal): void {
  player[pedal] = true;
  if (pedal === 'keyFaster') Game.paused = false;
}

export const keysOf = (player: Player): KeyBinding[] =>
  (Object.keys(pedals) as Pedal[]).flatMap((pedal): KeyBinding[] => [
    { keys: pedals[pedal], mode: 'down', action: () => press(player, pedal) },
    { keys: pedals[pedal], mode: 'up', action: () => (player[pedal] = false) },
  ]);

/** The same with thumbs: a finger may slide from one button to its neighbour. */
export function driveByThumbs(player: Player): void {
  // Undefined stands for a finger that is down but on no button: it stays listed, so that it can
  // still slide onto one.
  const held = new Map<number, Pedal | undefined>();
  const hold = (finger: number, pedal?: Pedal) => {
    const before = held.get(finger);
    held.set(finger, pedal);
    if (before === pedal) return;
    // Two fingers may share a pedal, so it is let go only when none is left on it. The map has to
    // hold the new pedal by now, or this finger would still count for its old one.
    if (before && ![...held.values()].includes(before)) player[before] = false;
    if (pedal) press(player, pedal);
    for (const button of buttons)
      button.classList.toggle('held', [...held.values()].includes(button.dataset['drives'] as Pedal));
  };
  const under = ({ clientX, clientY }: PointerEvent) =>
    document.elementFromPoint(clientX, clientY)?.closest<HTMLElement>('[data-drives]')?.dataset['drives'] as
      Pedal | undefined;
  const thumbs = Dom.get('thumbs');
  const buttons = thumbs.querySelectorAll<HTMLElement>('[data-drives]');
  Dom.on(thumbs, 'pointerdown', (event) => {
    // Otherwise the browser sends everything to the first button.
    (event.target as Element).releasePointerCapture(event.pointerId);
    hold(event.pointerId, under(event));
  });
  Dom.on(
    document,
    'pointermove',
    (event) => held.has(event.pointerId) && hold(event.pointerId, under(event)),
  );
  for (const kind of ['pointerup', 'pointercancel'] as const)
    Dom.on(document, kind, ({ pointerId }) => {
      // First let go, then forget: with the finger already deleted, `hold` would find no earlier
      // pedal and leave its flag true.
      if (held.has(pointerId)) hold(pointerId);
      held.delete(pointerId);
    });
  Dom.on(thumbs, 'contextmenu', (event) => event.preventDefault());
}
