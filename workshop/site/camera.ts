/*
 * Runs a headless Chromium as a camera. The page script is bundled in memory and put into an empty
 * tab, whose requests to the made-up address are answered from the assets folder. Each `take`
 * sends an order into that tab and brings the picture back as bytes.
 */
import { existsSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import type { Picture } from './page';

const ADDRESS = 'http://studio.localhost';
const at = (path: string) => fileURLToPath(new URL(`../../assets/${path}`, import.meta.url));

export interface SiteCamera {
  /** A picture at twice its size. */
  take(picture: Picture): Promise<Buffer>;
  close(): Promise<void>;
}

/** Takes pictures inside the finished rooms, with people in them. */
export async function openSiteCamera(): Promise<SiteCamera> {
  const page = fileURLToPath(new URL('./page.ts', import.meta.url));
  const bundle = await build({
    entryPoints: [page],
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
  });
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: [
      '--use-gl=angle',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      '--disable-background-networking',
    ],
  });
  const tab = await browser.newPage();
  // Must be in place before `goto`, since nothing else answers at this address.
  await tab.route(`${ADDRESS}/**`, async (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname === '/') return route.fulfill({ contentType: 'text/html', body: '<!doctype html>' });
    // A leading `assets/` means the public folder: `/assets/tiles/a.png` is read from
    // `public/tiles/a.png`. Other paths are taken from the assets folder as they are.
    const file = at(pathname.slice(1).replace(/^assets\//, 'public/'));
    return existsSync(file) ? route.fulfill({ path: file }) : route.fulfill({ status: 404 });
  });
  await tab.goto(ADDRESS);
  await tab.addScriptTag({ content: bundle.outputFiles[0]!.text });
  return {
    async take(picture) {
      const data = await tab.evaluate(
        (order) => (globalThis as unknown as { take(o: Picture): Promise<string> }).take(order),
        picture,
      );
      // The tab returns text, with base64 after the first comma; what stands before it is cut off.
      return Buffer.from(data.slice(data.indexOf(',') + 1), 'base64');
    },
    close: () => browser.close(),
  };
}
