import {
  endBefore,
  get,
  increment,
  limitToLast,
  onDisconnect,
  onValue,
  orderByKey,
  query,
  ref,
  remove,
  serverTimestamp,
  set,
} from 'firebase/database';
import { withoutAbsent } from '../../model/stored';
import type { RealtimePath } from '../../catalogue';
import type { Backend } from '../connect';
import { realtimeRef } from '../references';
import {
  addValue,
  changeValue,
  entryIn,
  awaitEntries,
  followEntries,
  newKeyIn,
  readValue,
  setValue,
  watchValue,
  type Values,
} from '../values';
import { reportTo } from './report';

type Entries<T> = RealtimePath<Record<string, T>>;
type End = () => void;

const FAULT = 'A feed is no longer watched.';

/** The realtime store: chats, notices and signals, which people see the moment they are written. */
export class FeedStore {
  /** What stands only while this page is here, by place, and how it is put there. */
  private readonly here = new Map<string, () => Promise<unknown>>();
  private returning: End | undefined;

  constructor(private readonly backend: Values & Pick<Backend, 'auth'>) {}

  /** Tells the value, now and after every change; null while there is none. Gives the way to stop. */
  watch<T>(
    place: RealtimePath<T>,
    told: (value: T | null) => void,
    failed = reportTo(this.backend, FAULT),
  ): End {
    return watchValue(this.backend, place, told, failed);
  }

  /** Tells each entry with its key, beginning with the newest `last` of those that are there, else with all. */
  follow<T>(
    place: Entries<T>,
    told: (entry: T, key: string) => void,
    last?: number,
    failed = reportTo(this.backend, FAULT),
  ): End {
    return followEntries(this.backend, place, told, failed, last);
  }

  /** Tells the newest entry with its key, and from then on every one that comes: nothing that people say is missed. */
  hear<T>(
    place: Entries<T>,
    told: (entry: T, key: string) => void,
    failed = reportTo(this.backend, FAULT),
  ): End {
    return awaitEntries(this.backend, place, told, failed);
  }

  /** The entries that stand before one, the oldest first: a long list is read page by page. */
  async before<T>(place: Entries<T>, key: string, most: number): Promise<[key: string, entry: T][]> {
    const list = realtimeRef(this.backend, place);
    const found = await get(query(list, orderByKey(), endBefore(key), limitToLast(most)));
    const entries: [string, T][] = [];
    let first = key;
    found.forEach((one) => {
      if (first === key) first = one.key;
      const entry = entryIn<T>(place, one);
      if (entry !== null) entries.push([one.key, entry]);
    });
    // A page that is not full would be taken for the last one.
    const missing = found.size === most ? most - entries.length : 0;
    return missing ? [...(await this.before(place, first, missing)), ...entries] : entries;
  }

  async read<T>(place: RealtimePath<T>): Promise<T | null> {
    return readValue(this.backend, place);
  }

  /** Adds an entry under a new key, and gives the key. */
  async add<T>(place: Entries<T>, entry: T): Promise<string> {
    return addValue(this.backend, place, withoutAbsent(entry));
  }

  async put<T>(place: RealtimePath<T>, value: T): Promise<void> {
    await setValue(this.backend, place, withoutAbsent(value));
  }

  /**
   * The same, and the store itself takes it away when this page closes or loses the network. When that is back, so is the
   * value, unless somebody else's stands there. `takeBack` ends it.
   */
  putWhileHere<T>(place: RealtimePath<T>, value: T): Promise<void> {
    return this.putAgain(place, async () => {
      try {
        // Both go out at once: what waited for an answer would be written after a later `takeBack`.
        await Promise.all([onDisconnect(realtimeRef(this.backend, place)).remove(), this.put(place, value)]);
      } catch (refused) {
        this.here.delete(place.path);
        throw refused;
      }
    });
  }

  /**
   * The other way round: the store itself puts `false` there when this page closes or loses the network, and takes it away
   * when that is back. `takeBack` ends it, and so does its return when it `isOver` by then.
   */
  putOnceGone(place: RealtimePath<false>, isOver: () => Promise<boolean>): Promise<unknown> {
    const wait = () =>
      Promise.all([onDisconnect(realtimeRef(this.backend, place)).set(false), this.remove(place)]);
    return this.putAgain(place, wait, async () => {
      if (await isOver()) this.here.delete(place.path);
      else await wait();
    });
  }

  /** In the order in which it was first put: whoever isn't back in a room has nothing in hand there. */
  private putAgain<T>(
    { path }: RealtimePath<unknown>,
    put: () => Promise<T>,
    again: () => Promise<unknown> = put,
  ): Promise<T> {
    this.here.set(path, again);
    this.returning ??= this.watchConnection(async (isConnected) => {
      if (!isConnected) return;
      // What is put meanwhile goes out by itself.
      for (const [path, again] of [...this.here])
        if (this.here.get(path) === again)
          await again().catch((error: unknown) => console.warn('Something is no longer held.', error));
    });
    return put();
  }

  async takeBack(place: RealtimePath<unknown>): Promise<void> {
    await Promise.all([this.remove(place), this.leaveTo(place)]);
  }

  /** It is somebody else's now: it stays when this page closes. */
  async leaveTo(place: RealtimePath<unknown>): Promise<void> {
    this.here.delete(place.path);
    await onDisconnect(realtimeRef(this.backend, place)).cancel();
  }

  /** Counts one more under `n`, however many people count at once, and writes down who and when. */
  async count(place: RealtimePath<{ n: number; uid: string; t: number }>, uid: string): Promise<void> {
    await setValue(this.backend, place, { n: increment(1), uid, t: serverTimestamp() });
  }

  async change<T extends object>(place: RealtimePath<T>, fields: Partial<T>): Promise<void> {
    await changeValue(this.backend, place, fields);
  }

  async remove(place: RealtimePath<unknown>): Promise<void> {
    await setValue(this.backend, place, null);
  }

  /** A key that nobody else gets, for an entry to come. */
  newKey(place: Entries<unknown>): string {
    return newKeyIn(this.backend, place);
  }

  /** Tells whether this page is connected, now and at every change. */
  watchConnection(told: (isConnected: boolean) => void): End {
    return onValue(ref(this.backend.realtime, '.info/connected'), (connected) =>
      told(connected.val() === true),
    );
  }

  /**
   * Keeps a value in its place while this page is connected. When it closes or loses the network, the store itself
   * puts `afterwards` there. Gives the way to take the value back.
   */
  hold<T>(place: RealtimePath<T>, value: T, afterwards: T): () => Promise<void> {
    const held = realtimeRef(this.backend, place);
    const keep = async () => {
      await onDisconnect(held).set(afterwards);
      await set(held, value);
    };
    this.putAgain(place, keep).catch((error: unknown) => console.warn(error));
    return async () => {
      this.here.delete(place.path);
      // Whoever has logged in as somebody else meanwhile may not: then the store does it when the page closes.
      await remove(held);
      await onDisconnect(held).cancel();
    };
  }
}
