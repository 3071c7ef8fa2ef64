import type { Fields } from '../contracts';
import type { Leaving } from '../rules/documents/types';
import { Latest } from './latest';
import { selectResults } from './query';
import { queryOf } from './question';
import { idOf } from './paths';
import { removal, replacement } from './server-writes';
import type { DocumentSource } from './table';
import { fromFields } from './value';
import { Version } from './version';
import type { Write } from './write';

/** So many documents are looked up or written along with what somebody does. What is left has its own turns. */
const AT_ONCE = 400;
/** The same where documents are fetched one by one, and all is judged anew with each. */
export const FETCHED = 60;
/** Documents that are read together, and how many of them take as long as one that is written. */
const PAGE = 50;
const LIGHT = 10;

/** What the server writes along with others' changes. Each sees what was done before it: nothing is there twice. */
export class Aftermath implements Leaving {
  readonly written = new Map<string, Fields | undefined>();
  private readonly left: Latest;
  private done = 0;

  constructor(
    documents: DocumentSource,
    private readonly most = AT_ONCE,
  ) {
    this.left = new Latest(documents);
  }

  /** Somebody's own change. */
  readonly see: Latest['add'] = (changes) => this.left.add(changes);

  readonly lookUp = (path: string): Fields | undefined => {
    this.done++;
    return this.left.get(path)?.record;
  };

  some(collection: string, after = ''): [id: string, fields: Fields][] {
    const query = queryOf(collection, { where: after ? [['__name__', '>', after]] : [], limit: PAGE });
    const found = selectResults(query, this.left.candidates(query));
    this.done += 1 + found.length / LIGHT;
    return found.map(({ path, record }) => [idOf(path), record]);
  }

  put(path: string, fields: Fields | undefined): void {
    this.written.set(path, fields);
    const after = fields && new Version(path, { fields: fromFields(fields), created: 0, updated: 0 });
    this.left.add([{ path, before: undefined, after }]);
    this.done++;
  }

  get isFull(): boolean {
    return this.done >= this.most;
  }

  get writes(): Write[] {
    return [...this.written].map(([path, fields]) => (fields ? replacement(path, fields) : removal(path)));
  }
}
