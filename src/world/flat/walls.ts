import type { TileMap } from '../../engine/core';
import { block } from '../../game/ground';
import type { TileArea } from '../../game/records';

/** What blocks the way in a flat room. Whoever puts tiles there takes back their own and nobody else's. */
export class Walls {
  private readonly areas = new Map<unknown, readonly TileArea[]>();

  constructor(private readonly ground: TileMap) {}

  get all(): TileArea[] {
    return [...this.areas.values()].flat();
  }

  /** The tiles that somebody or something blocks from now on, in place of those before. */
  put(who: unknown, areas: readonly TileArea[]): void {
    const before = this.areas.get(who);
    this.areas.set(who, areas);
    if (before?.length) this.rebuild();
    else block(this.ground, areas);
  }

  remove(who: unknown): void {
    const before = this.areas.get(who);
    this.areas.delete(who);
    if (before?.length) this.rebuild();
  }

  private rebuild(): void {
    this.ground.freeAll();
    block(this.ground, this.all);
  }
}
