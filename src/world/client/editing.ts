import type { ArrangeTask, HandleMode } from '../../bridge/to-world';
import type { ItemDocument } from '../../model/item';
import type { Decoration } from '../../model/room';
import { Emitter } from '../../engine/core';

const MODES: readonly HandleMode[] = ['translate', 'rotate', 'scale'];

/** What a gizmo does to the thing it holds, by number. */
export type Run = 0 | 1 | 2;

/** What the user edits, and how: the keys and the shell's dialogs say it, gizmos follow. */
export class Editing extends Emitter<{
  mode: [mode: HandleMode];
  arrange: [task: ArrangeTask | undefined];
  /** The brush paints the floor, or it erases. */
  brush: [paints: boolean];
}> {
  /** The thing whose editor is open. */
  object?: ItemDocument | Decoration;
  /** The dialog for things is open: none comes in between with questions of its own. */
  editsThings = false;
  /** What the editor of spaces has the user do, also while the room is being built anew. */
  task?: ArrangeTask;
  /** The thing that the handles are on. */
  held?: string;
  /** Handles stand in the world: the keys choose what they do. */
  readonly handles = new Set<object>();
  private value: Run = 0;

  get run(): Run {
    return this.value;
  }

  set run(run: Run) {
    this.value = run;
    this.emit('mode', this.mode);
  }

  arrange(task: ArrangeTask | undefined): void {
    this.task = task;
    this.emit('arrange', task);
  }

  get mode(): HandleMode {
    return MODES[this.value]!;
  }

  set mode(mode: HandleMode) {
    this.run = MODES.indexOf(mode) as Run;
  }
}
