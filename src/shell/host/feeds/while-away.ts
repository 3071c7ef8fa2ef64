import { call } from '../../../backend/call';
import { loadBag } from '../../../backend/records/bag';
import { nameFor } from '../../services/names';
import type { Host } from '../core/host';
import './feeds.texts';
import type { Notice } from './reactions';
import { timeNow } from '../../../model/time-now';

/** Milliseconds: what waited comes in one breath. */
const BREATH = 1000;
const READING = 10_000;

/** How many of them are still to be told, by kind. What was answered or taken back is settled. */
const left: Record<
  string,
  (notices: readonly Notice[], host: Pick<Host, 'backend' | 'state'>) => Promise<number>
> = {
  trade: async (notices) => {
    const offered = notices.filter(({ link }) => link === 'offered');
    const people = [...new Set(offered.map(({ senderUid }) => senderUid!))];
    const open = await Promise.all(people.map((uid) => call('tradesWith', { uid }).catch(() => [])));
    return open.flat().filter(({ from }) => people.includes(from)).length;
  },
  gift: async (notices, host) => {
    await loadBag(host);
    return notices.length;
  },
  Yoink: async (notices) => notices.length,
};

const words = {
  trade: ['AWAY_OFFER', 'AWAY_OFFERS'],
  gift: ['AWAY_GIFT', 'AWAY_GIFTS'],
  Yoink: ['AWAY_GREETING', 'AWAY_GREETINGS'],
} as const;

/** What nobody may be kept waiting for, or what asks for no answer. */
const AT_ONCE = new Set(['newCellJitsi', 'endCellJitsi', 'newCellMessage', 'kick', 'ban']);

/** Names that fit into a line. */
const MOST_NAMES = 3;

/** Tells whoever comes back in one line what came meanwhile, in place of a dialog for each. */
export class WhileAway {
  private readonly since = timeNow();
  private readonly waiting: Notice[] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;
  private isOver = false;
  private hasLeft = false;
  /** Ends when the user has answered what was told last. */
  private turn: Promise<void> = Promise.resolve();

  constructor(
    private readonly host: Pick<Host, 'backend' | 'state' | 'text' | 'toasts'>,
    /** Tells one, until the user has answered it. */
    private readonly take: (notice: Notice) => Promise<void>,
  ) {}

  /** Whether the notice is one of those that waited. */
  holds(notice: Notice): boolean {
    const waited = !this.isOver && Object.hasOwn(left, notice.kind) && (notice.time ?? 0) < this.since;
    if (!waited) return false;
    this.waiting.push(notice);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.tell(), BREATH);
    return true;
  }

  /**
   * Whether the notice came while nobody was looking, and is told in its turn: all at once would lie in a heap, the newest
   * on top.
   */
  queues(notice: Notice): boolean {
    const waits = !AT_ONCE.has(notice.kind) && ((notice.time ?? 0) < this.since || document.hidden);
    if (waits) this.queue(notice);
    return waits;
  }

  private queue(notice: Notice): void {
    this.turn = this.turn
      // Whoever leaves before it is their turn finds them in the next room.
      .then(() => (this.hasLeft ? undefined : this.take(notice)))
      .catch((error: unknown) => console.error('A notice could not be told.', error));
  }

  end(): void {
    clearTimeout(this.timer);
    this.hasLeft = true;
  }

  private async tell(): Promise<void> {
    this.isOver = true;
    const [only, ...others] = this.waiting;
    const parts: string[] = [];
    for (const kind of Object.keys(words) as (keyof typeof words)[]) {
      const some = this.waiting.filter((notice) => notice.kind === kind);
      const count = some.length && (await left[kind]!(some, this.host));
      if (count) parts.push(`${count} ${this.host.text(words[kind][count === 1 ? 0 : 1])}`);
    }
    if (!parts.length) return;
    if (!others.length) return this.queue(only!);
    const names = [
      ...new Set(
        this.waiting
          .map(({ senderUid, senderName = '' }) => nameFor(senderUid, senderName, this.host))
          .filter(Boolean),
      ),
    ];
    const from = names.length <= MOST_NAMES ? ` (${names.join(', ')})` : '';
    this.host.toasts.show(`${this.host.text('AWAY')}: ${parts.join(', ')}${from}`, 'bell', READING);
  }
}
