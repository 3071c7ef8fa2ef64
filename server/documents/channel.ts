import { onTheBeat } from './beat';
import { framed, numbered, type Numbered } from './numbered';
import type { Answering } from './requests';

/** What flows through a channel: requests in, answers out. */
export interface Stream {
  receive(message: object): void;
  /** What is due, as JSON texts. */
  take(): string[];
  /** What is due as an answer that others get too, if there is one and it was made after the given message. */
  takeShared?(after: number): Numbered | undefined;
  readonly due: boolean;
  /** Whether what is due comes so often that it should be gathered. */
  readonly busy: boolean;
  end(): void;
}

/** The client takes a channel for dead that says nothing for 30 s. */
const silence = 25_000;

/**
 * One two-way stream over plain requests. The client sends messages with a POST, and fetches with a GET that
 * is held until there is something to say. Answers stay here until the client says that they arrived.
 */
export class Channel {
  private readonly stream: Stream;
  /** Sent, but not confirmed. */
  private unconfirmed: Numbered[] = [];
  private lastId = 0;
  private received = 0;
  /** The GET that is held, and when it will be answered at the latest. */
  private waiting: Answering | undefined;
  private answerAt = Infinity;
  /** When the last answer went out. */
  private answered = 0;
  private timer: NodeJS.Timeout | undefined;
  /** Somebody waits for an answer: no gathering. */
  private urgent = false;
  /** When the client last fetched or sent something. */
  lastSeen = Date.now();

  constructor(
    readonly id: string,
    open: (wake: (urgent: boolean) => void) => Stream,
    /** Called when the stream broke: its client starts a new one. */
    private readonly broke: () => void,
  ) {
    this.stream = open((urgent) => this.wake(urgent));
  }

  /** Takes messages numbered from `offset` on; those sent twice after a broken request count once. */
  receive(offset: number, messages: readonly object[]): void {
    this.lastSeen = Date.now();
    for (const message of messages.slice(Math.max(0, this.received - offset))) {
      this.received++;
      this.stream.receive(message);
    }
    this.received = Math.max(this.received, offset + messages.length);
  }

  /** What the answer to a POST tells: whether a GET waits, and how far it could be. */
  get state(): [number, number, number] {
    return [this.waiting ? 1 : 0, this.lastId, 0];
  }

  /** Holds a GET until something is due; `confirmed` is the last answer that the client has. */
  fetch(response: Answering, confirmed: number): void {
    this.lastSeen = Date.now();
    this.unconfirmed = this.unconfirmed.filter(({ last }) => last > confirmed);
    this.release();
    this.waiting = response;
    response.once('close', () => {
      if (this.waiting === response) this.waiting = undefined;
    });
    if (this.unconfirmed.length) this.answer();
    else if (this.stream.due) this.wake(false);
    else this.answerIn(silence);
  }

  end(): void {
    this.stream.end();
    this.release();
  }

  private release(): void {
    clearTimeout(this.timer);
    this.answerAt = Infinity;
    this.waiting?.end();
    this.waiting = undefined;
  }

  private wake(urgent: boolean): void {
    this.urgent ||= urgent;
    if (!this.waiting) return;
    if (this.urgent || !this.stream.busy) this.answerIn(0);
    else onTheBeat(this.answerDue, this.answered);
  }

  private readonly answerDue = () => {
    if (this.stream.due) this.tryToAnswer();
  };

  private answerIn(delay: number): void {
    const at = Date.now() + delay;
    if (at >= this.answerAt) return;
    clearTimeout(this.timer);
    this.answerAt = at;
    this.timer = setTimeout(() => this.tryToAnswer(), delay);
  }

  private tryToAnswer(): void {
    try {
      this.answer();
    } catch (error) {
      console.error('A channel failed:', error);
      this.broke();
    }
  }

  private answer(): void {
    const response = this.waiting;
    if (!response) return;
    const due = this.stream.takeShared?.(this.lastId) ?? numbered(this.stream.take());
    if (due.text) this.keep(due);
    if (!this.unconfirmed.length) this.keep(numbered(['"noop"']));
    this.waiting = undefined;
    this.release();
    this.urgent = false;
    this.answered = Date.now();
    const [only, ...others] = this.unconfirmed;
    response.end(
      others.length ? framed(`[${this.unconfirmed.map(({ text }) => text).join(',')}]`) : only!.answer,
    );
  }

  private keep(messages: Numbered): void {
    this.unconfirmed.push(messages);
    this.lastId = messages.last;
  }
}
