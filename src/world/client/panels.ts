/** Something that stands before the user and hides the world meanwhile. */
export interface OpenPanel {
  close(): void;
}

/** Panels in the world: one at a time. */
export class Panels {
  private shown: OpenPanel | undefined;

  get open(): OpenPanel | undefined {
    return this.shown;
  }

  /** The one before gives way. */
  show(panel: OpenPanel): void {
    const before = this.shown;
    this.shown = panel;
    before?.close();
  }

  closed(panel: OpenPanel): void {
    if (this.shown === panel) this.shown = undefined;
  }

  /** Whoever walks away has read enough. True when there was something to put away. */
  putAway(): boolean {
    const { shown } = this;
    shown?.close();
    return shown !== undefined;
  }
}
