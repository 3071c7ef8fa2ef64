import type { Share } from '../fairness/budget';
import { inPieces } from '../fairness/turns';
import { onTheBeat } from './beat';
import { numbered, type Numbered } from './numbered';
import { charge, type Answering } from './requests';

/** Tells a channel that something is due; `atOnce`: it is sent before the call ends. */
export type Wake = (urgent: boolean, atOnce?: boolean) => void;

/** What flows through a channel: requests in, answers out. */
export interface Stream {
  /** What its client may hold of the server. */
  readonly share: Share;
  receive(message: object): void;
  /** What is due, as JSON texts. */
  take(): string[];
  /** What is due as an answer that others get too, if there is one and it was made after the given message. */
  takeShared?(after: number): Numbered | undefined;
  readonly due: boolean;
  /** Whether what is due comes so often that it should be gathered. */
  readonly busy: boolean;
  /** Whether more of the same comes as soon as there is time for it. */
  readonly unfinished?: boolean;
  /** Whether an answer that is lost cannot be had by asking again. */
  readonly tellsOnce: boolean;
  /** Called every few seconds. */
  tend?(): void;
  end(): void;
}

/**
 * How often a client is told that it hears something, in milliseconds. It takes a channel for dead that says nothing for
 * half as long again, and comes back after another 5 to 15 s: whoever was cut off without a word soon hears news again.
 */
export const heartbeat = 10_000;
/** After so long a silence something is said. The rest of the time is a busy server's. */
const quiet = heartbeat / 2;
/** How long an answer may last. */
const longest = 24_000;

/** How much may be on its way to a client, in characters. More waits, and turns into the latest state meanwhile. */
const widest = 1_000_000;
/** First results needn't wait for that: asking anew for each part of them would take longer. */
const widestAtFirst = 8 * widest;
/** After so many rounds of gathered news the client must show that it keeps up. */
const mostRounds = 16;
/** Who needs so much longer to ask anew than at best, in milliseconds, reads more slowly than others write. */
const late = 60;
/** How many messages a client may send without taking what they bring. Honest ones wait after a few. */
const mostUnheard = 5000;
/** How many requests may wait for one that they have overtaken. */
const mostEarly = 200;
/** How much is kept for long for one who is silent, in characters. */
const mostOwed = 20_000;

/**
 * One two-way stream over plain requests. The client sends messages with a POST. Its GET is held, and what is due
 * flows through the answer until that has become long; then the client asks anew. Where networks hold answers back
 * until they are complete, the client asks for a single one at a time. What was sent stays here until the client
 * says that it arrived.
 */
export class Channel {
  private readonly stream: Stream;
  /** Sent, but not confirmed, and how much that is. */
  private unconfirmed: Numbered[] = [];
  private underWay = 0;
  /** How much went into the present answer: browsers keep all of it until its end. */
  private flowed = 0;
  /** How often news were gathered for it, and how often they may be. */
  private rounds = 0;
  private patience = mostRounds / 4;
  private lastId = 0;
  private received = 0;
  /** Requests that came before their turn. */
  private readonly early: { offset: number; messages: readonly object[]; size: number }[] = [];
  private unheard = 0;
  /** The GET that is held, since when, and whether it gets more than one answer. */
  private held: Answering | undefined;
  private heldSince = 0;
  private flowing = false;
  /** When a held GET ended because it was full; before the first one, when the client learned of its channel. */
  private filled = performance.now();
  /** How soon the client asked anew at best, in milliseconds: that long is the way there and back. */
  private distance = Infinity;
  /** When something was last sent. */
  private answered = 0;
  /** All that is said in one breath goes together, at its end. */
  private soon = false;
  /** Somebody waits for an answer: no gathering. */
  private urgent = false;
  /** When the client last fetched or sent something. */
  lastSeen = performance.now();

  constructor(
    readonly id: string,
    open: (wake: Wake) => Stream,
    /** Called when the stream broke: its client starts a new one. */
    private readonly broke: () => void,
  ) {
    this.stream = open((urgent, atOnce) => this.wake(urgent, atOnce));
  }

  /** Its client's. */
  get share(): Share {
    return this.stream.share;
  }

  /**
   * Takes messages numbered from `offset` on. Through a proxy a client sends several requests at once, and one may
   * overtake another: it waits for its turn.
   */
  receive(offset: number, messages: readonly object[]): void {
    this.lastSeen = performance.now();
    if (offset > this.received) {
      const size = JSON.stringify(messages).length;
      this.early.push({ offset, messages, size });
      const waiting = this.early.reduce((sum, each) => sum + each.size, 0);
      if (this.early.length > mostEarly || waiting > 2 * widest) this.broke();
      return;
    }
    this.soon = true;
    try {
      this.take(offset, messages);
      this.early.sort((one, other) => one.offset - other.offset);
      while (this.early[0] && this.early[0].offset <= this.received) {
        const next = this.early.shift()!;
        this.take(next.offset, next.messages);
      }
    } finally {
      this.answerDue();
    }
  }

  /** Messages that are sent twice after a broken request count once. */
  private take(offset: number, messages: readonly object[]): void {
    for (const message of messages.slice(Math.max(0, this.received - offset))) {
      this.received++;
      this.stream.receive(message);
    }
    this.received = Math.max(this.received, offset + messages.length);
    this.unheard += messages.length;
    if (this.unheard > mostUnheard) this.broke();
  }

  /** The last message that the client has. */
  confirm(last: number): void {
    while (this.unconfirmed.length && this.unconfirmed[0]!.last <= last)
      this.underWay -= this.unconfirmed.shift()!.length;
  }

  /** What the answer to a POST tells: whether a GET waits, and how far it could be. */
  get state(): [number, number, number] {
    return [this.held ? 1 : 0, this.lastId, 0];
  }

  /** Whether the client may lack answers that it gets nowhere else, and few enough to be kept for long. */
  owes(): boolean {
    if (!this.stream.tellsOnce) return false;
    if (this.stream.due) this.keep(numbered(this.stream.take()));
    return this.underWay > 0 && this.underWay <= mostOwed;
  }

  /** Holds a GET. `flowing`: its answer reaches the client piece by piece. */
  fetch(response: Answering, confirmed: number, flowing: boolean): void {
    this.held?.end();
    this.held = response;
    this.heldSince = this.lastSeen = performance.now();
    this.flowing = flowing;
    this.flowed = this.rounds = 0;
    response.once('close', () => {
      if (this.held === response) this.held = undefined;
    });
    this.confirm(confirmed);
    if (!this.unconfirmed.length) this.unheard = 0;
    this.adjust();
    if (this.unconfirmed.length) this.send(this.unconfirmed);
    if (this.stream.due) this.wake(false);
  }

  /** Called every few seconds: no answer lasts for ever, and none stays silent for long. */
  tend(): void {
    this.stream.tend?.();
    if (!this.held) return;
    const now = performance.now();
    const isOld = now - this.heldSince > longest;
    if (!isOld && now - Math.max(this.answered, this.heldSince) < quiet) return;
    if (isOld) this.flowing = false;
    this.say(numbered(['"noop"']));
  }

  end(): void {
    this.stream.end();
    this.held?.end();
    this.held = undefined;
  }

  /** Who reads slowly gets less at a time, at worst one answer: else they would watch the past. */
  private adjust(): void {
    if (!this.filled) return;
    const away = this.lastSeen - this.filled;
    this.distance = Math.min(this.distance, away);
    this.patience = away > this.distance + late ? this.patience / 2 : this.patience * 2;
    this.patience = Math.min(mostRounds, Math.max(1, this.patience));
    this.filled = 0;
  }

  private wake(urgent: boolean, atOnce = false): void {
    this.urgent ||= urgent;
    if (!this.held) return;
    if (atOnce) return this.answerDue();
    if (!this.urgent && this.stream.busy) {
      this.rounds++;
      return onTheBeat(this.answerInTurn, this.answered);
    }
    if (!this.soon) queueMicrotask(this.answerInTurn);
    this.soon = true;
  }

  /** All that one person follows may have long news at once: others have their turn between two of them. */
  private readonly answerInTurn = () =>
    void inPieces(this.share.whose, () => {
      this.answerDue();
      return true;
    });

  private readonly answerDue = () => {
    this.soon = false;
    if (!this.held || !this.stream.due) return;
    try {
      this.urgent = false;
      const shared = this.stream.takeShared?.(this.lastId);
      const texts = shared ? [] : this.stream.take();
      if (shared ?? texts.length) this.say(shared ?? numbered(texts));
    } catch (error) {
      console.error('A channel failed:', error);
      this.broke();
    }
  };

  private say(messages: Numbered): void {
    this.keep(messages);
    this.send([messages]);
  }

  private keep(messages: Numbered): void {
    this.unconfirmed.push(messages);
    this.underWay += messages.length;
    this.lastId = messages.last;
  }

  private send(pieces: readonly Numbered[]): void {
    const response = this.held!;
    this.answered = performance.now();
    this.flowed += pieces.reduce((sum, { length }) => sum + length, 0);
    if (!charge(response, this.stream.share, pieces)) return this.broke();
    const most = this.stream.unfinished ? widestAtFirst : widest;
    const full = Math.max(this.flowed, this.underWay) > most || this.rounds >= this.patience;
    for (const { answer } of pieces.slice(0, -1)) response.write(answer);
    const { answer } = pieces.at(-1)!;
    if (this.flowing && !full) return void response.write(answer);
    if (this.flowing) this.filled = this.answered;
    this.held = undefined;
    response.end(answer);
  }
}
