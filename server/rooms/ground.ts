import { isDeepStrictEqual } from 'node:util';
import { PathFinder } from '../../src/engine/core/path-finder';
import { TileMap, type Tile } from '../../src/engine/core/tile-map';
import { foregroundMapOf } from '../../src/game/streamed-classes';
import { block, DEFAULT_TILE_SIZE, GROUND_REACH, onGround, UNITS_PER_METRE } from '../../src/game/ground';
import type { TileArea } from '../../src/game/records';
import { viewOf, type RoomRecord } from '../../src/model/room';

/** Enough to cross a large room round its walls; a search for a place nobody can reach ends soon. */
const NEIGHBOURS_LOOKED_AT = 8000;
const LARGEST_TILE = 10_000;
/** Milliseconds of a tick that may go into finding ways. Who comes later is served in the next one. */
const SEARCH_TIME = 4;
/** Nobody looks farther ahead than so many tiles. */
const FARTHEST = 50;
/** A little beyond a tile's border one is on the next. */
const INTO_TILE = 1e-6;

const toBorder = (at: number, way: number) => {
  const passed = at - Math.floor(at);
  return way === 0 ? Infinity : (way > 0 ? 1 - passed : passed) / Math.abs(way);
};

/** The floor of a room: what blocks the way, and the ways round it. */
export class Ground extends TileMap {
  readonly finder = new PathFinder(NEIGHBOURS_LOOKED_AT);
  private searchUntil = Infinity;
  private laid: readonly TileArea[] = [];
  /** Marked tiles by row: a room that is blocked all over takes little room and little time. */
  private readonly marked = new Map<number, Uint8Array>();

  /** In a 3D room, where pages walk their users by themselves. A tile is a metre there. */
  readonly deep: boolean;

  constructor(
    room: RoomRecord,
    private readonly now: () => number,
  ) {
    const deep = viewOf(room) === 'deep';
    const size = deep ? UNITS_PER_METRE : Number(room.tileSize);
    super(size >= 1 && size <= LARGEST_TILE ? size : DEFAULT_TILE_SIZE, undefined, foregroundMapOf(room.id));
    this.deep = deep;
    this.isometricMounts = !room.nonisometric;
  }

  replace(areas: readonly TileArea[]): void {
    if (isDeepStrictEqual(areas, this.laid)) return;
    this.laid = areas;
    this.freeAll();
    block(this, areas);
  }

  override occupy(x: number, y: number, width = 1, height = 1): void {
    for (let row = y; row < y + height; row++) {
      let tiles = this.marked.get(row);
      if (!tiles) this.marked.set(row, (tiles = new Uint8Array(2 * GROUND_REACH + 1)));
      tiles.fill(1, x + GROUND_REACH, x + width + GROUND_REACH);
    }
  }

  override freeAll(): void {
    this.marked.clear();
  }

  override at(x: number, y: number): number {
    return this.marked.get(y)?.[x + GROUND_REACH] ?? 0;
  }

  blocked = (x: number, y: number): boolean =>
    !(Math.abs(x) <= GROUND_REACH && Math.abs(y) <= GROUND_REACH) || this.at(x, y) !== 0;

  /** How far one comes from there that way until something blocks it, in tiles like the place. */
  freeWay(from: Tile, way: Tile): number {
    for (let far = 0; far < FARTHEST;) {
      const [x, y] = [from.x + way.x * far, from.y + way.y * far];
      const border = Math.min(toBorder(x, way.x), toBorder(y, way.y));
      far += border + INTO_TILE;
      if (this.blocked(Math.floor(from.x + way.x * far), Math.floor(from.y + way.y * far))) return far;
    }
    return FARTHEST;
  }

  beginTick(): void {
    this.searchUntil = this.now() + SEARCH_TIME;
  }

  /** Whether this tick still has time to look for a way. */
  get maySearch(): boolean {
    return this.now() < this.searchUntil;
  }

  /** The tile itself or the nearest one that is free. */
  freeTileNear(wished: Tile): Tile {
    const [x, y] = [onGround(wished.x), onGround(wished.y)];
    for (let reach = 0; reach < 20; reach++) {
      for (let line = y - reach; line <= y + reach; line++) {
        const edge = Math.abs(line - y) === reach;
        for (let column = x - reach; column <= x + reach; column += edge ? 1 : 2 * reach || 1) {
          if (!this.blocked(column, line)) return { x: column, y: line };
        }
      }
    }
    return { x, y };
  }
}
