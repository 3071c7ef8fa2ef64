import type { Change } from './drafts';
import { collectionOf } from './paths';

/** Something that somebody may have or hear for a while: a live query, a seat, a thing in the hand. */
export interface Right {
  /** What it rests on has changed: whoever keeps it judges it again before it next counts. */
  shaken(): void;
}

/**
 * What people may do hangs on records: a room's lock, a key in a bag, a list of who is sent away. So a right that lasts
 * remembers what was looked up when it was judged, and hears when any of that changes.
 */
export class Grounds {
  /** The rights that rest on a document, or on what is in a collection, by its path. */
  private readonly above = new Map<string, Set<Right>>();
  private readonly below = new WeakMap<Right, ReadonlySet<string>>();
  /** What the present judgement has looked up. */
  private seen: Set<string> | undefined;

  /** A rule looks at a document or a collection, or at a value that gives a right. */
  note(path: string): void {
    this.seen?.add(path);
  }

  /** Judges a right, which rests on what that looks up from now on. Where it throws or says false, there is none. */
  judge<T>(right: Right, judging: () => T): T {
    const outer = this.seen;
    const seen = (this.seen = new Set());
    try {
      const answer = judging();
      if (answer === false) this.end(right);
      else this.rest(right, seen);
      return answer;
    } catch (error) {
      this.end(right);
      throw error;
    } finally {
      this.seen = outer;
    }
  }

  private rest(right: Right, paths: ReadonlySet<string>): void {
    this.end(right);
    if (!paths.size) return;
    this.below.set(right, paths);
    for (const path of paths) {
      const there = this.above.get(path);
      if (there) there.add(right);
      else this.above.set(path, new Set([right]));
    }
  }

  end(right: Right): void {
    for (const path of this.below.get(right) ?? []) {
      const there = this.above.get(path)!;
      there.delete(right);
      if (!there.size) this.above.delete(path);
    }
    this.below.delete(right);
  }

  /** Comes before anybody hears of the changes. */
  changed(changes: readonly Pick<Change, 'path'>[]): void {
    for (const { path } of changes) {
      this.shake(path);
      this.shake(collectionOf(path));
    }
  }

  private shake(path: string): void {
    for (const right of this.above.get(path) ?? []) right.shaken();
  }
}
