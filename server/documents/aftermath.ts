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
const [FIRST_PAGE, PAGE] = [10, 50];
const LIGHT = 10;
/** So many characters take as long. Those of a usual thing don't count. */
const HEAVY = 10_000;
const USUAL = 4000;
/** Characters that are read together. */
const LONGEST_PAGE = 25 * HEAVY;

const workOf = (version: Version): number => Math.max(0, version.weight - USUAL) / HEAVY;

/** What the server writes along with others' changes. Each sees what was done before it: nothing is there twice. */
export class Aftermath implements Leaving {
  readonly written = new Map<string, Fields | undefined>();
  private readonly left: Latest;
  private done = 0;
  /** So many are read next: few where those before them were heavy. */
  private page = FIRST_PAGE;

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
    const query = queryOf(collection, { where: after ? [['__name__', '>', after]] : [], limit: this.page });
    const found = selectResults(query, this.left.candidates(query));
    const weight = found.reduce((sum, version) => sum + version.weight, 0);
    this.done += found.reduce((sum, version) => sum + 1 / LIGHT + workOf(version), 1);
    this.page = Math.max(1, Math.min(PAGE, Math.floor((LONGEST_PAGE * found.length) / weight) || PAGE));
    return found.map(({ path, record }) => [idOf(path), record]);
  }

  put(path: string, fields: Fields | undefined): void {
    this.written.set(path, fields);
    const after = fields && new Version(path, { fields: fromFields(fields), created: 0, updated: 0 });
    this.left.add([{ path, before: undefined, after }]);
    this.done += 1 + (after ? workOf(after) : 0);
  }

  get isFull(): boolean {
    return this.done >= this.most;
  }

  get writes(): Write[] {
    return [...this.written].map(([path, fields]) => (fields ? replacement(path, fields) : removal(path)));
  }
}
