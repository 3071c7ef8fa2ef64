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
  /** Groups that came while the one before them was on its way to the disk. */
  private readonly waiting: unknown[] = [];
  private writing = false;
  private ended = false;
  private greeted = false;

  constructor(
    private readonly commit: (writes: Write[]) => Committed | Promise<Committed>,
    readonly share: Share,
    private readonly wake: (urgent: boolean) => void,
  ) {}

  receive(message: WriteMessage): void {
    if (!this.greeted) {
      this.greeted = true;
      return this.answer({ streamId: '1', streamToken });
    }
    // The client names a refused group by its place in the row, so none may overtake another.
    this.waiting.push(message.writes);
    if (!this.writing) void this.writeAll();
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

  private async writeAll(): Promise<void> {
    this.writing = true;
    // The client sends again what followed a refused group.
    while (this.waiting.length && !this.ended)
      try {
        const committed = this.commit(readWrites(this.waiting.shift()));
        // Where somebody stands is told at once.
        const done = committed instanceof Promise ? await committed : committed;
        this.answer({ streamToken, ...committedWire(done) });
      } catch (error) {
        this.ended = true;
        this.answer({ error: faultOf(error).wire });
      }
    this.writing = false;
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
