import type { Rgb } from '../../../../model/actions/fields/rgb';

const SIZE = 64;
/** Colours that differ less than this look the same. */
const SHADES = 12;

/** A picture, or one cell of a sheet, in any colour. Each shade is painted once. */
export class TintedPicture {
  private readonly shades = new Map<string, HTMLCanvasElement>();
  private readonly picture = new Image();

  constructor(
    address: string,
    private readonly tiles: readonly [number, number] = [1, 1],
  ) {
    this.picture.src = address;
  }

  in(colour: Rgb, seed: number): HTMLCanvasElement | undefined {
    if (!this.picture.complete || !this.picture.naturalWidth) return undefined;
    const [columns, rows] = this.tiles;
    const cell = Math.floor(seed * 1000) % (columns * rows);
    const [r, g, b] = [colour.r, colour.g, colour.b].map(
      (part) => Math.round(Math.min(1, Math.max(0, part)) * SHADES) / SHADES,
    );
    const key = [cell, r, g, b].join();
    let shade = this.shades.get(key);
    if (!shade) this.shades.set(key, (shade = this.paint(cell, `rgb(${r! * 255} ${g! * 255} ${b! * 255})`)));
    return shade;
  }

  private paint(cell: number, colour: string): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    canvas.width = canvas.height = SIZE;
    const context = canvas.getContext('2d')!;
    const { picture } = this;
    const [columns, rows] = this.tiles;
    const [width, height] = [picture.naturalWidth / columns, picture.naturalHeight / rows];
    const from = [(cell % columns) * width, Math.floor(cell / columns) * height, width, height] as const;
    context.drawImage(picture, ...from, 0, 0, SIZE, SIZE);
    context.globalCompositeOperation = 'multiply';
    context.fillStyle = colour;
    context.fillRect(0, 0, SIZE, SIZE);
    // Colour has filled what was empty: only the picture's own shape stays.
    context.globalCompositeOperation = 'destination-in';
    context.drawImage(picture, ...from, 0, 0, SIZE, SIZE);
    return canvas;
  }
}
