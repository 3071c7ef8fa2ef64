import { comeFromHere, goBack } from './way-back';

/**
 * Tells the ways in which a user leaves a native dialog without a button, in place of the browser's own closing.
 * Keys stay inside: what is typed in a dialog must not walk a character about in the world behind it.
 */
export function sheetEvents(sheet: HTMLDialogElement, leave: (way: 'escape' | 'backdrop') => void): void {
  let pressedBeside = false;
  const beside = (event: MouseEvent) =>
    event.target === sheet && !within(sheet.getBoundingClientRect(), event);

  sheet.addEventListener('keydown', (event) => {
    event.stopPropagation();
    if (event.key !== 'Escape') return;
    event.preventDefault();
    leave('escape');
  });
  sheet.addEventListener('keyup', (event) => event.stopPropagation());
  // The back gesture of a phone.
  sheet.addEventListener('cancel', (event) => {
    if (event.target !== sheet) return;
    event.preventDefault();
    leave('escape');
  });
  // A press that begins inside (marking text) and ends beside the dialog is no click beside it.
  sheet.addEventListener('pointerdown', (event) => (pressedBeside = beside(event)));
  sheet.addEventListener('click', (event) => {
    if (pressedBeside && beside(event)) leave('backdrop');
  });
}

function within(box: DOMRect, { clientX: x, clientY: y }: MouseEvent): boolean {
  return x >= box.left && x <= box.right && y >= box.top && y <= box.bottom;
}

/** Opens a native dialog and keeps the toasts, which are layers of the same kind, above it. */
export function showSheet(sheet: HTMLDialogElement): void {
  comeFromHere(sheet);
  sheet.showModal();
  const toasts = document.querySelector<HTMLElement>('kit-toasts:popover-open');
  toasts?.hidePopover();
  toasts?.showPopover();
}

/** Closes it. The browser alone finds no place for the focus when what has opened the dialog has gone. */
export function closeSheet(sheet: HTMLDialogElement): void {
  sheet.close();
  if (document.activeElement === document.body) goBack(sheet);
}
