import type { Change } from './commits';
import { collectionOf } from './paths';
import { selectResults, type Query } from './query';
import type { DocumentTable } from './table';
import type { Version } from './version';

/** Hears how a document stands to a watched set: `version` is its present state, `inside` whether it belongs. */
export type Watcher = (path: string, version: Version | undefined, inside: boolean) => void;

/** The present results of one query or the one document of a path, shared by everybody who watches the same. */
export abstract class Live {
  readonly watchers = new Set<Watcher>();
  results = new Map<string, Version>();

  abstract apply(change: Change): void;

  protected tell(path: string, version: Version | undefined, inside: boolean): void {
    if (inside) this.results.set(path, version!);
    else this.results.delete(path);
    for (const watcher of this.watchers) watcher(path, version, inside);
  }
}

class LiveDocument extends Live {
  apply({ path, after }: Change): void {
    this.tell(path, after, after !== undefined);
  }
}

class LiveQuery extends Live {
  constructor(private readonly query: Query) {
    super();
  }

  apply({ path, after }: Change): void {
    const inside = after !== undefined && this.query.matches(after);
    if (inside || this.results.has(path)) this.tell(path, after, inside);
  }
}

/** A query with a limit: whoever leaves the window makes room for a document that did not change. */
class LiveWindow extends Live {
  constructor(
    private readonly query: Query,
    private readonly table: DocumentTable,
  ) {
    super();
  }

  apply({ path, after }: Change): void {
    const inside = after !== undefined && this.query.matches(after);
    if (!this.results.has(path) && !(inside && this.reaches(after))) return;
    const results = selectResults(this.query, this.table.candidates(this.query));
    const now = new Map(results.map((version) => [version.path, version]));
    for (const left of [...this.results.keys()]) {
      if (!now.has(left)) this.tell(left, left === path ? after : this.results.get(left), false);
    }
    for (const [one, version] of now) {
      if (this.results.get(one)?.updated !== version.updated) this.tell(one, version, true);
    }
  }

  /** Whether a document sorts into the window; beyond its last one nothing shows. */
  private reaches(version: Version): boolean {
    if (this.results.size < this.query.limit) return true;
    return [...this.results.values()].some((one) => this.query.compare(version, one) < 0);
  }
}

/** All watched sets, found by the collection or document whose changes concern them. */
export class LiveSets {
  private readonly byKey = new Map<string, Live>();
  private readonly byPlace = new Map<string, Set<Live>>();

  constructor(private readonly table: DocumentTable) {}

  watchDocument(path: string, watcher: Watcher): Watch {
    return this.watch(path, path, watcher, () => {
      const live = new LiveDocument();
      const version = this.table.get(path);
      if (version) live.results.set(path, version);
      return live;
    });
  }

  /** `key` tells queries apart: equal ones share their results. */
  watchQuery(key: string, query: Query, watcher: Watcher): Watch {
    return this.watch(key, query.collection, watcher, () => {
      const live = query.limit !== Infinity ? new LiveWindow(query, this.table) : new LiveQuery(query);
      for (const version of selectResults(query, this.table.candidates(query)))
        live.results.set(version.path, version);
      return live;
    });
  }

  apply(change: Change): void {
    for (const place of [collectionOf(change.path), change.path]) {
      for (const live of this.byPlace.get(place) ?? []) live.apply(change);
    }
  }

  private watch(key: string, place: string, watcher: Watcher, open: () => Live): Watch {
    let live = this.byKey.get(key);
    if (!live) {
      live = open();
      this.byKey.set(key, live);
      const there = this.byPlace.get(place);
      if (there) there.add(live);
      else this.byPlace.set(place, new Set([live]));
    }
    live.watchers.add(watcher);
    return { live, end: () => this.unwatch(live, key, place, watcher) };
  }

  private unwatch(live: Live, key: string, place: string, watcher: Watcher): void {
    live.watchers.delete(watcher);
    if (live.watchers.size || this.byKey.get(key) !== live) return;
    this.byKey.delete(key);
    const there = this.byPlace.get(place);
    there?.delete(live);
    if (!there?.size) this.byPlace.delete(place);
  }
}

export interface Watch {
  live: Live;
  end(): void;
}
