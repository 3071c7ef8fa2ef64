import type { Documents, Fields, Question } from '../contracts';
import type { LiveSets, Watch, Watcher } from './live';
import { checkPath, idOf } from './paths';
import { queryOf } from './question';
import { recordIn } from './reading';
import type { Version } from './version';

type Watched = Question & { collection: string };
type Found = ReadonlyMap<string, Fields>;
type Changed = ReadonlyMap<string, Fields | undefined>;

/** Live queries for the server's own code. */
export function watchFor(sets: LiveSets): Documents['watch'] {
  function watch(path: string, listener: (fields: Fields | undefined) => void): () => void;
  function watch(query: Watched, listener: (found: Found, changed: Changed) => void): () => void;
  function watch(place: string | Watched, listener: (first: never, changed: Changed) => void): () => void {
    const open = (watcher: Watcher) => {
      if (typeof place === 'string') return sets.watchDocument(checkPath(place), watcher);
      const { collection, ...question } = place;
      const key = `server ${JSON.stringify([collection, question])}`;
      return sets.watchQuery(key, queryOf(collection, question), watcher);
    };
    return listen(open, (found, changed) => {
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
  const found = new Map<string, Fields>();
  let pending = new Map<string, Version | undefined>();
  let due = false;
  let ended = false;
  let told = false;
  const tell = () => {
    due = false;
    if (ended || !watch.live.ready) return;
    // What came in before the first call is among the results.
    const latest = told ? pending : watch.live.results;
    told = true;
    pending = new Map();
    const changed = new Map<string, Fields | undefined>();
    for (const [path, version] of latest) {
      const fields = version && recordIn(version);
      changed.set(idOf(path), fields);
      if (fields) found.set(idOf(path), fields);
      else found.delete(idOf(path));
    }
    try {
      listener(found, changed);
    } catch (error) {
      console.error('A listener to documents failed:', error);
    }
  };
  const soon = () => {
    if (!due) setImmediate(tell);
    due = true;
  };
  const watch = open({
    heard(path, version, inside) {
      pending.set(path, inside ? version : undefined);
      soon();
    },
    ready: soon,
  });
  if (watch.live.ready) soon();
  return () => {
    ended = true;
    watch.end();
  };
}
