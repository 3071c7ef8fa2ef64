/**
 * What a full square costs: 200 people in view, walking, talking, sitting and dancing, in the browser. Measures the
 * script's share of a frame, draw calls and triangles, and whether memory stays level while people come and go for
 * ten minutes. `npm run bench:world` fails when a figure is missed. With an address it measures that site; with a
 * folder behind it, pictures go there.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { CDPSession, Page } from 'playwright-core';
import { openBrowser } from './browser';
import { MeasuredPlatform } from './backend/platform';
import { pageScript, quantile, scriptTimes } from './script-times';
import { measureThings } from './things';
import type {} from './world-page';

const parts = ['things', 'people'];
const [address, pictures] = process.argv.slice(2).filter((word) => !parts.includes(word));
const MINUTES = Number(process.env['BENCH_MINUTES'] ?? 10);
const ROOM = '1644803653158';
const PEOPLE = 200;
const FRAMES = Number(process.env['BENCH_FRAMES'] ?? 300);
const SCRIPT_LIMIT = 8;
const CALLS_LIMIT = 250;
/** Memory may waver by as much. */
const LEVEL = 1.08;

async function memory(session: CDPSession): Promise<number> {
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize / 2 ** 20;
}

async function measure(page: Page): Promise<boolean> {
  const session = await page.context().newCDPSession(page);
  await page.addScriptTag({ content: await pageScript('world-page') });
  await page.evaluate((count) => window.fillSquare(count), PEOPLE);
  const times = await scriptTimes(session, () => page.evaluate(() => window.square.step()), FRAMES);
  const { calls, triangles, drawn } = await page.evaluate(() => window.square.costs());
  const p95 = quantile(times, 0.95);
  const median = quantile(times, 0.5);
  console.log(`${drawn} people drawn: ${calls} draw calls (at most ${CALLS_LIMIT}), ${triangles} triangles`);
  console.log(
    `script a frame: median ${median.toFixed(2)} ms, p95 ${p95.toFixed(2)} ms (at most ${SCRIPT_LIMIT})`,
  );
  if (pictures) await writeFile(join(pictures, 'square.png'), await page.screenshot());

  await page.setViewportSize({ width: 160, height: 90 });
  const used: number[] = [];
  for (let minute = 0; minute <= MINUTES; minute += 1) {
    await page.evaluate(() => window.square.live(60));
    used.push(await memory(session));
  }
  console.log(`memory, minute by minute: ${used.map((megabytes) => megabytes.toFixed(1)).join(' ')} MB`);
  return p95 <= SCRIPT_LIMIT && calls <= CALLS_LIMIT && drawn >= PEOPLE && used.at(-1)! <= used[1]! * LEVEL;
}

const folder = await mkdtemp(join(tmpdir(), 'bench-world-'));
const server = address ? undefined : await MeasuredPlatform.start(folder, 21540);
const site = address ?? `${server!.web}/gamephoto.html`;
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 960, height: 540 }, bypassCSP: true });
  page.on('pageerror', (error) => console.error(error));
  await page.goto(`${site}?room=${ROOM}`);
  await page.waitForFunction(
    () => document.getElementById('loader-overlay')?.classList.contains('done'),
    null,
    {
      timeout: 120_000,
    },
  );
  // `things` alone leaves the people out, who take ten minutes; `people` leaves the things out.
  if (!process.argv.includes('people')) {
    const session = await page.context().newCDPSession(page);
    await page.addScriptTag({ content: await pageScript('things-page') });
    if (!(await measureThings(page, session))) process.exitCode = 1;
  }
  if (!process.argv.includes('things') && !(await measure(page))) process.exitCode = 1;
} finally {
  await browser.close();
  await server?.stop();
  await rm(folder, { recursive: true, force: true });
}
