/*
 * Lets the server's own code listen to one document or to a query. A watcher is opened on the live
 * sets, and its notices are gathered into one later call of the listener, with all that is found
 * and what changed since the last call. When the watch fails, it is opened again after a pause,
 * and the next call makes up for what was missed.
 */
import type { Documents, Fields, Question } from '../contracts';
import type { Live, LiveSets, Watch, Watcher } from './live';
import { checkPath, idOf } from './paths';
import { queryOf } from './question';
import { recordIn } from './reading';
import type { Version } from './version';

type Watched = Question & { collection: string };
type Found = ReadonlyMap<string, Fields>;
type Changed = ReadonlyMap<string, Fields | undefined>;

/** How soon documents are watched again after that has failed, in milliseconds. */
const AGAIN = 1000;

/** Live queries for the server's own code. */
export function watchFor(sets: LiveSets): Documents['watch'] {
  function watch(path: string, listener: (fields: Fields | undefined) => void): () => void;
  function watch(query: Watched, listener: (found: Found, changed: Changed) => void): () => void;
  function watch(place: string | Watched, listener: (first: never, changed: Changed) => void): () => void {
    const open = (watcher: Watcher) => {
      if (typeof place === 'string') return sets.watchDocument(checkPath(place), watcher);
      const { collection, ...question } = place;
      // The same collection and question give the same key, as long as their properties come in
      // the same order.
      const key = `server ${JSON.stringify([collection, question])}`;
      return sets.watchQuery(key, queryOf(collection, question), watcher);
    };
    return listen(open, (found, changed) => {
      // A single document is looked up by its id; the listener gets undefined when it isn't there.
      const heard = typeof place === 'string' ? found.get(idOf(place)) : found;
      listener(heard as never, changed);
    });
  }
  return watch;
}

/** Calls the listener once for all that was stored together, and never inside the work of whoever wrote it. */
function listen(
  open: (watcher: Watcher) => Watch,
  listener: (found: Found, changed: Changed) => void,
): () => void {
  const listening = new Listening(open, listener);
  return () => listening.end();
}

/**
 * `found` outlives a failed watch, while `told` starts again with each new one. `due` means that a
 * call is already planned.
 */
class Listening implements Watcher {
  private readonly found = new Map<string, Fields>();
  private due = false;
  private told = false;
  private ended = false;
  private watch: Watch;

  constructor(
    private readonly open: (watcher: Watcher) => Watch,
    private readonly listener: (found: Found, changed: Changed) => void,
  ) {
    // `begin` may already plan a call, but `setImmediate` runs it only after this field is set.
    this.watch = this.begin();
  }

  notify(): void {
    this.ready();
  }

  ready(): void {
    // Three notices before the planned call lead to one `tell`, which takes in all of them.
    if (!this.due) setImmediate(() => this.tell());
    this.due = true;
  }

  end(): void {
    this.ended = true;
    this.watch.end();
  }

  private begin(): Watch {
    const watch = this.open(this);
    // A set that is ready when it is joined gets its first call planned here.
    if (watch.live.ready) this.ready();
    return watch;
  }

  private tell(): void {
    // Reset before the work, so that a notice from now on plans another call.
    this.due = false;
    const { live, seen } = this.watch;
    // `end` doesn't take back a planned call, so it is stopped here.
    if (this.ended || !live.ready) return;
    if (live.fault) return this.beginAnew(live.fault);
    // What came in before the first call is among the results.
    const latest = this.told && seen >= live.forgotten ? live.since(seen) : this.present(live);
    this.told = true;
    const { found } = this;
    const changed = new Map<string, Fields | undefined>();
    // An entry without a version stands for a document that is gone.
    for (const [path, version] of latest) {
      const fields = version && recordIn(version);
      changed.set(idOf(path), fields);
      if (fields) found.set(idOf(path), fields);
      else found.delete(idOf(path));
    }
    // Done before the listener runs, so a listener that throws can't keep it from happening.
    this.watch.catchUp();
    try {
      // The listener gets the same `found` map every time, and it goes on changing; who wants to
      // keep a state must copy it.
      this.listener(found, changed);
    } catch (error) {
      console.error('A listener to documents failed:', error);
    }
  }

  /** What there is, and that there is no more of what went while nobody watched. */
  private present({ results }: Live): Map<string, Version | undefined> {
    // With `a` and `b` known and `b` and `c` in the results, `b` and `c` come with their versions
    // and `a` with undefined.
    const there = new Set([...results.keys()].map(idOf));
    const gone = [...this.found.keys()].filter((id) => !there.has(id));
    return new Map([...results, ...gone.map((id) => [id, undefined] as const)]);
  }

  private beginAnew(fault: unknown): void {
    console.error('Documents are watched anew:', fault);
    this.watch.end();
    // Makes the next call compare all results with what was known, since the new watch can't tell
    // what happened in between.
    this.told = false;
    setTimeout(() => {
      // The listener may have been ended during the pause. The timer alone doesn't keep the
      // process running.
      if (!this.ended) this.watch = this.begin();
    }, AGAIN).unref();
  }
}
