import type { Store } from '../store';
import { beforeId, indexDesign, indexKeys, indexRange } from './indexes';
import type { Query } from './query';
import { Version, type Stored } from './version';

/**
 * The stored documents. Changes are made inside the store's steps: what one step wrote, the next one sees,
 * and nobody outside hears of it before it would survive the end of the process.
 */
export class DocumentTable {
  private readonly documents;
  private readonly index;

  constructor(store: Store) {
    this.documents = store.table<Stored>('documents');
    this.index = store.table<true | string>('document-index');
    if (this.index.get(designKey) !== indexDesign) store.atomically(() => this.makeIndex());
  }

  private makeIndex(): void {
    this.index.clearSync();
    for (const { key, value } of this.documents.getRange()) {
      for (const entry of indexKeys(key.replace('//', '/'), value)) this.index.putSync(entry, true);
    }
    this.index.putSync(designKey, indexDesign);
  }

  get(path: string): Version | undefined {
    const stored = this.documents.get(keyOf(path));
    return stored && new Version(path, stored);
  }

  /** The documents directly in a collection. */
  *list(collection: string): Iterable<Version> {
    const prefix = `${collection}//`;
    for (const { key, value } of this.documents.getRange({ start: prefix, end: `${collection}/0` })) {
      yield new Version(`${collection}/${key.slice(prefix.length)}`, value);
    }
  }

  /** Documents among which are all results of a query: few where an index leads to them. */
  *candidates({ collection, required }: Query): Iterable<Version> {
    const range = indexRange(collection, required);
    if (!range) return yield* this.list(collection);
    for (const key of this.index.getKeys(range)) {
      const version = this.get(`${collection}/${key.slice(key.indexOf(beforeId) + 1)}`);
      if (version) yield version;
    }
  }

  put(path: string, stored: Stored | undefined, before: Stored | undefined): void {
    if (stored) this.documents.putSync(keyOf(path), stored);
    else this.documents.removeSync(keyOf(path));
    const now = indexKeys(path, stored);
    const then = indexKeys(path, before);
    for (const key of then) if (!now.includes(key)) this.index.removeSync(key);
    for (const key of now) if (!then.includes(key)) this.index.putSync(key, true);
  }
}

const designKey = 'design';

/** Two slashes part collection and id, so that a collection's documents lie together, without those below them. */
function keyOf(path: string): string {
  const slash = path.lastIndexOf('/');
  return `${path.slice(0, slash)}/${path.slice(slash)}`;
}
