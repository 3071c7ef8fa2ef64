/*
 * Renders pictures in headless Chromium and saves them as WebP files. The code bundles `page.ts`
 * in memory, loads it into an empty page whose requests are answered from the assets folder, and
 * asks it for one picture after another. Each comes back as a data URL, which sharp scales and
 * writes; the profile picture is drawn separately, without the tab.
 */
import { existsSync } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import type { Picture } from './page';
import { pictures } from './pictures';
import { drawProfilePicture } from './profile-picture';

/**
 * No server needs to listen here: the route below answers every request to it.
 */
const ADDRESS = 'http://studio.localhost';
const at = (path: string) => fileURLToPath(new URL(`../../../assets/${path}`, import.meta.url));
/** The front page's pictures, taken inside the finished rooms with people in them, and the default profile picture. */
export async function buildSitePictures(): Promise<void> {
  const page = fileURLToPath(new URL('./page.ts', import.meta.url));
  const bundle = await build({ entryPoints: [page], bundle: true, write: false, format: 'iife', target: 'es2022' });
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-background-networking'],
  });
  const tab = await browser.newPage();
  await tab.route(`${ADDRESS}/**`, async (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname === '/') return route.fulfill({ contentType: 'text/html', body: '<!doctype html>' });
    // `/assets/a.png` becomes `public/a.png`; any other path is looked up directly under the
    // assets folder.
    const file = at(pathname.slice(1).replace(/^assets\//, 'public/'));
    return existsSync(file) ? route.fulfill({ path: file }) : route.fulfill({ status: 404 });
  });
  await tab.goto(ADDRESS);
  // Must follow `goto`, since a navigation would discard the script's globals.
  await tab.addScriptTag({ content: bundle.outputFiles[0]!.text });
  await mkdir(at('public/site'), { recursive: true });
  await mkdir(at('public/landingstyle'), { recursive: true });
  await drawProfilePicture(at('public/landingstyle/profile.png'));
  for (const picture of pictures) {
    const data = await tab.evaluate((order) => (globalThis as unknown as { take(o: Picture): Promise<string> }).take(order), picture);
    // Cuts the data URL's head: `data:image/png;base64,AAAA` leaves `AAAA`.
    const bytes = Buffer.from(data.slice(data.indexOf(',') + 1), 'base64');
    await sharp(bytes).resize(picture.width).webp({ quality: 80, effort: 6 }).toFile(at(`public/site/${picture.name}.webp`));
  }
  await browser.close();
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildSitePictures();
