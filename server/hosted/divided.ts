/*
 * Wraps a document store so that documents which strangers see only in part are written as two
 * halves and read as one. Reads go through `readingFrom`, which joins; writes to divided paths run
 * inside a step, where `gathering` queues them until the work is done and then splits them with
 * `partsOf`. Paths that aren't divided go to the underlying store almost untouched. Watching
 * follows both collections and joins anew at each change, so listeners never depend on which
 * half's news comes first.
 */
import { isDeepStrictEqual } from 'node:util';
import { besides } from '../../src/catalogue';
import type { Documents, Fields, Step } from '../contracts';
import { collectionOf, idOf } from '../documents/paths';
import { update } from '../documents/server-writes';
import { fromFields, toFields } from '../documents/value';
import { applyWrite } from '../documents/write';
import { shownToStrangers } from '../rules/documents/strangers';
import { joinedAtOnce, partsOf, readingFrom } from './halves';
import { bringIn, watching, type HearQuery, type Watched } from './watching';

/**
 * The hosted store shows a document as a whole or not at all. So what strangers don't see of some lies in a neighbour
 * of their collection, which only its people may read. The server's own code reads and writes both as one.
 */
export function divided(stored: Documents): Documents {
  const { get, query } = readingFrom(stored);
  const step: Documents['step'] = (work) =>
    stored.step(async (step) => {
      // Made inside the callback, so if the store runs the step again, it begins with nothing
      // queued from the earlier try.
      const gathered = gathering(step);
      const result = await work(gathered.step);
      // Must come after the work and before the callback returns, while the transaction still
      // takes writes.
      await gathered.write();
      return result;
    });
  /** What isn't divided needs no step for one change. */
  const oneAt = async (
    path: string,
    change: (one: Pick<Documents, 'set' | 'update' | 'remove'> | Step) => unknown,
  ) => void (await (shownToStrangers(path) ? step(async (one) => change(one)) : change(stored)));
  return {
    get,
    query,
    step,
    list: (collection) => query(collection, {}),
    set: (path, fields) => oneAt(path, (one) => one.set(path, fields)),
    update: (path, fields) => oneAt(path, (one) => one.update(path, fields)),
    remove: (path) => oneAt(path, (one) => one.remove(path)),
    transact: (path, change) =>
      step(async (one) => {
        // `change` gets undefined where no document stands, and returning nothing removes the
        // document.
        const after = change(await one.get(path));
        if (after) one.set(path, after);
        else one.remove(path);
      }),
    watch: watching(
      (path, listener) => {
        if (!shownToStrangers(path)) return stored.watch(path, listener);
        const [collection, id] = [collectionOf(path), idOf(path)];
        // One divided document is watched as a query for its name, so the joining is written only
        // once; `found` then holds one entry or none.
        const place: Watched = { collection, where: [['__name__', '==', id]] };
        return watchBoth(stored, place, (found) => listener(found.get(id)));
      },
      (place, listener) =>
        shownToStrangers(place.collection)
          ? watchBoth(stored, place, listener)
          : stored.watch(place, listener),
    ),
  };
}

/** The store reads everything before it writes, and a change of single fields needs the others. */
function gathering(step: Step): { step: Step; write(): Promise<void> } {
  // Reads go straight to the transaction, so work that reads a path after changing it still gets
  // the old fields.
  const reading = readingFrom(step);
  // The whole fields of a path as they stand while the queue is played, so that later changes
  // build on earlier ones.
  const latest = new Map<string, Fields | undefined>();
  // Paths whose old fields an update needs; they are read in one go before the first write.
  const needed = new Set<string>();
  const changes: (() => void)[] = [];
  const put = (path: string, fields: Fields | undefined) => {
    latest.set(path, fields);
    // A half that has nothing to hold is removed, so no outdated remainder stays beside a changed
    // document.
    for (const [place, part] of partsOf(path, fields))
      if (part) step.set(place, part);
      else step.remove(place);
  };
  return {
    step: {
      ...reading,
      find: (collection, field, value) => reading.query(collection, { where: [[field, '==', value]] }),
      set: (path, fields) => void changes.push(() => put(path, fields)),
      remove: (path) => void changes.push(() => put(path, undefined)),
      update(path, fields) {
        // An undivided update needs no old fields, but it still waits in the queue: written at
        // once, it would bar later reads in the same step.
        if (!shownToStrangers(path)) return void changes.push(() => step.update(path, fields));
        needed.add(path);
        changes.push(() => put(path, changed(path, latest.get(path), fields)));
      },
    },
    async write() {
      // All reads end here, and only then do writes begin. For a `set` of {a: 1} and then an
      // `update` of {b: 2} on one path, the fields read here are replaced by {a: 1} when the `set`
      // runs, and the update puts {a: 1, b: 2}.
      for (const path of needed) latest.set(path, await reading.get(path));
      for (const change of changes) change();
    },
  };
}

function changed(path: string, before: Fields | undefined, fields: Fields): Fields {
  // With no fields before there is nothing to update, and `applyWrite` gets undefined to judge
  // that by. The times are mere filling, since only the fields of the outcome are used.
  const stored = before && { fields: fromFields(before), created: 0, updated: 0 };
  return toFields(applyWrite(update(path, fields), stored, 0).after!.fields);
}

/** Changes of either half are told with both. */
function watchBoth(stored: Documents, place: Watched, listener: HearQuery): () => void {
  const { collection, where } = place;
  // `shown` follows the shown halves as the store tells them, `found` the joined documents that
  // the listener already knows.
  const shown = new Map<string, Fields>();
  const found = new Map<string, Fields>();
  let told = false;
  let ended = false;
  // Reads are chained on this promise, one after another; side by side, an older answer could
  // overtake a newer one.
  let last = Promise.resolve();
  const read = async (ids: readonly string[]) => {
    // Ids no longer shown are left out, so they are missing from `whole` and become undefined in
    // the news, which means removed.
    const there = ids.flatMap((id): [string, Fields][] => (shown.has(id) ? [[id, shown.get(id)!]] : []));
    const whole = await joinedAtOnce(stored, collection, new Map(there));
    // One write to both halves is told twice. Whichever read first sees the whole tells it, and
    // the second finds no difference and falls silent.
    const news = new Map(
      ids.filter((id) => !isDeepStrictEqual(found.get(id), whole.get(id))).map((id) => [id, whole.get(id)]),
    );
    // The first answer is told even when empty, so that a listener learns there is nothing; after
    // that only real changes count. `ended` is checked after the wait, as the watch may have been
    // ended meanwhile.
    if (ended || (told && !news.size)) return;
    told = true;
    bringIn(found, news);
    listener(found, news);
  };
  const hear = (ids: readonly string[]) => {
    // The failure is caught within the chain, or every later read would be skipped.
    last = last.then(() => read(ids)).catch((error) => console.error('A live query failed:', error));
  };
  // Both halves share their ids, so conditions on names fit the neighbour too. Conditions on other
  // fields may not, and then the whole neighbour is watched.
  const byName = where?.every(([field]) => field === '__name__');
  const ends = [
    stored.watch(place, (_, changed) => {
      bringIn(shown, changed);
      hear([...changed.keys()]);
    }),
    stored.watch({ collection: besides(collection), ...(byName && { where }) }, (_, changed) => {
      // A rest whose shown half isn't known yet is passed over: once that half arrives, its own
      // news starts the reading.
      const known = [...changed.keys()].filter((id) => shown.has(id));
      if (known.length) hear(known);
    }),
  ];
  return () => {
    ended = true;
    for (const end of ends) end();
  };
}
