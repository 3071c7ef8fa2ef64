import { Tiles } from './paint';
import type { Texture } from './texture';
import { TileMap, tileKey } from './tile-map';

export interface PaintedTile {
  readonly x: number;
  readonly y: number;
  /** Which of the map's textures, and which of its cells. */
  readonly texture: number;
  readonly cell: number;
}

/** A square part of the map that is kept ready for drawing as a whole. */
export interface MapSection {
  readonly column: number;
  readonly row: number;
  readonly tiles: Map<number, PaintedTile>;
  /** Has changed since the painter last made it ready. */
  dirty: boolean;
  /** Is to be made ready although nobody sees it yet. */
  ahead: boolean;
}

/** A tile map whose tiles show pictures, each as wide as its tile and standing on the tile's lower edge. */
export class TextureMap extends TileMap {
  static override readonly classId: string = 'TextureMap';
  readonly textures: Texture[] = [];
  readonly sections = new Map<number, MapSection>();

  constructor(
    tileWidth: number,
    tileHeight?: number,
    id?: string,
    /** Tiles along one side of a section. */
    readonly sectionSize = 16,
  ) {
    super(tileWidth, tileHeight, id);
    this.paint = new Tiles(this);
  }

  /** Returns the index that `paintTile` takes. */
  addTexture(texture: Texture): number {
    texture.whenLoaded(() => this.repaint());
    return this.textures.push(texture) - 1;
  }

  /**
   * Shows a picture on a tile.
   *
   * @param texture What `addTexture` returned.
   * @param cell Which cell of the texture, from 1, line by line.
   * @example
   * const grass = map.addTexture(engine.textures.load('grass.png', 4, 4));
   * map.paintTile(2, 3, grass, 5);
   */
  paintTile(x: number, y: number, texture: number, cell: number): void {
    const section = this.sectionOf(x, y);
    section.tiles.set(tileKey(x, y), { x, y, texture, cell });
    section.dirty = true;
  }

  clearTile(x: number, y: number): void {
    const section = this.sectionOf(x, y);
    if (section.tiles.delete(tileKey(x, y))) section.dirty = true;
  }

  clearTiles(): void {
    for (const section of this.sections.values()) section.tiles.clear();
    this.repaint();
  }

  /** Makes everything ready anew, as after changing a texture's overlay. */
  repaint(): void {
    for (const section of this.sections.values()) section.dirty = true;
  }

  /** Makes sections ready before they come into view: those in both lists. */
  createAhead(columns: readonly number[], rows: readonly number[]): void {
    for (const section of this.sections.values()) {
      if (columns.includes(section.column) && rows.includes(section.row)) section.ahead = true;
    }
  }

  private sectionOf(x: number, y: number): MapSection {
    const column = Math.floor(x / this.sectionSize);
    const row = Math.floor(y / this.sectionSize);
    const key = tileKey(column, row);
    let section = this.sections.get(key);
    if (!section) {
      section = { column, row, tiles: new Map(), dirty: true, ahead: false };
      this.sections.set(key, section);
    }
    return section;
  }
}
