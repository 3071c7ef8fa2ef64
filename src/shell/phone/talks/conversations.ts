import { computed, signal } from '@angular/core';
import { entryOf } from '../../../catalogue';
import { documents, realtimePaths } from '../../../catalogue';
import { chatLink, type ChatMessage } from '../../../model/chat';
import { timeNow } from '../../../model/time-now';
import type { Host } from '../../host/core/host';
import type { Contact } from '../../services/app-data.service';
import { Kept } from '../../services/kept';

export interface Conversation {
  other: Contact;
  last: ChatMessage;
  isUnread: boolean;
}

/** On a device that knows nothing yet, what is older than this counts as read. */
const RECENT = 24 * 60 * 60_000;
/** So far back notices are searched for people who have written and are no contacts. */
const NOTICES = 50;
/** So many are listened to. Of the others one hears by a notice, and from then on by themselves: a line bears no more. */
const HEARD = 100;

type Backend = Pick<Host['backend'], 'feeds' | 'records'>;

/** The user's conversations, each with its newest message, followed from the moment the world is open. */
export class Conversations {
  private readonly lasts = signal<ReadonlyMap<string, { other: Contact; last?: ChatMessage }>>(new Map());
  private readonly seen = signal<Readonly<Record<string, number>>>({});
  private readonly uid = signal('');
  private ends: (() => void)[] = [];
  private read?: Kept<Record<string, number>>;
  private strangers?: Kept<Contact[]>;
  private feeds?: Backend['feeds'];
  private readonly heard = new Set<string>();
  private begun = 0;

  /** The newest first. */
  readonly list = computed<readonly Conversation[]>(() => {
    const [uid, seen] = [this.uid(), this.seen()];
    return [...this.lasts()]
      .flatMap(([link, { other, last }]) => {
        if (!last) return [];
        const isUnread = last.user._id !== uid && last.createdAt > (seen[link] ?? this.begun - RECENT);
        return [{ other, last, isUnread }];
      })
      .sort((one, next) => next.last.createdAt - one.last.createdAt);
  });
  readonly unread = computed(() => this.list().filter(({ isUnread }) => isUnread).length);

  start(uid: string, { feeds, records }: Backend): () => void {
    this.feeds = feeds;
    this.begun = timeNow();
    this.read = new Kept('read', uid, {});
    this.strangers = new Kept<Contact[]>('people', uid, []);
    this.uid.set(uid);
    this.seen.set(this.read.get());
    for (const other of this.strangers.get()) this.follow(other);
    this.ends.push(
      // What the user has read on another device is no news here.
      feeds.watch(realtimePaths.readChats(uid), (read) => this.see(read ?? {})),
      records.watchList(documents.contacts(uid), (contacts) =>
        contacts.forEach((other) => void this.meet(other, records)),
      ),
      feeds.follow(
        realtimePaths.userNotifications(uid),
        ({ kind, senderUid, senderName, senderThumbnail }) => {
          if (kind === 'newCellMessage')
            this.add({ uid: senderUid, full_name: senderName, profile_picture: senderThumbnail });
        },
        NOTICES,
      ),
    );
    return () => {
      for (const end of this.ends) end();
      this.ends = [];
      this.heard.clear();
      this.lasts.set(new Map());
    };
  }

  /** Somebody to whom the user writes, or who has written. */
  add(other: Contact): void {
    const link = chatLink(this.uid(), other.uid);
    if (this.lasts().has(link)) return this.listen(link);
    const { uid, full_name, profile_picture } = other;
    this.strangers?.set([...this.strangers.get(), { uid, full_name, profile_picture }]);
    this.follow(other);
    this.listen(link);
  }

  /** The user has the conversation before their eyes. */
  markRead({ uid }: Contact): void {
    const link = chatLink(this.uid(), uid);
    const newest = this.lasts().get(link)?.last?.createdAt ?? 0;
    if (newest <= (this.seen()[link] ?? 0)) return;
    this.see({ [link]: newest });
    this.feeds
      ?.put(entryOf(realtimePaths.readChats(this.uid()), link), newest)
      .catch((error: unknown) => console.warn('Other devices still call this conversation new.', error));
  }

  private see(read: Readonly<Record<string, number>>): void {
    const seen = { ...this.seen() };
    for (const [link, time] of Object.entries(read)) seen[link] = Math.max(time, seen[link] ?? 0);
    this.seen.set(seen);
    this.read?.set(seen);
  }

  /** Some contacts are only an id: their own record says who they are. */
  private async meet(other: Contact, records: Backend['records']): Promise<void> {
    this.follow(other);
    if (other.full_name) return;
    const { ends } = this;
    const person = await records.read(documents.users().at(other.uid)).catch(() => undefined);
    if (this.ends === ends) this.follow({ ...person, ...other });
  }

  private follow(other: Contact): void {
    const link = chatLink(this.uid(), other.uid);
    const known = this.lasts().get(link);
    this.put(link, { ...known, other });
    if (known) return;
    if (this.heard.size < HEARD) this.listen(link);
    else this.look(link).catch((error: unknown) => console.warn('A conversation is not known.', error));
  }

  private listen(link: string): void {
    if (this.heard.has(link)) return;
    this.heard.add(link);
    this.ends.push(this.feeds!.follow(realtimePaths.userChat(link), (last) => this.tell(link, last), 1));
  }

  private async look(link: string): Promise<void> {
    const [place, { ends }] = [realtimePaths.userChat(link), this];
    const [found] = await this.feeds!.before(place, this.feeds!.newKey(place), 1);
    if (found && this.ends === ends && !this.heard.has(link)) this.tell(link, found[1]);
  }

  private tell(link: string, last: ChatMessage): void {
    this.put(link, { other: this.lasts().get(link)!.other, last });
  }

  private put(link: string, conversation: { other: Contact; last?: ChatMessage }): void {
    this.lasts.update((lasts) => new Map(lasts).set(link, conversation));
  }
}

export const conversations = new Conversations();
