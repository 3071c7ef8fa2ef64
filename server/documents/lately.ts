import { collectionOf } from './paths';

/** So long a client may take to hear both that its change was stored and what it listens to, in milliseconds. */
const MEMORY = 60_000;
/** What was noted so short a time ago needn't be again: whoever moves writes ten times a second. */
const JUST_NOW = 1000;

interface Written {
  /** When each document was written. The latest stand last. */
  paths: Map<string, number>;
  last: number;
}

/**
 * What people have written lately. Their clients show it until they hear of it, also in lists that they have asked for
 * since and in which it is no more.
 */
export class Lately {
  /** By who wrote it. Whoever wrote last stands last. */
  private readonly written = new Map<string, Written>();

  note(uid: string, paths: readonly string[]): void {
    const last = Date.now();
    const own = this.written.get(uid)?.paths ?? new Map<string, number>();
    const older = paths.filter((path) => (own.get(path) ?? 0) < last - JUST_NOW);
    if (!older.length) return;
    this.written.delete(uid);
    this.written.set(uid, { paths: own, last });
    for (const path of older) {
      own.delete(path);
      own.set(path, last);
    }
    forgetOld(own, (time) => time);
    forgetOld(this.written, (one) => one.last);
  }

  /** The documents of a collection that somebody has written. */
  by(uid: string | undefined, collection: string): string[] {
    const { paths } = this.written.get(uid ?? '') ?? {};
    return [...(paths?.keys() ?? [])].filter((path) => collectionOf(path) === collection);
  }
}

/** The oldest stand first. */
function forgetOld<T>(entries: Map<string, T>, timeOf: (entry: T) => number): void {
  for (const [key, entry] of entries) {
    if (timeOf(entry) > Date.now() - MEMORY) return;
    entries.delete(key);
  }
}
