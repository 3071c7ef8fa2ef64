import type { Json } from '../contracts';
import { Quota, type Kept, type Payer } from '../fairness/quota';
import { inTurn } from '../fairness/turns';
import type { Store } from '../store';
import { depthOf, Memory, sizeOf } from './memory';
import { isName, startsWith } from './names';
import { Window, type Query } from './query';
import { Storage, checkPaths } from './storage';
import { RealtimeFault, follow, hashOf, isBranch, plant, type Branch, type Tree } from './tree';

type Way = readonly string[];
type Changes = readonly (readonly [Way, Tree | undefined])[];

/**
 * What a listener hears: new values by their path below the listened place. Several belong together. They are the
 * store's own: read them at once and change nothing.
 */
export type Listener = (values: [way: Way, value: Json][]) => void;

interface Listening {
  way: Way;
  path: string;
  window?: Window;
  tell: Listener;
  failed(): void;
  /** In whose turn it hears what takes long. */
  share: { readonly whose: unknown };
  /** What has changed since its window waits for that turn: names, or undefined for the place itself. */
  late?: Set<string | undefined>;
}

/** Stops at the first: a room has thousands of messages. */
function holdsMore(node: Branch, place: string, gone: ReadonlySet<string>): boolean {
  for (const name in node) if (!gone.has(`${place}/${name}`)) return true;
  return false;
}

/** A window on a long list takes long to keep. So many of one person hear of a write at once, and fewer of a large one. */
const AT_ONCE = 10;
const LARGE = 500;

/** The realtime store: one tree, every leaf of it on disk and what is in use in memory, and those who listen to parts of it. */
export class Database {
  readonly memory: Memory;
  private readonly storage: Storage;
  private readonly listeners = new Set<Listening>();
  private isCrowded = false;

  constructor(
    store: Store,
    private readonly quota = new Quota(store),
  ) {
    this.storage = new Storage(store);
    this.memory = new Memory(this.storage);
  }

  /** The stored value itself, which the next write may change: copy what you keep. */
  read(way: Way, query?: Query): Json {
    const node = this.memory.at(way);
    return (query ? new Window(query, node).cut(node) : node) ?? null;
  }

  /** Starts telling about a place; the present value comes first, at once. */
  listen(
    way: Way,
    query: Query | undefined,
    tell: Listener,
    failed = () => {},
    share: Listening['share'] = { whose: tell },
  ): () => void {
    const node = this.memory.at(way);
    const window = query && { window: new Window(query, node) };
    const listening: Listening = { way, path: way.join('/'), tell, failed, share, ...window };
    this.listeners.add(listening);
    tell([[[], (listening.window ? listening.window.cut(node) : node) ?? null]]);
    return () => this.listeners.delete(listening);
  }

  /**
   * Writes values as one step, on disk first. `from` names the state that the writer saw, when it must still
   * be the present one. Everybody hears of each write on its own, in order.
   */
  write(base: Way, values: [way: Way, value: unknown][], from?: string, payer?: Payer): void {
    if (from !== undefined && hashOf(this.memory.at(base)) !== from) {
      throw new RealtimeFault('datastale', 'The value has changed meanwhile.');
    }
    const changes = this.check(base, values);
    const crowded = Math.max(...changes.map(([way]) => this.memory.fullness(way)));
    this.count(changes, payer, crowded);
    this.quota.within(() => this.storage.save(changes));
    for (const [way, value] of changes) this.memory.put(way, value);
    this.tellCrowded(base, crowded > 1);
    const concerned = new Map<string, Changes>();
    const kept = new Map<unknown, number>();
    for (const listening of [...this.listeners]) {
      const { path, way, window, share } = listening;
      if (!startsWith(way, base) && !startsWith(base, way)) continue;
      let near = concerned.get(path);
      if (!near) {
        near = changes.filter(([changed]) => startsWith(changed, way) || startsWith(way, changed));
        concerned.set(path, near);
      }
      if (!near.length) continue;
      const before = kept.get(share.whose) ?? 0;
      if (window) kept.set(share.whose, before + 1 + near.length / LARGE);
      if (window && (listening.late || before >= AT_ONCE)) this.reportLater(listening, near);
      else this.orEnd(listening, () => this.report(listening, near));
    }
  }

  /** What is written is written: a listener's failure ends that listener alone. */
  private orEnd(listening: Listening, work: () => void): void {
    try {
      work();
    } catch (error) {
      console.error('A listener of the realtime store failed:', error);
      this.listeners.delete(listening);
      listening.failed();
    }
  }

  /** Whoever runs the machine reads of it once. */
  private tellCrowded(way: Way, isCrowded: boolean): void {
    if (isCrowded && !this.isCrowded)
      console.error(
        `What people keep at ${way.join('/')} fills the memory: each may add little there now. Start with more of it, by NODE_OPTIONS=--max-old-space-size=MEGABYTES.`,
      );
    this.isCrowded ||= isCrowded;
  }

  /** Each value is its writer's, until it goes or somebody writes over it. */
  private count(changes: readonly [Way, Tree | undefined][], payer?: Payer, crowded?: number): void {
    const there = changes.filter(([way]) => isBranch(this.memory.at(way)));
    const gone = [
      ...there.flatMap(([way]) => this.quota.below('values', way.join('/'))),
      ...this.emptiedBy(changes),
    ];
    const kept = changes.map(([way, value]): Kept => {
      const place = way.join('/');
      return { place, size: value === undefined ? 0 : place.length + sizeOf(value) };
    });
    this.quota.note('values', [...gone.map((place) => ({ place, size: 0 })), ...kept], payer, { crowded });
  }

  /** Places that are no more when the last of what they hold is taken away. */
  private emptiedBy(changes: readonly [Way, Tree | undefined][]): string[] {
    const taken = changes.flatMap(([way, value]) => (value === undefined ? [way] : []));
    const gone = new Set(taken.map((way) => way.join('/')));
    const stays = new Set<string>();
    const empty: string[] = [];
    for (const way of taken)
      for (let length = way.length - 1; length >= depthOf(way[0]); length--) {
        const place = way.slice(0, length).join('/');
        if (gone.has(place) || stays.has(place)) break;
        const node = this.memory.at(way.slice(0, length));
        if (!isBranch(node) || holdsMore(node, place, gone)) {
          stays.add(place);
          break;
        }
        gone.add(place);
        empty.push(place);
      }
    return empty;
  }

  /** What a write would change. Throws when the store cannot keep it. */
  check(base: Way, values: [way: Way, value: unknown][]): [Way, Tree | undefined][] {
    const now = Date.now();
    return values.map(([below, value]) => {
      const way = [...base, ...below];
      if (!way.every(isName))
        throw new RealtimeFault('invalid_data', 'The path holds signs that it cannot hold.');
      const planted = plant(value, this.memory.at(way), now, way.length);
      checkPaths(way.join('/'), planted);
      return [way, planted];
    });
  }

  private report({ way, window, tell }: Listening, near: Changes): void {
    const node = this.memory.at(way);
    const whole = near.some(([changed]) => changed.length <= way.length);
    if (!window) {
      if (whole) tell([[[], node ?? null]]);
      else tell(near.map(([changed, value]) => [changed.slice(way.length), value ?? null]));
    } else if (whole || near.length > LARGE) {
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

  private reportLater(listening: Listening, near: Changes): void {
    const { way, share, late = new Set() } = listening;
    for (const [changed] of near) late.add(changed[way.length]);
    if (listening.late) return;
    listening.late = late;
    inTurn(share.whose, () => {
      listening.late = undefined;
      const places =
        late.has(undefined) || late.size > LARGE ? [way] : [...late].map((name) => [...way, name!]);
      const present = places.map((place) => [place, this.memory.at(place)] as const);
      if (this.listeners.has(listening)) this.orEnd(listening, () => this.report(listening, present));
      return true;
    });
  }

  private slice(window: Window, node: Tree | undefined, near: Changes): [Way, Json][] {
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
