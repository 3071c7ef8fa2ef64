import { fileURLToPath } from 'node:url';
import sharp, { type Sharp } from 'sharp';
import { PLOT } from '../../src/model/room/plot-grounds';
import { svg } from '../kit/draw';
import { publicFile, save } from '../kit/files';
import { roomModels } from '../places/output/room-files';
import { Camera } from '../places/pictures/camera';
import { looks, openLooks } from './looks';
import { plot } from './plot';

/** Pixels of a tile. */
const METRE = 80;
/** Bytes. */
const HEAVY = 150_000;
/** In tiles: where the land around goes over into what lies further off. */
const EDGE = 1.2;
/** What stands for the plot on maps and lists: the house with its garden, in tiles, and its side in pixels. */
const LOOK = { x: -0.3, y: -3.7, side: 13.6, pixels: 256 };

/** What new plots look like: the ground that people build on, and a look at it for maps and lists. */
export async function buildPlots(names?: readonly string[]): Promise<void> {
  const camera = await Camera.open();
  const { x, y, width, height } = PLOT;
  const order = { bounds: { x0: x, x1: x + width, y0: -(y + height), y1: -y }, metre: METRE, lift: 0 };
  for (const [name, look] of [...looks.entries(), ...Object.entries(openLooks)]) {
    if (names && !names.includes(String(name))) continue;
    const { files } = await roomModels(plot(look), Boolean(process.env['DRAFT']));
    await camera.show(files.map(({ bytes }) => bytes));
    const whole = await (await camera.front(order)).png().toBuffer();
    await save(publicFile(`plots/grounds/${name}.webp`), await light(await faded(whole)));
    const [left, top, side] = [LOOK.x - x, LOOK.y - y, LOOK.side].map((tiles) => Math.round(tiles * METRE));
    const seen = sharp(whole).extract({ left: left!, top: top!, width: side!, height: side! });
    const small = seen.resize(LOOK.pixels).webp({ quality: 80, effort: 6 });
    await save(publicFile(`plots/${name}.webp`), await small.toBuffer());
  }
  await camera.close();
}

/** As good as a file can be that a phone fetches in a moment. */
async function light(picture: Sharp): Promise<Buffer> {
  for (let quality = 72; ; quality -= 8) {
    const file = await picture.clone().webp({ quality, effort: 6 }).toBuffer();
    if (file.length < HEAVY || quality < 40) return file;
  }
}

/** The picture without hard edges. */
async function faded(picture: Buffer): Promise<Sharp> {
  const { width, height } = await sharp(picture).metadata();
  const edge = EDGE * METRE;
  const soft = `<filter id="soft"><feGaussianBlur stdDeviation="${edge / 3}"/></filter>`;
  const inner = `<rect x="${edge}" y="${edge}" width="${width - 2 * edge}" height="${height - 2 * edge}" filter="url(#soft)"/>`;
  return sharp(picture).composite([{ input: svg(width, height, soft + inner), blend: 'dest-in' }]);
}

// Looks can be named to draw them alone; those with a house have numbers.
if (process.argv[1] === fileURLToPath(import.meta.url))
  await buildPlots(process.argv.length > 2 ? process.argv.slice(2) : undefined);
