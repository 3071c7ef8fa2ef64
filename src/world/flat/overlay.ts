import { Texture, TextureMap } from '../../engine/core';
import type { Box, GridCells } from '../../model/room';
import type { FloorMarks, MarkKind } from '../painting/floor';
import type { FlatStage } from './stage';

/** Pixels of a square cell's side. */
const SQUARE = 64;

/** Marks on the floor of a flat room: the cell of a sheet that a rectangle's value names, on each of its tiles. */
export class Overlay implements FloorMarks {
  private readonly map: TextureMap;
  private cells: GridCells | undefined;

  constructor(stage: FlatStage, kind: MarkKind, depth = 1) {
    this.map = new TextureMap(stage.tile, stage.tile);
    this.map.isometricMounts = stage.isometric;
    this.map.layer = 1;
    this.map.depth = depth;
    this.map.mount(stage.scene);
    const texture = stage.gameTexture.get(kind)!;
    this.map.addTexture(stage.isometric ? texture : inSquares(texture));
  }

  show(cells: GridCells): void {
    this.cells = cells;
    this.map.clearTiles();
    for (const rectangle of cells.rectangles()) this.change(rectangle);
  }

  change({ x, y, w, h }: Box): void {
    for (let line = y; line < y + h; line += 1)
      for (let column = x; column < x + w; column += 1) {
        const value = this.cells?.at(column, line);
        if (value) this.map.paintTile(column, line, 0, value);
        else this.map.clearTile(column, line);
      }
  }

  remove(): void {
    this.map.destroy();
  }
}

/** The sheets hold tiles as isometric rooms show them. Seen from straight above the same tiles are squares. */
function inSquares(sheet: Texture): Texture {
  const squares = new Texture('', sheet.columns, sheet.rows);
  sheet.whenLoaded(() => {
    if (!sheet.picture) return squares.settle(null);
    const { cellWidth: width, cellHeight: height, columns, rows } = sheet;
    const canvas = document.createElement('canvas');
    canvas.width = columns * SQUARE;
    canvas.height = rows * SQUARE;
    const pen = canvas.getContext('2d')!;
    for (let cell = 0; cell < sheet.cells; cell += 1) {
      const [column, row] = [cell % columns, Math.floor(cell / columns)];
      const [across, down] = [SQUARE / width, SQUARE / height];
      pen.save();
      pen.beginPath();
      pen.rect(column * SQUARE, row * SQUARE, SQUARE, SQUARE);
      pen.clip();
      // Top, right, bottom and left corner of the tile become those of the square.
      pen.setTransform(across, -across, down, down, (column - 0.5) * SQUARE, (row + 0.5) * SQUARE);
      const picture = sheet.picture as unknown as CanvasImageSource;
      pen.drawImage(picture, column * width, row * height, width, height, 0, 0, width, height);
      pen.restore();
    }
    squares.settle(canvas);
  });
  return squares;
}
