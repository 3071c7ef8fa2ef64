import type { Quota } from '../fairness/quota';
import type { Store } from '../store';
import { rowsOf } from '../store/pages';
import { FleetingDocuments, isFleeting } from './fleeting';
import { beforeId, indexDesign, indexKeys, indexRanges } from './indexes';
import { collectionOf } from './paths';
import type { Query } from './query';
import { Recent } from './recent';
import { normalFields } from './value';
import { Version, type Stored } from './version';

/** Where documents are looked up: as stored, or as the next change will find them. */
export interface DocumentSource {
  get(path: string): Version | undefined;
  /** Documents among which are all results of a query: few where an index leads to them. */
  candidates(query: Query): Iterable<Version>;
  /** Who keeps the documents of a collection, by their paths, as far as that is known: '' for those who are at home there. */
  keepersIn?(collection: string): ReadonlyMap<string, string>;
}

/**
 * The stored documents. Changes are made inside the store's steps: what one step wrote, the next one sees,
 * and nobody outside hears of it before it would survive the end of the process.
 */
export class DocumentTable implements DocumentSource {
  private readonly documents;
  private readonly index;
  private readonly fleeting = new FleetingDocuments();
  private readonly recent = new Recent();

  constructor(
    store: Store,
    private readonly quota?: Quota,
    private readonly isHost: (uid: string, list: string) => boolean = () => false,
  ) {
    this.documents = store.table<Stored>('documents');
    this.index = store.table<true | string>('document-index');
    if (this.index.get(designKey) !== indexDesign) store.atomically(() => this.makeIndex());
  }

  private makeIndex(): void {
    this.index.clearSync();
    const mended = new Map<string, Stored | undefined>();
    for (const { key, value } of this.documents.getRange()) {
      const path = key.replace('//', '/');
      if (isFleeting(collectionOf(path))) {
        mended.set(key, undefined);
        continue;
      }
      // One record that cannot be read must not keep the others from starting.
      try {
        const fields = normalFields(value.fields);
        if (JSON.stringify(fields) !== JSON.stringify(value.fields)) mended.set(key, { ...value, fields });
        for (const entry of indexKeys(path, { ...value, fields })) this.index.putSync(entry, true);
      } catch (error) {
        console.error(`The document ${path} is left out of the index:`, error);
      }
    }
    for (const [key, value] of mended) {
      if (value) this.documents.putSync(key, value);
      else this.documents.removeSync(key);
    }
    this.index.putSync(designKey, indexDesign);
  }

  get(path: string): Version | undefined {
    if (isFleeting(collectionOf(path))) return this.fleeting.get(path);
    const known = this.recent.get(path);
    if (known) return known;
    const stored = this.documents.get(keyOf(path));
    return stored && this.recent.add(new Version(path, stored));
  }

  /** The documents directly in a collection, in the order of their names; perhaps only from one of them on. */
  *list(collection: string, from = ''): Iterable<Version> {
    if (isFleeting(collection)) return yield* this.fleeting.list(collection);
    const prefix = `${collection}//`;
    for (const { key, value } of rowsOf(this.documents, { start: prefix + from, end: `${collection}/0` })) {
      yield new Version(`${collection}/${key.slice(prefix.length)}`, value);
    }
  }

  *candidates(query: Query): Iterable<Version> {
    const { collection, required } = query;
    if (query.after !== undefined) return yield* this.first(query, query.after);
    const ranges = indexRanges(collection, required);
    if (!ranges) return yield* this.list(collection);
    for (const range of ranges)
      for (const { key } of rowsOf(this.index, range)) {
        const version = this.get(`${collection}/${key.slice(key.indexOf(beforeId) + 1)}`);
        if (version) yield version;
      }
  }

  private *first({ collection, matches, limit }: Query, after: string): Iterable<Version> {
    let found = 0;
    for (const version of this.list(collection, after)) {
      yield version;
      if (matches(version) && ++found === limit) return;
    }
  }

  keepersIn(collection: string): ReadonlyMap<string, string> {
    const keepers = this.quota?.keepersBelow('records', collection) ?? new Map<string, string>();
    const hosts = new Set([...new Set(keepers.values())].filter((uid) => this.isHost(uid, collection)));
    return new Map([...keepers].map(([path, uid]) => [path, hosts.has(uid) ? '' : uid]));
  }

  put(path: string, stored: Stored | undefined, before: Stored | undefined): void {
    if (isFleeting(collectionOf(path))) return this.fleeting.put(path, stored && new Version(path, stored));
    // The disk may still refuse it: whoever asks next sees what has become of it.
    this.recent.forget(path);
    if (stored) this.documents.putSync(keyOf(path), stored);
    else this.documents.removeSync(keyOf(path));
    const now = new Set(indexKeys(path, stored));
    const then = new Set(indexKeys(path, before));
    for (const key of then) if (!now.has(key)) this.index.removeSync(key);
    for (const key of now) if (!then.has(key)) this.index.putSync(key, true);
  }
}

const designKey = 'design';

/** Two slashes part collection and id, so that a collection's documents lie together, without those below them. */
function keyOf(path: string): string {
  const slash = path.lastIndexOf('/');
  return `${path.slice(0, slash)}/${path.slice(slash)}`;
}
