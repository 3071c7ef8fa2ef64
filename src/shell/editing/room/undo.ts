import { handle } from '../../host/core/dispatcher';

/** How the tool that is open takes its last step back. */
export interface Undoing {
  can(): boolean;
  undo(): unknown;
}

let undo: (() => void) | undefined;

/** Ctrl+Z belongs to the editor while it is open, here and in the world. Gives the way to stop. */
export function takeUndoKey(run: () => void): () => void {
  const press = (event: KeyboardEvent) => {
    const { target } = event;
    const isUndo = (event.ctrlKey || event.metaKey) && !event.shiftKey && event.key.toLowerCase() === 'z';
    // Fields take back what was typed in them.
    if (!isUndo || (target instanceof Element && target.closest(TYPED))) return;
    event.preventDefault();
    run();
  };
  undo = run;
  window.addEventListener('keydown', press, { capture: true });
  return () => {
    window.removeEventListener('keydown', press, { capture: true });
    if (undo === run) undo = undefined;
  };
}

const TYPED = 'input:not([type=range], [type=radio], [type=checkbox]), textarea, select, [contenteditable]';

handle('undoEdit', () => undo?.());
