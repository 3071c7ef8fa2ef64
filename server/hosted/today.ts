import { ofToday } from '../../src/catalogue';
import type { Documents, Fields, Step } from '../contracts';
import { bringIn, watching } from './watching';

type Reading = Pick<Step, 'get' | 'query'>;

/** Stored documents as the server's own code reads them: older ones in the form of today. */
export function inTodaysForm(stored: Documents): Documents {
  return {
    ...stored,
    ...readingFrom(stored),
    list: async (collection) => all(collection, await stored.list(collection)),
    transact: (path, change) => stored.transact(path, (fields) => change(one(path, fields))),
    step: (work) =>
      stored.step((step) => {
        const find: Step['find'] = async (collection, field, value) =>
          all(collection, await step.find(collection, field, value));
        return work({ ...step, ...readingFrom(step), find });
      }),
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

const readingFrom = (from: Reading): Reading => ({
  get: async (path) => one(path, await from.get(path)),
  query: async (collection, question) => all(collection, await from.query(collection, question)),
});

const one = <F extends Fields | undefined>(path: string, fields: F): F => fields && ofToday(path, fields);

const all = <F extends Fields | undefined>(collection: string, found: ReadonlyMap<string, F>) =>
  new Map([...found].map(([id, fields]): [string, F] => [id, one(`${collection}/${id}`, fields)]));
