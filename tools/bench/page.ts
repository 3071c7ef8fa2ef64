/**
 * `npm run bench:page`: what a first visit to the plaza costs. Opens it in fresh browsers, with software drawing,
 * and fails when a figure is missed. Build the pages first (`npm run build`).
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Browser } from 'playwright-core';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { MeasuredPlatform } from './backend/platform';

const VISITS = 5;
const PORT = 41_190;
const MOST = { script: 450, seconds: 3 } as const;

interface Visit {
  /** Kilobytes of scripts, as they travelled. */
  script: number;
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

async function visit(browser: Browser, address: string): Promise<Visit> {
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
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
    script: sum(done.filter(({ isScript }) => isScript)) / 1024,
    total: sum(done) / 1024 / 1024,
    seconds: milliseconds / 1000,
  };
}

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

const folder = mkdtempSync(join(tmpdir(), 'bench-page-'));
const platform = await MeasuredPlatform.start(folder, PORT);
const visits: Visit[] = [];
try {
  for (let i = 0; i < VISITS; i += 1) {
    const browser = await chromium.launch({
      executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
      args: [
        '--use-gl=angle',
        '--use-angle=swiftshader',
        '--enable-unsafe-swiftshader',
        '--disable-background-networking',
      ],
    });
    visits.push(await visit(browser, `${platform.web}/gamephoto.html?room=${DEFAULT_ROOM}`));
    await browser.close();
  }
} finally {
  await platform.stop();
  rmSync(folder, { recursive: true });
}

const script = median(visits.map((one) => one.script));
const seconds = median(visits.map((one) => one.seconds));
const total = median(visits.map((one) => one.total));
console.log(`Scripts before the first frame   ${script.toFixed(0)} KB compressed (at most ${MOST.script})`);
console.log(`Navigation to the first frame    ${seconds.toFixed(2)} s (at most ${MOST.seconds})`);
console.log(`Everything until then            ${total.toFixed(1)} MB`);
if (script > MOST.script || seconds > MOST.seconds) process.exitCode = 1;
