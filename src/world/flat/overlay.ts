import { Texture, TextureMap } from '../../engine/core';
import { GROUND_REACH } from '../../game/ground';
import type { GridRectangle } from '../../model/room';
import type { FlatStage } from './stage';

/** Pixels of a square cell's side. */
const SQUARE = 64;

/** Marks on the floor of a flat room: the cell of a sheet that a rectangle's value names, on each of its tiles. */
export class Overlay {
  private readonly map: TextureMap;

  constructor(
    private readonly stage: FlatStage,
    sheet: string,
    depth = 1,
  ) {
    this.map = new TextureMap(stage.tile, stage.tile);
    this.map.isometricMounts = stage.isometric;
    this.map.layer = 1;
    this.map.depth = depth;
    this.map.mount(stage.scene);
    this.sheet = sheet;
  }

  set sheet(name: string) {
    const texture = this.stage.gameTexture.get(name)!;
    this.map.textures.length = 0;
    this.map.addTexture(this.stage.isometric ? texture : inSquares(texture));
  }

  /** In place of whatever was marked before. */
  show(rectangles: readonly GridRectangle[]): void {
    this.map.clearTiles();
    // The first of several that lie over each other decides.
    for (const rectangle of [...rectangles].reverse()) this.mark(rectangle);
  }

  mark({ x, y, w, h, v }: GridRectangle): void {
    const [right, bottom] = [Math.min(x + w, GROUND_REACH), Math.min(y + h, GROUND_REACH)];
    for (let line = Math.max(y, -GROUND_REACH); line < bottom; line += 1)
      for (let column = Math.max(x, -GROUND_REACH); column < right; column += 1)
        this.map.paintTile(column, line, 0, v);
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
