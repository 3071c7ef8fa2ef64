/*
 * Passes each operation to the database reference at the given path, and reads nothing but plain
 * values back.
 */
import type { Database } from 'firebase-admin/database';
import type { Json, Realtime } from '../contracts';

/** The hosted realtime store. */
export const hostedRealtime = (database: Database): Realtime => ({
  get: async (path) => (await database.ref(path).get()).val() as Json,
  set: (path, value) => database.ref(path).set(value),
  update: (path, values) => database.ref(path).update(values),
  push: async (path, value) => {
    // Without a value this only makes up a key; the next line writes.
    const place = database.ref(path).push();
    await place.set(value);
    return place.key!;
  },
  remove: (path) => database.ref(path).remove(),
});
