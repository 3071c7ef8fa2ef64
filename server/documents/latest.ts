import type { Change } from './drafts';
import { compareText } from './compare';
import { collectionOf, idOf } from './paths';
import type { Query } from './query';
import type { DocumentSource } from './table';
import type { Version } from './version';

/**
 * The documents as the next change must find them: what is stored, under what is on its way to the disk. So a
 * hundred changes of one document count one after the other and still reach the disk together.
 */
export class Latest implements DocumentSource {
  private readonly waiting = new Map<string, Map<string, Version | undefined>>();

  constructor(private readonly table: DocumentSource) {}

  get empty(): boolean {
    return !this.waiting.size;
  }

  has(path: string): boolean {
    return this.waiting.get(collectionOf(path))?.has(path) ?? false;
  }

  get(path: string): Version | undefined {
    return this.has(path) ? this.waiting.get(collectionOf(path))!.get(path) : this.table.get(path);
  }

  *candidates(query: Query): Iterable<Version> {
    const waiting = this.waiting.get(query.collection);
    const { after, limit } = query;
    // As many more as may not count any longer.
    const more = waiting && after !== undefined ? countAfter(after, waiting.keys()) : 0;
    const below = more ? { ...query, limit: limit + more } : query;
    for (const version of this.table.candidates(below)) if (!waiting?.has(version.path)) yield version;
    for (const version of waiting?.values() ?? []) if (version) yield version;
  }

  add(changes: readonly Change[]): void {
    for (const { path, after } of changes) {
      const collection = collectionOf(path);
      const there = this.waiting.get(collection);
      if (there) there.set(path, after);
      else this.waiting.set(collection, new Map([[path, after]]));
    }
  }

  clear(): void {
    this.waiting.clear();
  }
}

function countAfter(id: string, paths: Iterable<string>): number {
  let count = 0;
  for (const path of paths) if (compareText(idOf(path), id) > 0) count++;
  return count;
}
