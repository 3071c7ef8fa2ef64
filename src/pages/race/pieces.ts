import type { Box, Sheet } from './sheets';

/** Each size has this part of the one before. */
const SMALLER = 1 / 3;
const SIZES = 3;

/** A thing by itself, in one of its sizes. */
interface Piece {
  readonly image: HTMLCanvasElement;
  /** Its pixels to each one of the rectangle that names it. */
  readonly density: number;
}

/**
 * The things of a sheet, each cut out when it is first seen. Far away it is drawn from a small copy: that is quick, and it
 * doesn't flicker.
 */
export class Pieces {
  private readonly cut = new Map<Box, readonly Piece[]>();

  constructor(private readonly sheet: Sheet) {}

  /** For a thing that is drawn so many times as large as its rectangle. */
  of(box: Box, size: number): Piece {
    let pieces = this.cut.get(box);
    if (!pieces) this.cut.set(box, (pieces = this.cutOut(box)));
    let i = 0;
    while (i < SIZES - 1 && pieces[i + 1]!.density >= size) i += 1;
    return pieces[i]!;
  }

  private cutOut({ x, y, w, h }: Box): readonly Piece[] {
    const { image, density: whole } = this.sheet;
    return Array.from({ length: SIZES }, (_, i) => {
      const density = whole * SMALLER ** i;
      const canvas = document.createElement('canvas');
      canvas.width = Math.ceil(w * density);
      canvas.height = Math.ceil(h * density);
      const ctx = canvas.getContext('2d')!;
      ctx.imageSmoothingQuality = 'high';
      ctx.drawImage(image, x * whole, y * whole, w * whole, h * whole, 0, 0, w * density, h * density);
      return { image: canvas, density };
    });
  }
}
