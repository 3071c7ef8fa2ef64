import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { thingModel } from '../items/model-file';
import { publicFile, save } from '../kit/files';
import { Place } from '../places/kit/place';
import type { TileStudio } from './studio';
import { tileThings } from './things';

/** Pixels a metre: a half more than the drawn floors have. */
const DETAIL = 85;
/** A tile of a metre is so much wider on the screen than a metre that lies across it. */
const TILES_A_METRE = Math.SQRT2;

/** Pictures of things for rooms of tiles, taken as their floors were. */
export async function buildTileThings(): Promise<void> {
  const entry = fileURLToPath(new URL('./studio.ts', import.meta.url));
  const bundle = await build({ entryPoints: [entry], bundle: true, write: false, format: 'iife' });
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });
  try {
    const page = await browser.newPage();
    await page.addScriptTag({ content: bundle.outputFiles[0]!.text });
    for (const [name, describe] of Object.entries(tileThings)) {
      // Small things are drawn larger than they are.
      const detail = ['cup', 'postcard'].includes(name) ? 3 * DETAIL : DETAIL;
      const place = new Place();
      describe(place);
      const model = Buffer.from(await thingModel(name, place)).toString('base64');
      const { data, width, height } = await page.evaluate(
        ([model, detail]) => (globalThis as unknown as { studio: TileStudio }).studio.take(model, detail),
        [model, detail * 2] as const,
      );
      const picture = sharp(Buffer.from(data.slice(data.indexOf(',') + 1), 'base64'));
      await save(
        publicFile(`tiles/things/${name}.webp`),
        await picture
          .resize(Math.round(width * detail))
          .webp({ quality: 88 })
          .toBuffer(),
      );
      console.log(`${name}: ${(Math.max(width, height) * TILES_A_METRE).toFixed(2)} tiles`);
    }
  } finally {
    await browser.close();
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildTileThings();
