import { createHash } from 'node:crypto';
import { checkCount, MOST } from '../fairness/many';
import { compareNames, isName } from './names';

/** A stored value: a leaf, or named children. There are no empty branches and no nulls: those are absent. */
export type Tree = boolean | number | string | Branch;
/** Plain objects: records of one kind share their form, which takes a fraction of a map's memory. */
export type Branch = { [name: string]: Tree };
export const isBranch = (tree: Tree | undefined): tree is Branch => typeof tree === 'object';

/** What the store refuses, with the status word that the SDK knows. */
export class RealtimeFault extends Error {
  constructor(
    readonly status: 'permission_denied' | 'invalid_data' | 'datastale' | 'error',
    message: string,
  ) {
    super(message);
  }
}

/** The names in a path that somebody has sent. */
export function readPath(path: unknown): string[] {
  const text = typeof path === 'string' ? path : '';
  // A slash may stand before the first one. What follows too many isn't even looked at.
  const way = text.replace(/^\//, '').split('/', MOST.steps + 1);
  checkCount('steps', way.length);
  const names = way.filter((name) => name !== '');
  if (!names.every(isName))
    throw new RealtimeFault('invalid_data', 'The path holds signs that it cannot hold.');
  return names;
}

/** How many values lie in one, which are stored one by one. Beyond `most` nobody counts. */
export function leavesIn(value: unknown, most: number): number {
  if (typeof value !== 'object') return 1;
  let count = 0;
  for (const name in value) if ((count += leavesIn((value as Branch)[name], most - count)) > most) break;
  return count;
}

/** What a value is besides its text. */
const BARE = 5;

/** About as many characters as a value takes. Beyond `most` nobody looks at it any further. */
export function weigh(value: unknown, most = Infinity): number {
  if (typeof value === 'string') return BARE + value.length;
  let weight = BARE;
  for (const name in value as Branch | undefined) {
    weight += name.length + weigh((value as Branch)[name], most - weight);
    if (weight > most) break;
  }
  return weight;
}

export const childOf = (tree: Tree | undefined, name: string) =>
  isBranch(tree) && Object.hasOwn(tree, name) ? tree[name] : undefined;
export const follow = (tree: Tree | undefined, way: readonly string[]) =>
  way.reduce<Tree | undefined>((node, name) => childOf(node, name), tree);

/** How many children those branches have from which something was taken: to count them each time takes long. */
const sizes = new WeakMap<Branch, number>();

/** Puts a value at its place, making and removing branches on the way. Returns the new root. */
export function graft(
  root: Tree | undefined,
  way: readonly string[],
  value: Tree | undefined,
): Tree | undefined {
  const [name, ...rest] = way;
  if (name === undefined) return value;
  const child = graft(childOf(root, name), rest, value);
  if (child !== undefined) {
    const branch: Branch = isBranch(root) ? root : {};
    const size = sizes.get(branch);
    if (size !== undefined && !Object.hasOwn(branch, name)) sizes.set(branch, size + 1);
    branch[name] = child;
    return branch;
  }
  // A removal below a leaf leaves the leaf alone.
  if (!isBranch(root) || !Object.hasOwn(root, name)) return root;
  const left = (sizes.get(root) ?? Object.keys(root).length) - 1;
  sizes.set(root, left);
  delete root[name];
  return left ? root : undefined;
}

function isEmpty(branch: Branch): boolean {
  for (const _ in branch) return false;
  return true;
}

const deepest = 32;

/** Reads what a client sends: checks names, fills in server values, drops what is empty. */
export function plant(value: unknown, before: Tree | undefined, now: number, depth = 0): Tree | undefined {
  if (value === null || value === undefined) return undefined;
  if (typeof value === 'string' || typeof value === 'boolean') return value;
  if (typeof value === 'number' && Number.isFinite(value)) return value;
  if (typeof value !== 'object')
    throw new RealtimeFault('invalid_data', 'Values are text, numbers, booleans or objects.');
  if (depth > deepest) throw new RealtimeFault('invalid_data', 'The value is too deep.');
  if ('.sv' in value) return serverValue(value['.sv'], before, now);
  if ('.priority' in value && value['.priority'] !== null) {
    throw new RealtimeFault('invalid_data', 'This store keeps no priorities: order by a child instead.');
  }
  const branch: Branch = {};
  for (const [name, content] of Object.entries(value)) {
    if (name === '.priority') continue;
    if (!isName(name)) throw new RealtimeFault('invalid_data', `"${name}" cannot be a name in the store.`);
    const child = plant(content, childOf(before, name), now, depth + 1);
    if (child !== undefined) branch[name] = child;
  }
  return isEmpty(branch) ? undefined : branch;
}

function serverValue(wanted: unknown, before: Tree | undefined, now: number): number {
  if (wanted === 'timestamp') return now;
  const step = (wanted as { increment?: unknown } | null)?.increment;
  if (typeof step !== 'number') throw new RealtimeFault('invalid_data', 'Unknown server value.');
  return (typeof before === 'number' ? before : 0) + step;
}

const sha1 = (text: string) => createHash('sha1').update(text).digest('base64');

/** The mark by which a client's transaction says which state it started from. */
export function hashOf(tree: Tree | undefined): string {
  if (tree === undefined) return '';
  if (typeof tree === 'number') {
    const bytes = Buffer.alloc(8);
    bytes.writeDoubleBE(tree);
    return sha1(`number:${bytes.toString('hex')}`);
  }
  if (!isBranch(tree)) return sha1(`${typeof tree}:${tree}`);
  const names = Object.keys(tree).sort(compareNames);
  return sha1(names.map((name) => `:${name}:${hashOf(tree[name])}`).join(''));
}
