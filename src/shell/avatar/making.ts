import { editorAddress, hearEditor, tellEditor, type EditorMessage } from '../../bridge/editor';
import { phone } from './phone';
import type { Wearer } from './wearers';

/** How much is done once these poses are drawn, in percent. What is left is storing. */
const DONE = { stop: 40, sit: 55, walk: 75 } as const;
/** Longer than this nobody waits; a slow computer without a graphics card needs a third of it. */
const PATIENCE = 90_000;

type Ended = { sheet?: Blob } | { fault: Error };

/** Has the editor page photograph a new figure and stores all of it. */
export class Making {
  private readonly ready: Promise<void>;
  private tellReady!: () => void;
  private ended?: (how: Ended) => void;
  private readonly end: () => void;

  constructor(
    private readonly frame: HTMLIFrameElement,
    private readonly progress: (percent: number) => void,
  ) {
    this.ready = new Promise((resolve) => (this.tellReady = resolve));
    this.end = hearEditor(
      () => frame,
      (message) => this.hear(message),
    );
    // Opened for nobody: who the figure belongs to is said with it.
    frame.src = editorAddress('1');
  }

  /** `address` is where the model is now; `kept` ends when the wearer has it. */
  async run(address: string, wearer: Wearer, kept: Promise<void>): Promise<void> {
    this.progress(10);
    // Pictures of a user are stored as soon as they are drawn: first the figure must be theirs.
    if (wearer.uid) await kept;
    const drawn = this.draw(address, wearer.uid);
    const [{ sheet }] = await Promise.all([drawn, kept]);
    this.progress(95);
    await wearer.finish(sheet);
    this.progress(100);
    phone.done();
  }

  stop(): void {
    this.end();
  }

  private async draw(url: string, uid?: string): Promise<{ sheet?: Blob }> {
    await this.ready;
    const ended = new Promise<Ended>((resolve) => (this.ended = resolve));
    const late = setTimeout(
      () => this.ended?.({ fault: new Error('The editor does not answer.') }),
      PATIENCE,
    );
    tellEditor(this.frame, { kind: 'loadAvatar', url, ...(uid && { uid }) });
    const how = await ended;
    clearTimeout(late);
    this.ended = undefined;
    if ('fault' in how) throw how.fault;
    return how;
  }

  private hear(message: EditorMessage): void {
    switch (message.message) {
      case 'loaded':
        this.tellReady();
        return phone.progress('loaded');
      case 'warn':
        this.progress(DONE[message.value]);
        return phone.progress(message.value);
      case 'avatarUploadDone':
        return this.ended?.({});
      case 'sendBlob':
        // A single snapshot of the view is no sheet: only what was asked for counts.
        return message.kind === 'avatar' ? this.ended?.({ sheet: message.value }) : undefined;
      case 'failed':
        return this.ended?.({ fault: new Error(`The editor failed: ${message.value}.`) });
    }
  }
}
