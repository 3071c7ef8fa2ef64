/*
 * Cuts flat pictures out of 360-degree panoramas and writes them as WebP. For each output pixel a
 * ray is tilted, turned into a place on the panorama, and coloured from the four source pixels
 * around that place. Decoded panoramas stay in a map for the whole run, so views that share one
 * decode it once.
 */
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { publicFile } from '../kit/files';
import { views, type View } from './views';

const WIDTH = 800;
const HEIGHT = 400;

interface Picture {
  data: Buffer;
  width: number;
  height: number;
}

/** Looks into the places' 360-degree pictures, as their visitors do, and keeps what is seen. */
export async function buildFeedPictures(): Promise<void> {
  const folder = publicFile('feed');
  await mkdir(folder, { recursive: true });
  const panoramas = new Map<string, Picture>();
  for (const view of views) {
    const panorama = panoramas.get(view.panorama) ?? (await open(view.panorama));
    panoramas.set(view.panorama, panorama);
    await sharp(seen(view, panorama), { raw: { width: WIDTH, height: HEIGHT, channels: 3 } })
      .webp({ quality: 80, effort: 5 })
      .toFile(join(folder, `${view.name}.webp`));
  }
}

async function open(panorama: string): Promise<Picture> {
  // Sampling counts three bytes to a pixel; an alpha channel would shift the colours.
  const file = sharp(publicFile(`rooms/${panorama}-4096.jpg`)).removeAlpha();
  const { data, info } = await file.raw().toBuffer({ resolveWithObject: true });
  return { data, width: info.width, height: info.height };
}

const radians = (degrees: number) => (degrees * Math.PI) / 180;

function seen({ across, up = 0, width }: View, panorama: Picture): Buffer {
  const picture = Buffer.alloc(WIDTH * HEIGHT * 3);
  /** How far before the eye the picture stands, in its own pixels. */
  const depth = WIDTH / 2 / Math.tan(radians(width) / 2);
  const [rise, level] = [Math.sin(radians(up)), Math.cos(radians(up))];
  for (let row = 0; row < HEIGHT; row++) {
    // Rays go through pixel middles, so the rows run evenly from 199.5 down to -199.5.
    const high = HEIGHT / 2 - row - 0.5;
    const [ahead, above] = [depth * level - high * rise, depth * rise + high * level];
    for (let column = 0; column < WIDTH; column++) {
      const aside = column + 0.5 - WIDTH / 2;
      // The result may leave the panorama: `across` 0.97 with a width of 78 reaches about 1.08 at
      // the right edge, which `takeColour` wraps round to 0.08.
      const x = (across + Math.atan2(aside, ahead) / (2 * Math.PI)) * panorama.width;
      const y = (0.5 - Math.atan2(above, Math.hypot(aside, ahead)) / Math.PI) * panorama.height;
      takeColour(panorama, x - 0.5, y - 0.5, picture, (row * WIDTH + column) * 3);
    }
  }
  return picture;
}

/** Between four pixels, each counts as much as it is near. */
function takeColour({ data, width, height }: Picture, x: number, y: number, into: Buffer, at: number): void {
  const [left, top] = [Math.floor(x), Math.floor(y)];
  const [right, below] = [x - left, y - top];
  // Columns wrap, since the left and right edges meet: -1 of 4096 becomes 4095. Rows stop at the
  // first and last, as nothing lies beyond the poles.
  const pixel = (column: number, row: number) =>
    (Math.min(Math.max(row, 0), height - 1) * width + (((column % width) + width) % width)) * 3;
  const [a, b, c, d] = [
    pixel(left, top),
    pixel(left + 1, top),
    pixel(left, top + 1),
    pixel(left + 1, top + 1),
  ];
  for (let colour = 0; colour < 3; colour++) {
    const upper = data[a + colour]! * (1 - right) + data[b + colour]! * right;
    const lower = data[c + colour]! * (1 - right) + data[d + colour]! * right;
    into[at + colour] = Math.round(upper * (1 - below) + lower * below);
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildFeedPictures();
