import { asStored, ofToday } from '../../src/catalogue';
import type { Documents, Fields, Step } from '../contracts';
import { writingOver } from '../documents/reading';
import { bringIn, watching } from './watching';

type Reading = Pick<Step, 'get' | 'query'>;

/**
 * Stored documents as the server's own code reads them: older ones in the form of today. What it changes in them is all
 * that is written.
 */
export function inTodaysForm(stored: Documents): Documents {
  return {
    ...stored,
    ...readingFrom(stored),
    list: async (collection) => all(collection, await stored.list(collection)),
    transact: (path, change) =>
      stored.transact(path, (fields) => {
        const after = change(one(path, fields));
        return fields && after ? asStored(path, fields, after) : after;
      }),
    step: (work) => stored.step((step) => work(overStored(step))),
    watch: watching(
      (path, listener) => stored.watch(path, (fields) => listener(one(path, fields))),
      (place, listener) => {
        const found = new Map<string, Fields>();
        return stored.watch(place, (_, changed) => {
          const now = all(place.collection, changed);
          bringIn(found, now);
          listener(found, now);
        });
      },
    ),
  };
}

function overStored(step: Step): Step {
  const known = new Map<string, Fields>();
  const note = (collection: string, found: Map<string, Fields>) => {
    for (const [id, fields] of found) known.set(`${collection}/${id}`, fields);
    return found;
  };
  const seen: Step = {
    ...step,
    get: async (path) => {
      const fields = await step.get(path);
      if (fields) known.set(path, fields);
      return fields;
    },
    query: async (collection, question) => note(collection, await step.query(collection, question)),
    find: async (collection, field, value) => note(collection, await step.find(collection, field, value)),
  };
  const writing = writingOver((path) => known.get(path));
  return {
    ...seen,
    ...readingFrom(seen),
    find: async (collection, field, value) => all(collection, await seen.find(collection, field, value)),
    set: (path, fields) => step.set(path, writing.whole(path, fields)),
    update: (path, fields) => step.update(path, writing.single(path, fields)),
  };
}

const readingFrom = (from: Reading): Reading => ({
  get: async (path) => one(path, await from.get(path)),
  query: async (collection, question) => all(collection, await from.query(collection, question)),
});

const one = <F extends Fields | undefined>(path: string, fields: F): F => fields && ofToday(path, fields);

const all = <F extends Fields | undefined>(collection: string, found: ReadonlyMap<string, F>) =>
  new Map([...found].map(([id, fields]): [string, F] => [id, one(`${collection}/${id}`, fields)]));
