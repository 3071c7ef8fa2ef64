import type { Json } from '../contracts';
import type { Store } from '../store';
import { isName, startsWith } from './names';
import { Window, type Query } from './query';
import { Storage, checkPaths } from './storage';
import { RealtimeFault, follow, graft, hashOf, plant, type Tree } from './tree';

type Way = readonly string[];

/**
 * What a listener hears: new values by their path below the listened place. Several belong together. They are the
 * store's own: read them at once and change nothing.
 */
export type Listener = (values: [way: Way, value: Json][]) => void;

interface Listening {
  way: Way;
  window?: Window;
  tell: Listener;
  failed(): void;
}

/** The realtime store: one tree in memory, every leaf of it on disk, and those who listen to parts of it. */
export class Database {
  private root: Tree | undefined;
  private readonly storage: Storage;
  private readonly listeners = new Set<Listening>();

  constructor(store: Store) {
    this.storage = new Storage(store);
    this.root = this.storage.load();
  }

  /** The stored value itself, which the next write may change: copy what you keep. */
  read(way: Way, query?: Query): Json {
    const node = follow(this.root, way);
    return (query ? new Window(query, node).cut(node) : node) ?? null;
  }

  /** Starts telling about a place; the present value comes first, at once. */
  listen(way: Way, query: Query | undefined, tell: Listener, failed = () => {}): () => void {
    const node = follow(this.root, way);
    const listening: Listening = { way, tell, failed, ...(query && { window: new Window(query, node) }) };
    this.listeners.add(listening);
    tell([[[], (listening.window ? listening.window.cut(node) : node) ?? null]]);
    return () => this.listeners.delete(listening);
  }

  /**
   * Writes values as one step, on disk first. `from` names the state that the writer saw, when it must still
   * be the present one. Everybody hears of each write on its own, in order.
   */
  write(base: Way, values: [way: Way, value: unknown][], from?: string): void {
    if (from !== undefined && hashOf(follow(this.root, base)) !== from) {
      throw new RealtimeFault('datastale', 'The value has changed meanwhile.');
    }
    const changes = this.check(base, values);
    this.storage.save(changes);
    for (const [way, value] of changes) this.root = graft(this.root, way, value);
    for (const listening of [...this.listeners]) {
      try {
        this.report(listening, changes);
      } catch (error) {
        // What is written is written: a listener's failure ends that listener alone.
        console.error('A listener of the realtime store failed:', error);
        this.listeners.delete(listening);
        listening.failed();
      }
    }
  }

  /** What a write would change. Throws when the store cannot keep it. */
  check(base: Way, values: [way: Way, value: unknown][]): [Way, Tree | undefined][] {
    const now = Date.now();
    return values.map(([below, value]) => {
      const way = [...base, ...below];
      if (!way.every(isName))
        throw new RealtimeFault('invalid_data', 'The path holds signs that it cannot hold.');
      const planted = plant(value, follow(this.root, way), now, way.length);
      checkPaths(way.join('/'), planted);
      return [way, planted];
    });
  }

  private report(listening: Listening, changes: [Way, Tree | undefined][]): void {
    const { way, window, tell } = listening;
    const near = changes.filter(([changed]) => startsWith(changed, way) || startsWith(way, changed));
    if (!near.length) return;
    const node = follow(this.root, way);
    const whole = near.some(([changed]) => changed.length <= way.length);
    if (!window) {
      if (whole) tell([[[], node ?? null]]);
      else tell(near.map(([changed, value]) => [changed.slice(way.length), value ?? null]));
    } else if (whole) {
      // The old window knows children that may be gone: it is read anew.
      window.renew(node);
      tell([[[], window.cut(node) ?? null]]);
    } else {
      const told = this.slice(
        window,
        node,
        near.map(([changed, value]) => [changed.slice(way.length), value]),
      );
      if (told.length) tell(told);
    }
  }

  private slice(window: Window, node: Tree | undefined, near: [Way, Tree | undefined][]): [Way, Json][] {
    const touched = window.update(new Set(near.map(([way]) => way[0]!)), node);
    const told: [Way, Json][] = [];
    for (const [name, shownBefore] of touched) {
      if (!window.has(name)) {
        if (shownBefore) told.push([[name], null]);
      } else if (!shownBefore) told.push([[name], follow(node, [name]) ?? null]);
      else for (const [way, value] of near) if (way[0] === name) told.push([way, value ?? null]);
    }
    return told;
  }
}
