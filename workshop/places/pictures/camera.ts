/*
 * Runs a headless Chromium in which page.ts draws models with WebGL, and returns the drawings as
 * sharp pictures. Opening bundles that script into an empty page, where its global `studio`
 * answers the later calls. Models must be shown before a shot, and stay until the next ones are
 * shown. Bytes travel as base64 in both directions.
 */
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium, type Browser, type Page } from 'playwright-core';
import sharp, { type Sharp } from 'sharp';
import type { FloorOrder, FrontOrder, Studio, ViewOrder } from './page';

/**
 * Nothing has to listen here: the page's own route answers the request.
 */
const ADDRESS = 'http://studio.localhost/';

/** A browser without a window that looks at the finished model files, as visitors will. */
export class Camera {
  /**
   * Private because the browser and page need asynchronous set-up; `open` is the way in.
   */
  private constructor(
    private readonly browser: Browser,
    private readonly page: Page,
  ) {}

  static async open(): Promise<Camera> {
    const entry = fileURLToPath(new URL('./page.ts', import.meta.url));
    // The bundle stays in memory. As an iife it runs as a plain script and keeps its names to
    // itself, so page.ts puts `studio` on globalThis.
    const bundle = await build({
      entryPoints: [entry],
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
    const page = await browser.newPage();
    page.on('console', (message) => message.type() === 'error' && console.error(message.text()));
    // The route must stand before the page goes there. The body must exist before the script is
    // added, as that appends its canvas at once.
    await page.route(ADDRESS, (route) =>
      route.fulfill({ contentType: 'text/html', body: '<!doctype html><body></body>' }),
    );
    await page.goto(ADDRESS);
    await page.addScriptTag({ content: bundle.outputFiles[0]?.text ?? '' });
    return new Camera(browser, page);
  }

  async show(models: Uint8Array[]): Promise<void> {
    const packed = models.map((model) => Buffer.from(model).toString('base64'));
    await this.page.evaluate(
      (list) => (globalThis as unknown as { studio: Studio }).studio.load(list),
      packed,
    );
  }

  /** Taken at twice the size, for smooth edges. */
  async view(order: ViewOrder): Promise<Sharp> {
    const large = { ...order, width: order.width * 2, height: order.height * 2 };
    const data = await this.page.evaluate(
      (o) => (globalThis as unknown as { studio: Studio }).studio.shoot(o),
      large,
    );
    // Encoding to PNG settles the shrinking. A sharp pipeline holds only one resize, so a caller's
    // own would otherwise replace this one.
    return sharp(await sharp(picked(data)).resize(order.width, order.height).png().toBuffer());
  }

  async panorama(at: readonly [number, number, number], width: number): Promise<Sharp> {
    // This function is sent to the page as text and can't reach variables out here. Evaluate
    // passes one argument, hence the pair.
    const take = ([place, wide]: readonly [readonly [number, number, number], number]) =>
      (globalThis as unknown as { studio: Studio }).studio.panorama(place, wide);
    return sharp(picked(await this.page.evaluate(take, [at, width] as const)));
  }

  /** Taken at twice the size, as views are. */
  async floor(order: FloorOrder): Promise<Sharp> {
    // Only the measures in pixels double; bounds and heights are in metres and stay.
    const large = { ...order, tileWidth: order.tileWidth * 2, lift: order.lift * 2 };
    const data = await this.page.evaluate(
      (o) => (globalThis as unknown as { studio: Studio }).studio.floor(o),
      large,
    );
    return halved(data);
  }

  async front(order: FrontOrder): Promise<Sharp> {
    const large = { ...order, metre: order.metre * 2, lift: order.lift * 2 };
    const take = (o: FrontOrder) => (globalThis as unknown as { studio: Studio }).studio.front(o);
    return halved(await this.page.evaluate(take, large));
  }

  close(): Promise<void> {
    return this.browser.close();
  }
}

async function halved(data: string): Promise<Sharp> {
  const picture = sharp(picked(data));
  // The drawn size must be even both ways, since sharp resizes to whole pixels only.
  const { width, height } = await picture.metadata();
  return sharp(
    await picture
      .resize(width / 2, height / 2)
      .png()
      .toBuffer(),
  );
}

/**
 * Drops the head of the data URL, up to its first comma, and decodes the rest.
 */
const picked = (data: string) => Buffer.from(data.slice(data.indexOf(',') + 1), 'base64');
