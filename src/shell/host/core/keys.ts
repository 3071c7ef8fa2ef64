import type { AppDataService } from '../../services/app-data.service';
import { GAME_FRAME, type WorldPort } from './world-port';

const EDITABLE = 'input, textarea, select, [contenteditable], dialog, [role="menu"], [popover]';
/** Held down, these walk: the world has to hear them until they are let go. */
const WALKS = /^(Arrow.+|Key[WASD])$/;

/**
 * Passes keys on to the world while the shell has the focus, so that the user walks on after a click on the toolbar.
 * What is typed somewhere, or works a control, stays here.
 */
export const passKeysOn = (world: WorldPort, state: Pick<AppDataService, 'tiping'>, place?: HTMLElement) =>
  hearKeys(state, place, (event) => {
    if (WALKS.test(event.code)) document.getElementById(GAME_FRAME)?.focus();
    // The world's commands go by the key's number.
    world.send('keyAction', { key: event.keyCode });
  });

/** On the screens of conferences the arrows come closer and go back, until the world itself has the keys. */
export const zoomByArrows = (world: WorldPort, state: Pick<AppDataService, 'tiping'>, place?: HTMLElement) =>
  hearKeys(state, place, ({ key }) => {
    if (key === 'ArrowUp') world.send('zoomout');
    if (key === 'ArrowDown') world.send('zoomin');
  });

/** Tells the keys that are no typing and work no control. */
function hearKeys(
  state: Pick<AppDataService, 'tiping'>,
  place: HTMLElement = document.documentElement,
  told: (event: KeyboardEvent) => void,
): () => void {
  const pressed = (event: KeyboardEvent) => {
    const { target } = event;
    if (state.tiping || event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey) return;
    if (target instanceof Element && target.closest(EDITABLE)) return;
    if (target instanceof HTMLButtonElement && [' ', 'Enter'].includes(event.key)) return;
    told(event);
  };
  place.addEventListener('keydown', pressed);
  return () => place.removeEventListener('keydown', pressed);
}
