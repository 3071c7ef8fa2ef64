import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import sharp, { type Sharp } from 'sharp';
import { thingModel } from '../items/model-file';
import { publicFile, save } from '../kit/files';
import { Place } from '../places/kit/place';
import type { TileStudio } from './studio';
import { tileThings } from './things';

/** Pixels a metre: a half more than the drawn floors have. */
const DETAIL = 85;
/** A tile of a metre is so much wider on the screen than a metre that lies across it. */
export const TILES_A_METRE = Math.SQRT2;

/** `width` and `height` are those of the picture in metres. */
type Taken = { picture: Sharp; width: number; height: number };
type Take = (name: string, describe: (place: Place) => void, detail: number) => Promise<Taken>;

/** Lends a studio that takes pictures of things as they are seen on tiles. */
export async function inTileStudio(use: (take: Take) => Promise<void>): Promise<void> {
  const entry = fileURLToPath(new URL('./studio.ts', import.meta.url));
  const bundle = await build({ entryPoints: [entry], bundle: true, write: false, format: 'iife' });
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });
  try {
    const page = await browser.newPage();
    await page.addScriptTag({ content: bundle.outputFiles[0]!.text });
    await use(async (name, describe, detail) => {
      const place = new Place();
      describe(place);
      const model = Buffer.from(await thingModel(name, place)).toString('base64');
      const { data, width, height } = await page.evaluate(
        ([model, detail]) => (globalThis as unknown as { studio: TileStudio }).studio.take(model, detail),
        [model, detail * 2] as const,
      );
      const large = sharp(Buffer.from(data.slice(data.indexOf(',') + 1), 'base64'));
      return { picture: large.resize(Math.round(width * detail)), width, height };
    });
  } finally {
    await browser.close();
  }
}

/** Pictures of things for rooms of tiles, taken as their floors were. */
export async function buildTileThings(names = Object.keys(tileThings)): Promise<void> {
  await inTileStudio(async (take) => {
    for (const name of names) {
      // Small things are drawn larger than they are.
      const detail = ['cup', 'postcard'].includes(name) ? 3 * DETAIL : DETAIL;
      const { picture, width, height } = await take(name, tileThings[name]!, detail);
      await save(publicFile(`tiles/things/${name}.webp`), await picture.webp({ quality: 88 }).toBuffer());
      console.log(`${name}: ${(Math.max(width, height) * TILES_A_METRE).toFixed(2)} tiles`);
    }
  });
}

// Things can be named to draw them alone.
if (process.argv[1] === fileURLToPath(import.meta.url))
  await buildTileThings(process.argv.length > 2 ? process.argv.slice(2) : undefined);
