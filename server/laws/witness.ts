import type { Fields, Json } from '../contracts';
import { LiveSets } from '../documents/live';
import { whoAsked } from '../fairness/quota';
import { Database } from '../realtime/database';

/** What has become of a record or value, whoever changed it. */
export interface Change {
  store: 'documents' | 'values';
  path: string;
  before: Json | Fields | undefined;
  after: Json | Fields | undefined;
  /** The server has noted it of somebody by itself. */
  isUnasked?: boolean;
}

/**
 * Sees what is in both stores, and each change, at the one place through which all go: what a function does unasked is in it,
 * and what follows from a deletion.
 */
class Witness {
  documents = new Map<string, Fields>();
  /** By the paths at which they were written. */
  values = new Map<string, Json>();
  /** Names of documents that are no more: perhaps they mean something yet. */
  gone: string[] = [];
  private changes: Change[] = [];

  /** What has changed since this was asked last. */
  news(): Change[] {
    return this.changes.splice(0);
  }

  note(change: Change): void {
    this.changes.push(change);
    const { path, after } = change;
    if (change.store === 'documents') {
      keep(this.documents, path, after as Fields | undefined);
      if (!after) this.gone = [...this.gone.slice(-MOST_GONE), path.slice(path.lastIndexOf('/') + 1)];
    } else {
      for (const other of this.values.keys()) if (other.startsWith(`${path}/`)) this.values.delete(other);
      keep(this.values, path, after as Json | undefined);
    }
  }
}

const MOST_GONE = 20;

function keep<T>(all: Map<string, T>, path: string, value: T | undefined): void {
  if (value === undefined || value === null) all.delete(path);
  else all.set(path, value);
}

export const witness = new Witness();

const { apply } = LiveSets.prototype;
LiveSets.prototype.apply = function (changes) {
  for (const { path, before, after } of changes)
    witness.note({ store: 'documents', path, before: before?.record, after: after?.record });
  apply.call(this, changes);
};

const { write } = Database.prototype;
Database.prototype.write = function (base, values, ...more) {
  const ways = values.map(([below]) => [...base, ...below]);
  const stored = () => ways.map((way) => structuredClone(this.read(way)));
  const before = stored();
  write.call(this, base, values, ...more);
  // Whoever asks does so from somewhere.
  const isUnasked = whoAsked()?.machine === '';
  for (const [at, after] of stored().entries())
    witness.note({ store: 'values', path: ways[at]!.join('/'), before: before[at], after, isUnasked });
};
