const PRESSED = 'button, a, summary';

let pressed: Element | null | undefined;
let opened = false;

/** Something comes up that the rest of a double click isn't meant for, be it drawn already or not. */
export function comesUp(): void {
  opened = true;
}

/**
 * Many people press everything twice. The second click belongs to what the first one hit: it must not open a dialog
 * twice, close it again, or press what has come beneath the pointer meanwhile.
 */
export function guardSecondClicks(): void {
  const look = (event: MouseEvent) => {
    const target = event.target instanceof Element ? event.target.closest(PRESSED) : null;
    // Keys and scripts press without counting.
    if (event.detail === 0) return;
    if (event.detail === 1) {
      pressed = target;
      opened = false;
    } else if (opened || (target && target !== pressed)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  };
  window.addEventListener('click', look, { capture: true });
}
