import { compareNames, firstName, lastName } from './names';
import { RealtimeFault, follow, isBranch, readPath, type Branch, type Tree } from './tree';

type Value = null | boolean | number | string | object;

/** A place in a query's order: by value, then by name. */
interface Post {
  value: Value;
  name: string;
}

interface End extends Post {
  inclusive: boolean;
}

/** A query as the SDK sends it: a slice of a node's children in some order. */
export interface Query {
  post(name: string, child: Tree): Post;
  start?: End;
  end?: End;
  limit?: number;
  fromEnd: boolean;
}

const rank = (value: Value) =>
  ['null', 'boolean', 'number', 'string', 'object'].indexOf(value === null ? 'null' : typeof value);

function compareValues(a: Value, b: Value): number {
  if (rank(a) !== rank(b)) return rank(a) - rank(b);
  if (a === b || a === null || b === null || typeof a === 'object') return 0;
  return a < b ? -1 : 1;
}

export const comparePosts = (a: Post, b: Post) =>
  compareValues(a.value, b.value) || compareNames(a.name, b.name);

function orderOf(index: unknown): Query['post'] {
  if (index === undefined || index === '.key' || index === '.priority')
    return (name) => ({ value: null, name });
  if (typeof index !== 'string') throw new RealtimeFault('invalid_data', 'Unknown order.');
  const way = index === '.value' ? [] : readPath(index);
  return (name, child) => ({ name, value: follow(child, way) ?? null });
}

export function parseQuery(wire: Record<string, unknown>): Query | undefined {
  const byName = wire.i === '.key';
  const end = (value: unknown, name: unknown, inclusive: unknown, usual: string): End => ({
    // Ordered by name, the value that a slice begins or ends with is a name.
    value: byName ? null : (value as Value),
    name: byName ? String(value) : typeof name === 'string' ? name : usual,
    inclusive: inclusive !== false,
  });
  const query: Query = { post: orderOf(wire.i), fromEnd: wire.vf === 'r' };
  if ('sp' in wire) query.start = end(wire.sp, wire.sn, wire.sin, firstName);
  if ('ep' in wire) query.end = end(wire.ep, wire.en, wire.ein, lastName);
  if (wire.l !== undefined) {
    if (!Number.isInteger(wire.l) || (wire.l as number) < 1)
      throw new RealtimeFault('invalid_data', 'Unknown limit.');
    query.limit = wire.l as number;
  }
  return query.start || query.end || query.limit ? query : undefined;
}

function inRange({ start, end }: Query, post: Post): boolean {
  const after = start ? comparePosts(post, start) : 1;
  const before = end ? comparePosts(end, post) : 1;
  return (after > 0 || (after === 0 && start!.inclusive)) && (before > 0 || (before === 0 && end!.inclusive));
}

/** The children that a query shows, kept up to date change by change. */
export class Window {
  private posts: Post[] = [];
  private readonly names = new Set<string>();

  constructor(
    private readonly query: Query,
    node: Tree | undefined,
  ) {
    this.renew(node);
  }

  has(name: string): boolean {
    return this.names.has(name);
  }

  /** The node as the query shows it. */
  cut(node: Tree | undefined): Tree | undefined {
    if (!isBranch(node) || !this.names.size) return undefined;
    return Object.fromEntries([...this.names].map((name) => [name, node[name]!]));
  }

  /**
   * Takes in the present state of some children. Answers which names were touched, also by being pushed out or
   * moving up, and whether each was shown before.
   */
  update(changed: Iterable<string>, node: Tree | undefined): Map<string, boolean> {
    const touched = new Map<string, boolean>();
    let gap = false;
    for (const name of changed) {
      const shown = this.names.has(name);
      if (!touched.has(name)) touched.set(name, shown);
      const child = follow(node, [name]);
      const post = child === undefined ? undefined : this.query.post(name, child);
      if (shown) {
        const place = this.posts.findIndex((old) => old.name === name);
        if (post && comparePosts(post, this.posts[place]!) === 0) continue;
        this.posts.splice(place, 1);
        this.names.delete(name);
        gap = this.query.limit !== undefined;
      }
      const pushedOut = post && this.insert(post);
      if (pushedOut !== undefined && !touched.has(pushedOut)) touched.set(pushedOut, true);
    }
    if (gap) this.close(node, touched);
    return touched;
  }

  /** Something left a limited window: another child, shown until now or not, may have the better claim. */
  private close(node: Tree | undefined, touched: Map<string, boolean>): void {
    const before = new Set(this.names);
    for (const name in isBranch(node) ? node : {})
      if (!before.has(name)) this.insert(this.query.post(name, (node as Branch)[name]!));
    for (const name of [...before, ...this.names]) {
      if (before.has(name) !== this.names.has(name) && !touched.has(name))
        touched.set(name, before.has(name));
    }
  }

  renew(node: Tree | undefined): void {
    this.posts = [];
    this.names.clear();
    if (!isBranch(node)) return;
    const posts = Object.entries(node).map(([name, child]) => this.query.post(name, child));
    if (this.query.limit !== undefined) return posts.forEach((post) => this.insert(post));
    this.posts = posts.filter((post) => inRange(this.query, post)).sort(comparePosts);
    for (const { name } of this.posts) this.names.add(name);
  }

  /** Answers the name that had to leave, if any: perhaps the new one itself. */
  private insert(post: Post): string | undefined {
    if (!inRange(this.query, post)) return undefined;
    const { limit = Infinity, fromEnd } = this.query;
    const isFull = this.posts.length === limit;
    const order = isFull ? comparePosts(post, this.posts.at(fromEnd ? 0 : -1)!) : 0;
    if (fromEnd ? order < 0 : order > 0) return post.name;
    let [low, high] = [0, this.posts.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (comparePosts(this.posts[middle]!, post) < 0) low = middle + 1;
      else high = middle;
    }
    this.posts.splice(low, 0, post);
    this.names.add(post.name);
    if (!isFull) return undefined;
    const out = (fromEnd ? this.posts.shift() : this.posts.pop())!;
    this.names.delete(out.name);
    return out.name;
  }
}
