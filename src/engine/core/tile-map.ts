import { Entity } from './entity';
import { toGround } from './ground';
import { placeOnScreen } from './place';
import { vector, type Vector } from './vector';
import { objectMaker } from './visual';

export interface Tile {
  x: number;
  y: number;
}

/** What path finding needs to know of a map. */
export interface TileGrid {
  /** What was put on the tile, 1 for a wall; 0 when it is free. */
  at(x: number, y: number): number;
}

/** Rows and columns are counted from 0 and may be negative; each pair makes one number. */
const SIDE = 2 ** 20;
const HALF = SIDE / 2;
export const tileKey = (x: number, y: number) => (y + HALF) * SIDE + x + HALF;

/** Ground divided into tiles, some of them occupied. Only occupied tiles take room. */
export class TileMap extends Entity implements TileGrid {
  static override readonly classId: string = 'TileMap';
  /** Where the ground ends. Without a size it goes on for ever. */
  columns = 0;
  rows = 0;
  private readonly size: { width: number; height: number };
  private readonly occupied = new Map<number, number>();
  private readonly corner = vector();

  /** @param tileWidth In scene units, as `tileHeight`. */
  constructor(tileWidth: number, tileHeight = tileWidth, id?: string) {
    super(id);
    this.size = { width: tileWidth, height: tileHeight };
    this.model(objectMaker()?.group());
  }

  override get tile(): { readonly width: number; readonly height: number } {
    return this.size;
  }

  /**
   * Marks a rectangle of tiles.
   *
   * @param x Column of its first tile.
   * @param y Row of its first tile.
   * @param value 1 is a wall; other numbers are marks of your own, on which one can walk.
   */
  occupy(x: number, y: number, width = 1, height = 1, value = 1): void {
    for (let row = Math.floor(y); row < y + height; row += 1) {
      for (let column = Math.floor(x); column < x + width; column += 1)
        this.occupied.set(tileKey(column, row), value);
    }
  }

  free(x: number, y: number, width = 1, height = 1): void {
    for (let row = Math.floor(y); row < y + height; row += 1) {
      for (let column = Math.floor(x); column < x + width; column += 1)
        this.occupied.delete(tileKey(column, row));
    }
  }

  freeAll(): void {
    this.occupied.clear();
  }

  /** What `occupy` put on the tile, else 0. Beyond the ground's end there are walls. */
  at(x: number, y: number): number {
    if (!this.reaches(x, y)) return 1;
    return this.occupied.get(tileKey(x, y)) ?? 0;
  }

  reaches(x: number, y: number): boolean {
    return this.columns === 0 || (x >= 0 && y >= 0 && x < this.columns && y < this.rows);
  }

  /** The tile a place on this map lies in. */
  tileOf(place: Readonly<Vector>): Tile {
    return { x: Math.floor(place.x / this.size.width), y: Math.floor(place.y / this.size.height) };
  }

  /** The tile seen at a point of a flat world's screen plane. */
  tileAt(point: Readonly<Vector>): Tile {
    const { corner, scale } = this;
    placeOnScreen(this, corner);
    corner.x = (point.x - corner.x) / scale.x;
    corner.y = (point.y - corner.y) / scale.y;
    return this.tileOf(toGround(corner, this.isometricMounts, corner));
  }
}
