import type { Matrix4 } from 'three';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { lensOf } from './lens';
import { placeOf } from './sight';
import type { FromTracker, ToTracker } from './tracker.worker';

/** Hears where a marker is, and when it is no longer to be seen. */
export type Watcher = (place: Matrix4 | undefined) => void;

/** Larger pictures take longer and show no more. */
const LARGEST = 640;
/** Milliseconds that a marker may be missed without being gone. */
const PATIENCE = 400;

const pages = new WeakMap<Client, Markers>();

/** The page's one view of printed markers. */
export function markersOf(client: Client): Markers {
  const known = pages.get(client) ?? new Markers();
  pages.set(client, known);
  return known;
}

/** Who waits for which marker, and the search for them in a film. */
export class Markers {
  private readonly watchers = new Map<string, Set<Watcher>>();
  private readonly seenAt = new Map<string, number>();
  private readonly patterns = new Map<string, Promise<string | undefined>>();
  private readonly readers = new Set<() => void>();
  private worker: Worker | undefined;
  private isFree = false;

  /** `pattern` is the address of the marker's pattern. */
  watch(pattern: string, watcher: Watcher): End {
    const watchers = this.watchers.get(pattern) ?? new Set();
    if (!watchers.size) {
      this.watchers.set(pattern, watchers);
      void this.teach(pattern);
    }
    watchers.add(watcher);
    if (watchers.size === 1) this.readers.forEach((read) => read());
    return () => {
      if (watchers.delete(watcher) && !watchers.size) this.readers.forEach((read) => read());
    };
  }

  /** Reads the patterns that things of the room stand on, now and whenever there are others. */
  read(take: (patterns: string[]) => void): End {
    let turn = 0;
    const read = async () => {
      const own = (turn += 1);
      const used = [...this.watchers].flatMap(([name, { size }]) => (size ? [this.patternOf(name)] : []));
      const patterns = await Promise.all(used);
      if (own === turn) take(patterns.filter((pattern) => pattern !== undefined));
    };
    const again = () => void read();
    this.readers.add(again);
    again();
    return () => {
      turn = -1;
      this.readers.delete(again);
    };
  }

  /** Looks for all markers in a film, until the returned end. */
  search(film: HTMLVideoElement): End {
    const part = Math.min(1, LARGEST / Math.max(film.videoWidth, film.videoHeight));
    const lens = lensOf(Math.round(film.videoWidth * part), Math.round(film.videoHeight * part));
    const worker = new Worker(new URL('./tracker.worker.ts', import.meta.url), { type: 'module' });
    worker.onmessage = ({ data }: MessageEvent<FromTracker>) => this.tell(data);
    this.worker = worker;
    this.tellWorker({ lens });
    for (const pattern of this.watchers.keys()) void this.teach(pattern);
    return () => {
      worker.terminate();
      this.worker = undefined;
      this.isFree = false;
      this.tell(new Map(), Infinity);
    };
  }

  /** Shows the film's present picture to the search, if that is done with the last one. */
  async look(film: HTMLVideoElement): Promise<void> {
    if (!this.isFree || film.readyState < film.HAVE_CURRENT_DATA) return;
    this.isFree = false;
    try {
      const picture = await createImageBitmap(film);
      this.tellWorker({ picture }, picture);
    } catch {
      // The film may have no picture just now.
      this.isFree = this.worker !== undefined;
    }
  }

  private tell(seen: FromTracker, now = performance.now()): void {
    this.isFree = this.worker !== undefined;
    for (const [pattern, watchers] of this.watchers) {
      const sight = seen.get(pattern);
      if (sight) this.seenAt.set(pattern, now);
      else if (now - (this.seenAt.get(pattern) ?? -Infinity) < PATIENCE) continue;
      const place = sight && placeOf(sight);
      for (const watcher of watchers) watcher(place);
    }
  }

  private async teach(name: string): Promise<void> {
    const { worker } = this;
    if (!worker) return;
    const pattern = await this.patternOf(name);
    if (pattern && worker === this.worker) this.tellWorker({ name, pattern });
  }

  private patternOf(name: string): Promise<string | undefined> {
    const known = this.patterns.get(name);
    if (known) return known;
    const fetched = fetchPattern(name);
    this.patterns.set(name, fetched);
    // Whatever stands on it next tries again.
    void fetched.then((pattern) => pattern ?? this.patterns.delete(name));
    return fetched;
  }

  private tellWorker(message: ToTracker, ...given: Transferable[]): void {
    this.worker?.postMessage(message, given);
  }
}

async function fetchPattern(name: string): Promise<string | undefined> {
  try {
    const answer = await fetch(name);
    if (!answer.ok) throw new Error(`status ${answer.status}`);
    return await answer.text();
  } catch (error) {
    console.warn(`The marker's pattern ${name} could not be had.`, error);
    return undefined;
  }
}
