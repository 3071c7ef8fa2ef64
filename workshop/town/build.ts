import { rm } from 'node:fs/promises';
import sharp, { type Sharp } from 'sharp';
import { svg } from '../kit/draw';
import { publicFile, save } from '../kit/files';
import { cloudNoise, stones } from '../places/textures/noise';
import { DEEPEST, pixelOf, TILE } from './ground';
import { drawTown, lots, placeOf, SQUARE } from './streets';

/** From far above the town is only a clearing. */
const WIDEST = 15;
/** Half the side of what is painted, in pixels. */
const HALF = 1500;
/** The side of one file: a window needs a third as many of them as of the usual ones. */
const SHEET = 2 * TILE;

/** Tops of trees, which go on for ever on all sides. */
async function treetops(): Promise<Buffer> {
  const pixels = Buffer.alloc(TILE * TILE * 3);
  for (let y = 0; y < TILE; y++)
    for (let x = 0; x < TILE; x++) {
      const [u, v] = [x / TILE, y / TILE];
      const { edge, which } = stones(u, v, 22, 0.9, 4);
      const light =
        0.55 + Math.min(edge, 0.5) * 0.55 + (which % 7) * 0.018 + (cloudNoise(u, v, 4, 3) - 0.5) * 0.35;
      pixels.set([62 * light, 92 * light, 52 * light], (y * TILE + x) * 3);
    }
  return sharp(pixels, { raw: { width: TILE, height: TILE, channels: 3 } })
    .png()
    .toBuffer();
}

const covered = (trees: Buffer, width: number, height = width) =>
  sharp({ create: { width, height, channels: 3, background: '#000' } }).composite([
    { input: trees, tile: true },
  ]);

const packed = (picture: Sharp) => picture.webp({ quality: 55, effort: 5 }).toBuffer();

/**
 * One zoom: the town's pictures, cut where the whole world's picture is cut. What is only forest has none of its own: the
 * map shows the forest's where it finds nothing.
 */
async function cut(town: Buffer, trees: Buffer, forest: Buffer, zoom: number): Promise<void> {
  const scale = 2 ** (zoom - DEEPEST);
  const half = Math.round(HALF * scale);
  const [east, south] = pixelOf(SQUARE, zoom).map(Math.round) as [number, number];
  const [left, top] = [east - half, south - half].map((edge) => Math.floor(edge / SHEET)) as [number, number];
  const [right, bottom] = [east + half, south + half].map((edge) => Math.floor(edge / SHEET)) as [
    number,
    number,
  ];
  const ground = covered(trees, (right - left + 1) * SHEET, (bottom - top + 1) * SHEET);
  const whole = await sharp(await ground.png().toBuffer())
    .composite([
      {
        input: await sharp(town)
          .resize(2 * half)
          .toBuffer(),
        left: east - half - left * SHEET,
        top: south - half - top * SHEET,
      },
    ])
    .png()
    .toBuffer();
  for (let x = left; x <= right; x++)
    for (let y = top; y <= bottom; y++) {
      const part = { left: (x - left) * SHEET, top: (y - top) * SHEET, width: SHEET, height: SHEET };
      const picture = await packed(sharp(whole).extract(part));
      if (!picture.equals(forest)) await save(publicFile(`map/${zoom}/${x}/${y}.webp`), picture);
    }
}

/** The world map's pictures of the demo town from above. */
export async function buildTown(): Promise<void> {
  await rm(publicFile('map'), { recursive: true, force: true });
  const trees = await treetops();
  const forest = await packed(sharp(await covered(trees, SHEET).png().toBuffer()));
  await save(publicFile('map/forest.webp'), forest);
  const drawing = `<g transform="translate(${HALF} ${HALF})">${drawTown()}</g>`;
  const town = await sharp(svg(2 * HALF, 2 * HALF, drawing), { unlimited: true })
    .png()
    .toBuffer();
  for (let zoom = DEEPEST; zoom >= WIDEST; zoom--) await cut(town, trees, forest, zoom);
}

if (process.argv[2] === 'lots')
  // Where the demo world's plots lie: server/seed/plots.ts.
  for (const lot of lots)
    console.log(
      Object.values(placeOf(lot))
        .map((degrees) => degrees.toFixed(5))
        .join(', '),
    );
