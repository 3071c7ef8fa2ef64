import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium, type Browser, type BrowserContext, type Page } from 'playwright-core';
import type {} from './page';

const address = '/bench-page';

/** A browser whose pages run `page.ts` under the platform's own address. */
export class MeasuringBrowser {
  private constructor(
    private readonly browser: Browser,
    private readonly web: string,
    private readonly script: string,
  ) {}

  static async start(web: string): Promise<MeasuringBrowser> {
    const bundle = await build({
      entryPoints: [fileURLToPath(new URL('page.ts', import.meta.url))],
      bundle: true,
      format: 'iife',
      write: false,
    });
    const browser = await chromium.launch({
      executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
      args: ['--disable-background-networking', '--disable-background-timer-throttling', '--disable-renderer-backgrounding'],
    });
    return new MeasuringBrowser(browser, web, bundle.outputFiles[0]!.text);
  }

  /** Another person's browser; its tabs share their connections. */
  async person(): Promise<BrowserContext> {
    const context = await this.browser.newContext();
    const contentType = 'text/html';
    await context.route(`**${address}`, (route) => route.fulfill({ contentType, body: `<script>${this.script}</script>` }));
    return context;
  }

  async tab(context: BrowserContext): Promise<Page> {
    const page = await context.newPage();
    page.on('pageerror', (error) => console.error(error.message));
    await page.goto(this.web + address);
    await page.evaluate(() => bench.signIn());
    return page;
  }

  close(): Promise<void> {
    return this.browser.close();
  }
}
