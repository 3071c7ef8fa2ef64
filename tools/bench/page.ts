/**
 * `npm run bench:page`: what a first and a second visit to the plaza cost, beside a bare page that loads the same
 * models, and what people load before they see the first picture of a company's site and of a public page. Opens all in
 * fresh browsers, with software drawing, and fails when a figure is missed. Build the pages first (`npm run build`).
 */
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import type { BrowserContext } from 'playwright-core';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { openBrowser } from './browser';
import { address as barePath, frontOf } from './backend/browser';
import { MeasuredPlatform } from './backend/platform';
import { type SiteVisit, visitSites } from './sites';

const VISITS = 3;
const PORT = 21_190;
const MOST = { script: 450, seconds: 3, requests: 60, timesBare: 1.3 } as const;
const MOST_OF_A_SITE = { weight: 300, requests: 15 } as const;

interface Visit {
  /** Kilobytes of scripts, as they travelled. */
  script: number;
  requests: number;
  /** All that had travelled by then, in megabytes. */
  total: number;
  /** From navigation to the first frame that shows the room. */
  seconds: number;
}

/** Runs in the page: resolves when the cover goes, which the page takes away after the room's first frame. */
const FIRST_FRAME = `new Promise((resolve) => {
  const look = () => document.querySelector('#loader-overlay.done') && resolve(performance.now());
  new MutationObserver(look).observe(document, { subtree: true, childList: true, attributeFilter: ['class'] });
  look();
})`;

async function visit(browser: BrowserContext, address: string): Promise<Visit> {
  const page = await browser.newPage();
  const loads: Promise<{ isScript: boolean; bytes: number }>[] = [];
  page.on('requestfinished', (request) => {
    const isScript = request.resourceType() === 'script';
    loads.push(request.sizes().then(({ responseBodySize: bytes }) => ({ isScript, bytes })));
  });
  // The browser's own start isn't the visit's.
  await page.waitForTimeout(1500);
  await page.goto(address, { waitUntil: 'commit' });
  const milliseconds = await page.evaluate<number>(FIRST_FRAME);
  const done = await Promise.all(loads);
  const sum = (some: typeof done) => some.reduce((total, { bytes }) => total + bytes, 0);
  await page.close();
  return {
    requests: done.length,
    script: sum(done.filter(({ isScript }) => isScript)) / 1024,
    total: sum(done) / 1024 / 1024,
    seconds: milliseconds / 1000,
  };
}

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

async function barePage(): Promise<string> {
  const entryPoints = [fileURLToPath(new URL('bare-page.ts', import.meta.url))];
  const bundle = await build({ entryPoints, bundle: true, format: 'esm', minify: true, write: false });
  const script = bundle.outputFiles[0]!.text.replaceAll('</script', '<\\/script');
  return `<!doctype html><meta charset="utf-8"><link rel="icon" href="data:,"><body><script type="module">${script}</script>`;
}

/** A first visit in a fresh browser, and a second one in the same. */
async function visitTwice(address: string): Promise<[Visit, Visit]> {
  const browser = await openBrowser();
  try {
    const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
    return [await visit(context, address), await visit(context, address)];
  } finally {
    await browser.close();
  }
}

const folder = mkdtempSync(join(tmpdir(), 'bench-page-'));
const platform = await MeasuredPlatform.start(folder, PORT);
// Both come through the same front, from one address.
const front = createServer(frontOf(platform.web, await barePage())).listen(0, '127.0.0.1');
await once(front, 'listening');
const web = `http://127.0.0.1:${(front.address() as AddressInfo).port}`;
const ours: [Visit, Visit][] = [];
const bares: [Visit, Visit][] = [];
let sites: SiteVisit[] = [];
try {
  sites = await visitSites(web);
  for (let i = 0; i < VISITS; i += 1) {
    bares.push(await visitTwice(web + barePath));
    ours.push(await visitTwice(`${web}/gamephoto.html?room=${DEFAULT_ROOM}`));
  }
} finally {
  front.closeAllConnections();
  front.close();
  await platform.stop();
  rmSync(folder, { recursive: true });
}

const first = (value: (visit: Visit) => number) => median(ours.map(([visit]) => value(visit)));
function tell(what: string, value: number, unit: string, most?: number): void {
  const isBad = most !== undefined && value > most;
  if (isBad) process.exitCode = 1;
  const limit = most === undefined ? '' : ` (at most ${most}${isBad ? ', MISSED' : ''})`;
  console.log(`${what.padEnd(44)}${value.toFixed(unit === 'KB' || !unit ? 0 : 2)} ${unit}${limit}`);
}
tell(
  'Scripts before the first frame, compressed',
  first(({ script }) => script),
  'KB',
  MOST.script,
);
tell(
  'Requests until then',
  first(({ requests }) => requests),
  '',
  MOST.requests,
);
tell(
  'Everything until then',
  first(({ total }) => total),
  'MB',
);
tell(
  'Navigation to the first frame',
  first(({ seconds }) => seconds),
  's',
  MOST.seconds,
);
for (const [turn, name] of ['first', 'second'].entries()) {
  const [mine, bare] = [ours, bares].map((visits) => median(visits.map((pair) => pair[turn]!.seconds)));
  console.log(
    `A ${name} visit: ${mine!.toFixed(2)} s to the first frame; the bare page takes ${bare!.toFixed(2)} s`,
  );
  tell('  compared with it', mine! / bare!, 'times as long', MOST.timesBare);
}
for (const { name, weight, requests, seconds } of sites) {
  console.log(`${name}: ${seconds.toFixed(2)} s to the first picture`);
  tell('  what it took', weight, 'KB', MOST_OF_A_SITE.weight);
  tell('  in requests', requests, '', MOST_OF_A_SITE.requests);
}
