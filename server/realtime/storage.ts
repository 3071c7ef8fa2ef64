import type { Store } from '../store';
import { rowsOf } from '../store/pages';
import { RealtimeFault, isBranch, type Tree } from './tree';

/** Longest path of a leaf, in bytes: what the database takes as a key. */
const longest = 1900;

/** Throws when a leaf's path is longer than the database takes. */
export function checkPaths(path: string, value: Tree | undefined): void {
  if (isBranch(value))
    for (const [name, child] of Object.entries(value)) checkPaths(path ? `${path}/${name}` : name, child);
  else if (Buffer.byteLength(path) > longest)
    throw new RealtimeFault('invalid_data', 'The path is too long.');
}

/** "0" is the sign after "/": the range holds exactly what lies below the path. */
const below = (path: string) => (path ? { start: `${path}/`, end: `${path}0` } : {});

/** Keeps the realtime store's leaves on disk, each under its whole path. */
export class Storage {
  private readonly leaves;

  constructor(private readonly store: Store) {
    this.leaves = store.table<boolean | number | string>('realtime');
  }

  /** What lies at a place and below it, by the way from there. */
  *rowsAt(way: readonly string[]): Generator<[way: string[], value: boolean | number | string]> {
    const path = way.join('/');
    const leaf = path ? this.leaves.get(path) : undefined;
    if (leaf !== undefined) yield [[], leaf];
    const start = path ? path.length + 1 : 0;
    for (const { key, value } of rowsOf(this.leaves, below(path))) yield [key.slice(start).split('/'), value];
  }

  /** Replaces the values at some places in one step. */
  save(changes: Iterable<readonly [way: readonly string[], value: Tree | undefined]>): void {
    this.store.atomically(() => {
      for (const [way, value] of changes) {
        this.clear(way, value !== undefined);
        this.write(way.join('/'), value);
      }
    });
  }

  private clear(way: readonly string[], replaced: boolean): void {
    const path = way.join('/');
    for (const key of [...this.leaves.getKeys(below(path))]) this.leaves.removeSync(key);
    this.leaves.removeSync(path);
    // A value written below a former leaf takes its place.
    for (let length = replaced ? way.length - 1 : 0; length > 0; length--)
      this.leaves.removeSync(way.slice(0, length).join('/'));
  }

  private write(path: string, value: Tree | undefined): void {
    if (value === undefined) return;
    if (isBranch(value))
      for (const [name, child] of Object.entries(value)) this.write(path ? `${path}/${name}` : name, child);
    else this.leaves.putSync(path, value);
  }
}
