import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Browser, type Page } from 'playwright-core';
import type { Documents, Realtime } from '../../server/contracts';
import { chosenDocuments } from '../../server/hosted/testing/chosen';
import { startPlatform } from '../../server/platform';
import { createSeed } from '../../server/seed';
import { goThroughFewFrames, paintNothingInPages } from './few-pictures';
import { pressEverythingTwice } from './presses/everything-twice';

export const PASSWORD = 'segredo-da-praca';
const NOTICES = 'user_notifications';

export interface Screen {
  width: number;
  height: number;
  /** It is a phone's, used with fingers. */
  touch?: boolean;
}

export interface Site {
  address: string;
  /** The page with the platform's mails. */
  outbox: string;
  /** What the platform holds, past all access rules. */
  documents: Documents;
  realtime: Realtime;
  /** A visitor with a browser of their own, on the page at the path. What goes wrong in the page fails the journey. */
  visitor(path?: string, screen?: Screen): Promise<Page>;
  close(): Promise<void>;
}

export type Running = Awaited<ReturnType<typeof startPlatform>>;

/** What a page could not fetch, and what it wrote as an error. */
export const complaints = new WeakMap<Page, string[]>();

/** How long a busy computer without a graphics card may take for any one step. */
export const PATIENCE = 90_000;

/** Journeys that run one after the other in this process share the platform, with all that the earlier ones did. */
let running: Promise<[Running, Browser]> | undefined;

/** The seeded platform, and a browser to visit it. `untouched`: one where nobody has been yet. */
export async function openSite({ untouched = false } = {}): Promise<Site> {
  const [platform, browser] = await (untouched ? start() : shared());
  const site = siteOf(platform, browser, `http://127.0.0.1:${platform.port}`);
  return {
    ...site,
    // What was told to somebody who wasn't there would come up before them in the middle of a later journey.
    close: () => site.close().finally(() => markNoticesRead(site.realtime)),
  };
}

async function shared(): Promise<[Running, Browser]> {
  const [platform, browser] = await (running ??= start());
  // A browser that ended in an earlier journey takes none of the later ones with it.
  if (!browser.isConnected()) running = launch().then((next) => [platform, next]);
  return running;
}

/** A platform as it is seen from one browser. */
export function siteOf(platform: Running, browser: Browser, address: string): Site {
  const faults: Error[] = [];
  const contexts: Awaited<ReturnType<Browser['newContext']>>[] = [];
  return {
    address,
    outbox: platform.outbox,
    documents: platform.platform.documents,
    realtime: platform.platform.realtime,
    async visitor(path = '/', { touch = false, ...viewport } = { width: 1280, height: 720 }) {
      const context = await browser.newContext({
        locale: 'pt-BR',
        baseURL: address,
        viewport,
        hasTouch: touch,
        isMobile: touch,
      });
      contexts.push(context);
      await context.addInitScript(paintNothingInPages);
      await context.addInitScript(goThroughFewFrames);
      const page = await context.newPage();
      page.setDefaultTimeout(PATIENCE);
      if (process.env['TWICE']) pressEverythingTwice(page);
      const lost: string[] = [];
      complaints.set(page, lost);
      page.on('requestfailed', (request) => lost.push(`${request.failure()?.errorText} ${request.url()}`));
      page.on('pageerror', (fault) => faults.push(fault));
      // The world goes on without a part that fails as a room opens, so nothing else would tell.
      page.on('console', (line) => {
        if (line.type() === 'error') lost.push(line.text());
        if (line.text().includes('could not enter the room')) faults.push(new Error(line.text()));
      });
      await page.goto(path);
      return page;
    },
    async close() {
      await Promise.all(contexts.map((context) => context.close()));
      if (faults.length) throw new AggregateError(faults, 'Pages threw errors.');
    },
  };
}

async function markNoticesRead(realtime: Realtime): Promise<void> {
  const feeds = ((await realtime.get(NOTICES)) ?? {}) as Record<string, Record<string, { read?: boolean }>>;
  for (const [uid, notices] of Object.entries(feeds))
    for (const [key, { read }] of Object.entries(notices))
      if (!read) await realtime.set(`${NOTICES}/${uid}/${key}/read`, true);
}

function start(): Promise<[Running, Browser]> {
  const { openDocuments, settings } = chosenDocuments();
  const platform = startPlatform({ ...newSettings(), ...settings }, createSeed, undefined, openDocuments);
  return Promise.all([platform, launch()]);
}

/** Of a platform with a data folder that goes with this process. */
export function newSettings() {
  const dataDir = mkdtempSync(join(tmpdir(), 'journey-'));
  // Nobody is told when the last journey of a process has ended; the browser goes by itself.
  process.once('exit', () => rmSync(dataDir, { recursive: true, force: true }));
  return { host: '127.0.0.1', port: 0, documentPorts: 3, dataDir, demoPassword: PASSWORD };
}

export const CHROMIUM = process.env['CHROMIUM'] ?? '/usr/bin/chromium';

export function launch(more: readonly string[] = [], executablePath = CHROMIUM): Promise<Browser> {
  return chromium.launch({
    executablePath,
    args: [
      ...more,
      '--disable-background-networking',
      // Nobody stays on a page for so long that its scripts are worth being made faster, and cleared up often. Other journeys
      // have the processors that could read them beside the page.
      '--js-flags=--no-opt --no-maglev --min-semi-space-size=16 --no-script-streaming',
      // Else a new process looks for cameras on each page.
      '--enable-features=RunVideoCaptureServiceInBrowserProcess',
      // 3D without a graphics card.
      '--use-gl=angle',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      // All else is painted sooner without the card that isn't there.
      '--disable-gpu-rasterization',
      '--disable-gpu-compositing',
      '--disable-accelerated-2d-canvas',
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      // Browsers of one machine without a network speak with each other too.
      '--allow-loopback-in-peer-connection',
    ],
  });
}
