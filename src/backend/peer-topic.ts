import { realtimePaths, type Negotiation } from '../catalogue';
import type { Backend } from './connect';
import { iceServersOf } from './ice-servers';
import { entryOf } from '../catalogue';
import { FeedStore } from './stores/feed-store';

type End = () => void;

/** So many words are heard at once, the others as soon as these are taken away: anybody may write to anybody there. */
const AT_ONCE = 100;

/** Where browsers find each other to talk directly. Whoever is there is seen by all, and gone with the connection. */
export class PeerTopic {
  readonly iceServers: RTCIceServer[];
  private readonly feeds: FeedStore;

  constructor(
    backend: Backend,
    readonly name: string,
  ) {
    this.feeds = new FeedStore(backend);
    this.iceServers = iceServersOf(backend.config);
  }

  /** Gives the way to leave. */
  join(id: string): () => Promise<void> {
    const place = entryOf<{ joined: true } | null>(realtimePaths.participants(this.name), id);
    return this.feeds.hold(place, { joined: true }, null);
  }

  watchParticipants(told: (ids: string[]) => void): End {
    return this.feeds.watch(realtimePaths.participants(this.name), (people) =>
      told(Object.keys(people ?? {})),
    );
  }

  /** Each word is heard once. Only those who are there may listen. */
  follow(id: string, told: (word: Negotiation) => void): End {
    const words = realtimePaths.negotiations(this.name, id);
    return this.feeds.follow(
      words,
      (word, key) => {
        void this.feeds.remove(entryOf(words, key)).catch((error: unknown) => console.warn(error));
        told(word);
      },
      AT_ONCE,
    );
  }

  async tell(to: string, word: Negotiation): Promise<void> {
    await this.feeds.add(realtimePaths.negotiations(this.name, to), word);
  }

  /** What was said to somebody who has left. */
  async forget(id: string): Promise<void> {
    await this.feeds.remove(realtimePaths.negotiations(this.name, id));
  }
}
