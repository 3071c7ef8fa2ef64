import type { Share } from '../fairness/budget';
import { LEAST, timeText } from './clock';
import type { Committed } from './commits';
import { faultOf } from './errors';
import { readWrites, type Write } from './write';

export interface WriteMessage {
  writes?: unknown;
}

/** A client's row of writes: each group is answered in turn, and the first refusal ends the stream. */
export class WriteStream {
  /** Its client waits for each answer. */
  readonly busy = false;
  readonly tellsOnce = true;
  private texts: string[] = [];
  private queue = Promise.resolve();
  private ended = false;
  private greeted = false;

  constructor(
    private readonly commit: (writes: Write[]) => Promise<Committed>,
    readonly share: Share,
    private readonly wake: (urgent: boolean) => void,
  ) {}

  receive(message: WriteMessage): void {
    if (!this.greeted) {
      this.greeted = true;
      return this.answer({ streamId: '1', streamToken });
    }
    // The client names a refused group by its place in the row, so none may overtake another.
    this.queue = this.queue.then(() => this.write(message.writes));
  }

  take(): string[] {
    const texts = this.texts;
    this.texts = [];
    return texts;
  }

  get due(): boolean {
    return this.texts.length > 0;
  }

  end(): void {
    this.ended = true;
  }

  private async write(writes: unknown): Promise<void> {
    // The client sends again what followed a refused group.
    if (this.ended) return;
    try {
      this.answer({ streamToken, ...committedWire(await this.commit(readWrites(writes))) });
    } catch (error) {
      this.ended = true;
      this.answer({ error: faultOf(error).wire });
    }
  }

  private answer(message: object): void {
    this.texts.push(JSON.stringify(message));
    this.wake(true);
  }
}

const streamToken = Buffer.from('1').toString('base64');

/** A client waits for news as late as it is told here, and may see no more of what it wrote than the least form. */
export function committedWire({ time, results }: Committed) {
  return {
    writeResults: results.map(({ updated, values }) => ({
      ...(updated !== undefined && { updateTime: timeText(updated - LEAST) }),
      ...(values.length && { transformResults: values }),
    })),
    commitTime: timeText(time - LEAST),
  };
}
