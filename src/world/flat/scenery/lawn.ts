/** In tiles: the lawn, and the path around it. */
export const LAWN = { width: 12, height: 8 };
export const PATH = 1;
/** All around, as far as one sees. */
export const MEADOW = '#b5d39a';
/** They take turns from column to column. */
const STRIPES = ['#8dbd68', '#82b25d'] as const;
const SAND = '#d8c39a';
const FLOWERS = ['#fff7e6', '#ffd166'] as const;
/** Pixels of a tile's side. */
const SHARP = 80;

interface Lawn {
  canvas: HTMLCanvasElement;
  /** Where the path's corner lies, as a part of the picture's width. */
  origin: number;
  /** Tiles a pixel. */
  scale: number;
}

/** Mown stripes within a path of sand, marked out with chalk. */
export function paintLawn(isometric: boolean): Lawn {
  const [width, height] = [LAWN.width + 2 * PATH, LAWN.height + 2 * PATH];
  const canvas = document.createElement('canvas');
  canvas.width = (isometric ? width + height : width) * SHARP;
  canvas.height = (isometric ? (width + height) / 2 : height) * SHARP;
  const pen = canvas.getContext('2d')!;
  if (isometric) pen.setTransform(SHARP, SHARP / 2, -SHARP, SHARP / 2, height * SHARP, 0);
  else pen.setTransform(SHARP, 0, 0, SHARP, 0, 0);

  area(pen, 0, width, height, 0.7);
  pen.fillStyle = SAND;
  pen.fill();
  pen.save();
  area(pen, PATH, width, height, 0.5);
  pen.clip();
  for (let column = 0; column < width; column += 1) {
    pen.fillStyle = STRIPES[column % 2]!;
    pen.fillRect(column, 0, 1.01, height);
  }
  for (let flower = 0; flower < 90; flower += 1) {
    pen.fillStyle = FLOWERS[flower % 2]!;
    pen.beginPath();
    pen.arc(anywhere(flower) * width, anywhere(flower + 0.5) * height, 0.045, 0, 7);
    pen.fill();
  }
  pen.restore();
  area(pen, PATH + 0.3, width, height, 0.35);
  pen.strokeStyle = '#ffffffd9';
  pen.lineWidth = 0.07;
  pen.setLineDash([0.4, 0.28]);
  pen.stroke();
  return { canvas, origin: isometric ? height / (width + height) : 0, scale: 1 / SHARP };
}

/** Between 0 and 1, the same at every visit. */
const anywhere = (seed: number) => Math.abs((Math.sin(seed * 127.1 + 3) * 43758.5453) % 1);

function area(
  pen: CanvasRenderingContext2D,
  inset: number,
  width: number,
  height: number,
  radius: number,
): void {
  pen.beginPath();
  pen.roundRect(inset, inset, width - 2 * inset, height - 2 * inset, radius);
}
