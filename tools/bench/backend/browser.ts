/*
 * Runs the measuring page in Chromium behind a small local HTTP server. That front serves the
 * bundled page at one address and forwards other requests to the platform's server, so the page
 * reaches both through a single origin. `start` must finish first; after that each person is a
 * separate browser context, and each tab in it loads the page and signs in before it is handed
 * out.
 */
import { createServer, request, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium, type Browser, type BrowserContext, type Page } from 'playwright-core';
import type {} from './page';

/** Where the front shows the measuring page. */
export const address = '/bench-page';

/** A browser whose pages run `page.ts` in the platform's place. */
export class MeasuringBrowser {
  private constructor(
    private readonly browser: Browser,
    private readonly front: Server,
  ) {}

  static async start(web: string): Promise<MeasuringBrowser> {
    const front = createServer(frontOf(web, await bundledPage()));
    // Port 0 lets the system choose a free port, which `tab` reads back from the server.
    await new Promise<void>((ready) => front.listen(0, '127.0.0.1', ready));
    // Many tabs are open at once, and Chromium would slow the timers of those in the background
    // and distort the delays.
    const browser = await chromium.launch({
      executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
      args: [
        '--disable-background-networking',
        '--disable-background-timer-throttling',
        '--disable-renderer-backgrounding',
      ],
    });
    return new MeasuringBrowser(browser, front);
  }

  /** Another person's browser; its tabs share their connections. */
  person(): Promise<BrowserContext> {
    return this.browser.newContext();
  }

  async tab(context: BrowserContext): Promise<Page> {
    const page = await context.newPage();
    page.on('pageerror', (error) => console.error(error.message));
    page.on('console', (message) => message.type() === 'error' && console.error(message.text()));
    await page.goto(`http://127.0.0.1:${(this.front.address() as AddressInfo).port}${address}`);
    await page.evaluate(() => bench.signIn());
    return page;
  }

  async close(): Promise<void> {
    await this.browser.close();
    // `close` alone lets open requests run on, and a page's long-lived channel could hold the
    // process.
    this.front.closeAllConnections();
    this.front.close();
  }
}

async function bundledPage(): Promise<string> {
  const entryPoints = [fileURLToPath(new URL('page.ts', import.meta.url))];
  const bundle = await build({ entryPoints, bundle: true, format: 'iife', write: false });
  // The empty icon spares a favicon request, which would otherwise be forwarded to the server.
  return `<!doctype html><meta charset="utf-8"><link rel="icon" href="data:,"><script>${bundle.outputFiles[0]!.text}</script>`;
}

/** Serves the measuring page itself and hands everything else on: browsers let only pages from this machine reach it. */
export function frontOf(web: string, page: string): RequestListener {
  // Only the exact address gets the page. Answers are piped rather than collected, so a streamed
  // one reaches the page piece by piece.
  return (asked, response) => {
    if (asked.url === address) return void response.setHeader('Content-Type', 'text/html').end(page);
    const { method, headers } = asked;
    const passed = request(web + asked.url, { method, headers }, (answer) => {
      response.writeHead(answer.statusCode!, answer.headers);
      answer.pipe(response);
    });
    // `pipe` returns the forwarded request, so this handles failures on the way to the server: the
    // browser sees a broken connection instead of waiting.
    asked.pipe(passed).on('error', () => response.destroy());
  };
}
