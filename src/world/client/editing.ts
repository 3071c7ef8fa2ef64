import type { ArrangeTask } from '../../bridge/to-world';
import type { ItemDocument } from '../../model/item';
import type { Decoration } from '../../model/room';
import { Emitter } from '../../engine/core';

const MODES = ['translate', 'rotate', 'scale'] as const;

/** What a gizmo does to the thing it holds, by number. */
export type Run = 0 | 1 | 2;

/** What the user edits, and how: the keys and the shell's dialogs say it, gizmos follow. */
export class Editing extends Emitter<{
  mode: [mode: (typeof MODES)[number]];
  arrange: [task: ArrangeTask | undefined];
  /** The brush paints the floor, or it erases. */
  brush: [paints: boolean];
}> {
  /** The thing whose editor is open. */
  object?: ItemDocument | Decoration;
  /** What the editor of spaces has the user do, also while the room is being built anew. */
  task?: ArrangeTask;
  /** The thing that the handles are on. */
  held?: string;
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

  get mode(): (typeof MODES)[number] {
    return MODES[this.value];
  }
}
