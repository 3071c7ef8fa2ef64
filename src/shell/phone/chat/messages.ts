import { signal } from '@angular/core';
import { realtimePaths } from '../../../catalogue';
import type { FeedStore } from '../../../backend/stores/feed-store';
import type { ChatMessage } from '../../../model/chat';
import { isFull } from '../../../model/refusals';

export interface Shown extends ChatMessage {
  key: string;
  /** Absent once it is stored. */
  state?: 'sending' | 'failed';
  /** It wasn't stored because its writer may keep no more. */
  isTooMuch?: boolean;
  /** A file that is still on its way, from 0 to 1. */
  part?: number;
  /** What the user's own picture looks like until it is stored. */
  preview?: string;
}

/** What one sees at once, and what is fetched while one reads back. */
const END = 50;
const PAGE = 200;
/** No key comes after this one. */
const AFTER_ALL = '~';
/** A line that answers nothing for so long is down: the message counts as not sent, though it may still arrive. */
const PATIENCE = 15_000;

/** What is not stored yet, by conversation: whoever leaves and comes back still finds it. */
const unsent = new Map<string, Map<string, Shown>>();

type Feeds = Pick<FeedStore, 'before' | 'change' | 'follow' | 'newKey' | 'put' | 'read'>;

/** One conversation as it is read and written: its end first, and what is older page by page. */
export class Messages {
  readonly list = signal<readonly Shown[]>([]);
  /** There is nothing older. */
  readonly complete = signal(false);
  readonly loaded = signal(false);
  private readonly place;
  private readonly end: () => void;
  private readonly pending = new Set<string>();
  private loading = false;

  constructor(
    private readonly feeds: Feeds,
    private readonly link: string,
    failed: (error: Error) => void,
  ) {
    this.place = realtimePaths.userChat(link);
    this.list.set([...(unsent.get(link)?.values() ?? [])]);
    this.end = feeds.follow(
      this.place,
      (message, key) => {
        // The store tells its own writers before it has the message safe.
        if (!this.pending.has(key)) this.put({ ...message, key });
      },
      END,
      failed,
    );
    // An empty conversation tells nothing of itself.
    void feeds
      .before(this.place, AFTER_ALL, 1)
      .then((found) => this.finish(found.length === 0))
      .catch(failed);
  }

  stop(): void {
    this.end();
  }

  /** True when something was added. */
  async loadOlder(): Promise<boolean> {
    const first = this.list().find(({ state }) => !state);
    if (!first || this.loading || this.complete()) return false;
    this.loading = true;
    try {
      const older = await this.feeds.before(this.place, first.key, PAGE);
      this.complete.set(older.length < PAGE);
      this.list.update((list) => [...older.map(([key, message]) => ({ ...message, key })), ...list]);
      return older.length > 0;
    } finally {
      this.loading = false;
    }
  }

  newKey(): string {
    return this.feeds.newKey(this.place);
  }

  /** Shows a message before it is stored, or how it stands with it. */
  note(message: Shown): void {
    this.put(message);
  }

  /** Stores a message under the key it was given. A second try can't make a second message of it. */
  async send(message: Shown): Promise<boolean> {
    const { key, state: _state, isTooMuch: _, part: _part, preview: _preview, ...record } = message;
    this.pending.add(key);
    this.put({ ...record, key, state: 'sending' });
    const place = { path: `${this.place.path}/${key}` };
    const slow = setTimeout(() => this.put({ ...record, key, state: 'failed' }), PATIENCE);
    try {
      await this.feeds.put<ChatMessage>(place, record);
    } catch (error) {
      // An earlier try may have arrived after all: what is stored can't be written again.
      if (!(await this.feeds.read(place).catch(() => null))) {
        console.error('error', error);
        this.put({ ...record, key, state: 'failed', isTooMuch: isFull(error) });
        return false;
      }
    } finally {
      clearTimeout(slow);
      this.pending.delete(key);
    }
    this.put({ ...record, key });
    return true;
  }

  private finish(isEmpty: boolean): void {
    this.loaded.set(true);
    if (isEmpty) this.complete.set(true);
  }

  /** By key: what the user sends is shown at once, and is the same message when it comes back from the store. */
  private put(message: Shown): void {
    this.keep(message);
    this.list.update((list) => {
      const at = list.findLastIndex(({ key }) => key <= message.key);
      if (list[at]?.key === message.key) return list.with(at, message);
      return list.toSpliced(at + 1, 0, message);
    });
  }

  private keep(message: Shown): void {
    const kept = unsent.get(this.link) ?? new Map<string, Shown>();
    if (message.state) unsent.set(this.link, kept.set(message.key, message));
    else kept.delete(message.key);
  }
}
