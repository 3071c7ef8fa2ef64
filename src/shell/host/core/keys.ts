import type { AppDataService } from '../../services/app-data.service';
import { GAME_FRAME, type WorldPort } from './world-port';

const EDITABLE = 'input, textarea, select, [contenteditable], dialog, [role="menu"], [popover]';
/** Held down, these walk: the world has to hear them until they are let go. */
const WALKS = /^(Arrow.+|Key[WASD])$/;

/**
 * Passes keys on to the world while the shell has the focus, so that the user walks on after a click on the toolbar.
 * What is typed somewhere, or works a control, stays here.
 */
export function passKeysOn(
  world: WorldPort,
  state: Pick<AppDataService, 'tiping'>,
  place: HTMLElement = document.documentElement,
): () => void {
  const pressed = (event: KeyboardEvent) => {
    const { target } = event;
    if (state.tiping || event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey) return;
    if (target instanceof Element && target.closest(EDITABLE)) return;
    if (target instanceof HTMLButtonElement && [' ', 'Enter'].includes(event.key)) return;
    if (WALKS.test(event.code)) document.getElementById(GAME_FRAME)?.focus();
    // The world's commands go by the key's number.
    world.send('keyAction', { key: event.keyCode });
  };
  place.addEventListener('keydown', pressed);
  return () => place.removeEventListener('keydown', pressed);
}
