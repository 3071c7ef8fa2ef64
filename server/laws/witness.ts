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
  /** The ids of the documents by collection: what is looked for most is found at once. */
  readonly collections = new Map<string, Set<string>>();
  /** By the paths at which they were written. */
  values = new Map<string, Json>();
  /** Names of documents that are no more: perhaps they mean something yet. */
  gone: string[] = [];
  private changes: Change[] = [];

  /** Begins with what there is in another town. */
  begin(documents: ReadonlyMap<string, Fields>, values: ReadonlyMap<string, Json>): void {
    this.documents = new Map(documents);
    this.values = new Map(values);
    this.gone = [];
    this.collections.clear();
    for (const path of documents.keys()) this.file(path);
  }

  /** What has changed since this was asked last. */
  news(): Change[] {
    return this.changes.splice(0);
  }

  note(change: Change): void {
    this.changes.push(change);
    const { path, after } = change;
    if (change.store === 'documents') {
      keep(this.documents, path, after as Fields | undefined);
      if (after) this.file(path);
      else this.strike(path);
    } else {
      for (const other of this.values.keys()) if (other.startsWith(`${path}/`)) this.values.delete(other);
      keep(this.values, path, after as Json | undefined);
    }
  }

  private file(path: string): void {
    const [collection, id] = apart(path);
    const ids = this.collections.get(collection);
    if (ids) ids.add(id);
    else this.collections.set(collection, new Set([id]));
  }

  private strike(path: string): void {
    const [collection, id] = apart(path);
    const ids = this.collections.get(collection);
    ids?.delete(id);
    if (!ids?.size) this.collections.delete(collection);
    this.gone = [...this.gone.slice(-MOST_GONE), id];
  }
}

function apart(path: string): [collection: string, id: string] {
  const end = path.lastIndexOf('/');
  return [path.slice(0, end), path.slice(end + 1)];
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
