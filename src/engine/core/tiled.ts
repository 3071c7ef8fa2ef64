import { Component } from './component';
import type { Engine } from './engine';
import type { ColourOverlay, Texture } from './texture';
import { TextureMap } from './texture-map';

/** What is read of a map that was made in the Tiled editor and saved as JSON. */
export interface TiledDocument {
  readonly width: number;
  readonly height: number;
  readonly tilewidth: number;
  readonly orientation?: string;
  readonly layers: readonly TiledLayer[];
  readonly tilesets: readonly TiledSet[];
}

export interface TiledLayer {
  readonly type: string;
  readonly name: string;
  /** Line by line the number of each tile; 0 is none. */
  readonly data?: unknown;
  readonly width?: number;
  readonly tintcolor?: string;
}

interface TiledSet {
  readonly image: string;
  /** The number of its first tile. */
  readonly firstgid: number;
  readonly tilewidth: number;
  readonly tileheight: number;
  readonly imagewidth: number;
  readonly imageheight: number;
}

interface Sheet {
  readonly texture: Texture;
  readonly first: number;
}

/** What the editor leaves where a tile was taken away again. */
const RUBBED_OUT = 0x80000040;

export const isPainted = (value: unknown): boolean => Number(value) > 0 && value !== RUBBED_OUT;

/** The tiles a layer has painted. */
export function paintedCells(
  { data }: Pick<TiledLayer, 'data'>,
  columns: number,
): { x: number; y: number; value: number }[] {
  if (!Array.isArray(data) || !(columns > 0)) return [];
  return (data as number[]).flatMap((value, index) =>
    isPainted(value) ? [{ x: index % columns, y: Math.floor(index / columns), value }] : [],
  );
}

/** A layer of the document, with its tile map when it is made of tiles. */
export interface LoadedLayer {
  readonly layer: TiledLayer;
  readonly map: TextureMap | null;
}

/**
 * Makes tile maps of a Tiled document:
 * `for (const { map } of engine.addComponent(Tiled).loadJson(file)) map?.mount(scene)`.
 */
export class Tiled extends Component {
  static override readonly componentId = 'tiled';
  /** The colour a layer is tinted with, or none. */
  tint: (layer: TiledLayer) => ColourOverlay | null = () => null;

  /**
   * The layers in the file's order, later ones in front. `address` is the document's own, from which those of
   * its pictures are reckoned.
   */
  loadJson(file: TiledDocument, { address = '', tileSize = file.tilewidth } = {}): LoadedLayer[] {
    const sheets = file.tilesets.map((set) => this.sheetOf(set, address));
    return file.layers.map((layer, depth) => {
      if (layer.type !== 'tilelayer') return { layer, map: null };
      const map = new TextureMap(tileSize);
      map.depth = depth;
      map.isometricMounts = file.orientation === 'isometric';
      this.paint(map, layer, file.width, sheets);
      return { layer, map };
    });
  }

  private sheetOf(set: TiledSet, address: string): Sheet {
    const { textures } = this.entity as unknown as Engine;
    const url = address ? new URL(set.image, address).href : set.image;
    const columns = Math.max(1, Math.floor(set.imagewidth / set.tilewidth));
    const rows = Math.max(1, Math.floor(set.imageheight / set.tileheight));
    return { texture: textures.load(url, columns, rows), first: set.firstgid };
  }

  private paint(map: TextureMap, layer: TiledLayer, columns: number, sheets: readonly Sheet[]): void {
    const overlay = this.tint(layer);
    for (const { texture } of sheets) {
      const own = overlay ? texture.copy() : texture;
      if (overlay) own.overlay = overlay;
      map.addTexture(own);
    }
    for (const { x, y, value } of paintedCells(layer, columns)) {
      // Turned tiles carry marks in their number that lead beyond every sheet; they stay empty.
      const sheet = sheets.findIndex(({ first, texture }) => value >= first && value < first + texture.cells);
      if (sheet >= 0) map.paintTile(x, y, sheet, value - sheets[sheet]!.first + 1);
    }
  }
}
