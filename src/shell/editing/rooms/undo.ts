import { handle } from '../../host/core/dispatcher';
import { editors } from '../../host/core/steps';

/** How the tool that is open takes its last step back. */
export interface Undoing {
  can(): boolean;
  undo(): unknown;
}

/** Ctrl+Z belongs to the editor that was opened last, here and in the world. Gives the way to stop. */
export function takeUndoKey(run: () => void): () => void {
  const press = (event: KeyboardEvent) => {
    const { target } = event;
    const isUndo = (event.ctrlKey || event.metaKey) && !event.shiftKey && event.key.toLowerCase() === 'z';
    // Fields take back what was typed in them.
    if (!isUndo || editors.at(-1) !== run || (target instanceof Element && target.closest(TYPED))) return;
    event.preventDefault();
    run();
  };
  editors.push(run);
  window.addEventListener('keydown', press, { capture: true });
  return () => {
    window.removeEventListener('keydown', press, { capture: true });
    const at = editors.indexOf(run);
    if (at >= 0) editors.splice(at, 1);
  };
}

const TYPED = 'input:not([type=range], [type=radio], [type=checkbox]), textarea, select, [contenteditable]';

handle('undoEdit', () => editors.at(-1)?.());
