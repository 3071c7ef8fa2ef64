/*
 * Opens a headless Chromium, runs the bundled page script in it and gives Node functions that call
 * into that page. Paths go in as made-up web addresses, which the route turns back into files on
 * disk; pictures come back as data URLs and leave as bytes. The page keeps models and clips
 * between calls, so clips loaded once serve later shots until the studio is closed.
 */
import { readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import type { Shot } from './page';

export type { Shot } from './page';

/**
 * The `invalid` ending is reserved and never resolves, so pages and files can come only from the
 * route below.
 */
const HOST = 'http://studio.invalid/';

export interface Studio {
  /** A picture of a model file, as PNG bytes. */
  shoot(shot: Shot): Promise<Buffer>;
  loadClips(path: string): Promise<string[]>;
  measure(path: string): Promise<number[]>;
  /**
   * Ends the browser process, which otherwise outlives the last picture.
   */
  close(): Promise<void>;
}

/**
 * Has to match what page.ts puts on `window`: the casts below are not checked.
 */
interface Page {
  picture(shot: Shot): Promise<string>;
  loadClips(url: string): Promise<string[]>;
  measure(url: string): Promise<number[]>;
}

/** A headless browser that photographs models with the same library the world draws with. */
export async function openStudio(): Promise<Studio> {
  const here = dirname(fileURLToPath(import.meta.url));
  const bundle = await build({
    entryPoints: [join(here, 'page.ts')],
    bundle: true,
    write: false,
    format: 'esm',
  });
  // SwiftShader draws WebGL in software, so no graphics card is needed.
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: [
      '--use-gl=angle',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      '--disable-background-networking',
    ],
  });
  const page = await browser.newPage();
  page.on('console', (message) => message.type() === 'error' && console.error(message.text()));
  page.on('pageerror', (error) => console.error(error));
  // Must be in place before `goto`, as nothing else answers for this host. The root gives an empty
  // page to hold the script, any other path the file of that name.
  await page.route(`${HOST}**`, async (route) => {
    const path = decodeURIComponent(new URL(route.request().url()).pathname);
    if (path === '/') await route.fulfill({ contentType: 'text/html', body: '<!doctype html><body></body>' });
    else await route.fulfill({ body: await readFile(path) });
  });
  await page.goto(HOST);
  await page.addScriptTag({ content: bundle.outputFiles[0]!.text, type: 'module' });
  await page.waitForFunction(() => 'picture' in window);
  // Paths must be absolute. A space in one travels as `%20` and is decoded again by the route.
  const url = (path: string) => new URL(encodeURI(path), HOST).href;
  return {
    async shoot(shot) {
      // The function is sent to the page as text and sees nothing of this scope, so the shot goes
      // along as an argument.
      const data = await page.evaluate((s) => (window as unknown as Page).picture(s), {
        ...shot,
        model: url(shot.model),
      });
      // Drops the data URL's header up to the comma; the rest is base64.
      return Buffer.from(data.slice(data.indexOf(',') + 1), 'base64');
    },
    loadClips: (path) => page.evaluate((u) => (window as unknown as Page).loadClips(u), url(path)),
    measure: (path) => page.evaluate((u) => (window as unknown as Page).measure(u), url(path)),
    close: () => browser.close(),
  };
}
