import { getHeapStatistics } from 'node:v8';
import { isTimeUp } from '../fairness/turns';
import type { Storage } from './storage';
import { follow, graft, isBranch, type Tree } from './tree';

type Way = readonly string[];

/** Bytes that values may take here, and which part of them one place. */
const MOST = getHeapStatistics().heap_size_limit / 4;
const ONE = 1 / 4;
/** What a value takes besides its text. */
const BARE = 50;

/** About as many bytes as a value takes in memory. */
export function sizeOf(value: Tree | undefined): number {
  if (!isBranch(value))
    return value === undefined ? 0 : BARE + (typeof value === 'string' ? value.length : 0);
  let size = BARE;
  for (const name in value) size += name.length + sizeOf(value[name]);
  return size;
}

/** Names that lead to a place which comes and goes as a whole: one conversation, one gallery, what one person is told. */
export const depthOf = (family: string | undefined): number => (family === 'talk' ? 3 : 2);

interface Place {
  way: Way;
  size: number;
  /** Somebody has asked for it since it was last looked. */
  used: boolean;
}

/**
 * What is in use of the store's tree. All the rest, years of it, lies on the disk only, and comes when somebody asks for it.
 * The disk holds what is here, too, so a place may go at any time.
 */
export class Memory {
  private root: Tree | undefined;
  /** Those that were used last stand last, roughly. */
  private readonly here = new Map<string, Place>();
  /** What is half read. */
  private readonly coming = new Map<string, { rows: ReturnType<Storage['rowsAt']>; tree?: Tree }>();
  /** Bytes that all this takes. */
  size = 0;

  constructor(
    private readonly storage: Storage,
    private readonly most = MOST,
  ) {}

  at(way: Way): Tree | undefined {
    this.fetch(way);
    return follow(this.root, way);
  }

  /** The same for whoever only tidies up: what isn't here stays where it is, and nobody has asked for it. */
  glance(way: Way): Tree | undefined {
    return follow(this.root, way);
  }

  /** Notes what the disk has taken. */
  put(way: Way, value: Tree | undefined): void {
    const more = sizeOf(value) - sizeOf(this.at(way));
    const place = this.around(way);
    // Nothing was there, nor is.
    if (!place) return;
    this.root = graft(this.root, way, value);
    place.size += more;
    this.size += more;
    this.makeRoom(place);
  }

  /** Brings a place from the disk, if it isn't here. `patiently`: false when there was no time for all of it. */
  fetch(way: Way, patiently = false): boolean {
    const around = this.around(way);
    if (around) return (around.used = true);
    const place = way.slice(0, depthOf(way[0]));
    const key = place.join('/');
    const coming = this.coming.get(key) ?? { rows: this.storage.rowsAt(place) };
    for (let next; !(next = coming.rows.next()).done;) {
      coming.tree = planted(coming.tree, next.value[0], next.value[1]);
      if (!patiently || !isTimeUp()) continue;
      this.coming.set(key, coming);
      return false;
    }
    this.coming.delete(key);
    // Whoever asks for what isn't there leaves nothing behind.
    if (coming.tree !== undefined) this.take(place, coming.tree);
    return true;
  }

  /** How full the place is to which a way leads: from 1 on it is too large to be fetched at ease. */
  fullness(way: Way): number {
    this.fetch(way);
    return (this.around(way)?.size ?? 0) / (this.most * ONE);
  }

  /** The ways to all places that are here. */
  get places(): Way[] {
    return [...this.here.values()].map(({ way }) => way);
  }

  /** Lets go what nobody has asked for since the last time. */
  rest(): void {
    this.coming.clear();
    for (const [key, place] of [...this.here]) {
      if (!place.used) this.leave(place);
      else if (this.here.delete(key)) this.here.set(key, Object.assign(place, { used: false }));
    }
  }

  private take(way: Way, tree: Tree): void {
    // Parts of it may have been here by themselves, or on their way.
    if (way.length < depthOf(way[0])) this.coming.clear();
    for (const place of this.here.values())
      if (way.every((name, at) => name === place.way[at])) this.leave(place);
    const place = { way, size: sizeOf(tree), used: true };
    this.root = graft(this.root, way, tree);
    this.here.set(way.join('/'), place);
    this.size += place.size;
    this.makeRoom(place);
  }

  private makeRoom(present: Place): void {
    if (this.size <= this.most) return;
    for (const place of this.here.values()) {
      if (place !== present) this.leave(place);
      if (this.size <= this.most / 2) return;
    }
  }

  private leave({ way, size }: Place): void {
    this.root = graft(this.root, way, undefined);
    this.here.delete(way.join('/'));
    this.size -= size;
  }

  /** The place to which a way leads or, where all of its kind are here, those. */
  private around(way: Way): Place | undefined {
    for (let length = Math.min(way.length, depthOf(way[0])); length >= 0; length--) {
      const place = this.here.get(way.slice(0, length).join('/'));
      if (place) return place;
    }
    return undefined;
  }
}

/** A tree with one more leaf. */
function planted(tree: Tree | undefined, way: Way, leaf: Tree, depth = 0): Tree {
  if (depth === way.length) return leaf;
  const name = way[depth]!;
  const branch = isBranch(tree) ? tree : {};
  const child = Object.hasOwn(branch, name) ? branch[name] : undefined;
  const grown = planted(child, way, leaf, depth + 1);
  if (grown !== child) branch[name] = grown;
  return branch;
}
