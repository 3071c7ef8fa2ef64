/**
 * `npm run bench:places [name …]`: what somebody who follows a link to a place has loaded, everything counted, when they
 * first see it, and what a frame costs there with 65 people, beside the plaza. Fails when a figure is missed. Build the
 * pages first (`npm run build`).
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { MeasuredPlatform } from './backend/platform';
import { openBrowser } from './browser';
import type {} from './places-page';
import { pageScript, quantile, scriptTimes } from './script-times';

/**
 * The keys are the names the command line takes, and the values go into the address as `room`.
 * They are measured in this order.
 */
const PLACES: Record<string, string> = {
  cinema: '1644803653179',
  market: '1644803653193',
  glasshouse: '1644803653166',
  meeting: '1644803653164',
  cellar: '1644803653177',
  bia: '1709330000000',
  lucia: '1709330000001',
  beach: '1644803653197',
};
const PEOPLE = 65;
/**
 * Of 120 sorted times the p95 is the one at index 114, so five frames may take longer without
 * failing a place. Walkers report in every sixth frame, 20 of the 120, so that work is too
 * frequent to hide above the p95.
 */
const FRAMES = 120;
/** Script is in milliseconds a frame, as for the full square. */
const MOST = { megabytes: 2, script: 8 };
/**
 * Without `bypassCSP` a page's content policy could refuse the script that `crowd` puts into it.
 */
const SCREEN = { viewport: { width: 480, height: 270 }, bypassCSP: true };
const PATIENCE = { timeout: 120_000 };

/** Megabytes that have come to an empty browser when the cover goes. */
async function weigh(browser: Browser, address: string): Promise<number> {
  const page = await browser.newPage(SCREEN);
  const loads: Promise<[end: number, bytes: number]>[] = [];
  page.on('requestfinished', (request) => {
    // Blobs are made inside the page and haven't travelled.
    if (request.url().startsWith('blob:')) return;
    const { startTime, responseEnd } = request.timing();
    // A size that can't be told counts as nothing, and so does a negative one, so neither fails
    // the sum nor lowers it.
    const size = request.sizes().catch(() => ({ responseBodySize: 0 }));
    loads.push(size.then(({ responseBodySize }) => [startTime + responseEnd, Math.max(0, responseBodySize)]));
  });
  await page.goto(address, { waitUntil: 'commit' });
  // Runs in the page, so it can't use anything from this module. It gives the time instead of
  // `true`: epoch milliseconds, like the `startTime + responseEnd` it is compared with.
  const isSeen = () =>
    document.querySelector('#gameFrame') && !document.querySelector('world-cover:not(.going)') && Date.now();
  const seen = Number(await (await page.waitForFunction(isSeen, null, PATIENCE)).jsonValue());
  const all = await Promise.all(loads);
  await page.close();
  return all.reduce((sum, [end, bytes]) => sum + (end <= seen ? bytes : 0), 0) / 2 ** 20;
}

/**
 * The order matters: `gather` reads `worldClient`, so the world has to be shown before the script
 * goes in, and `nextFrame` exists only once `gather` has stopped the engine.
 */
async function crowd(browser: Browser, address: string) {
  const page = await browser.newPage(SCREEN);
  page.on('pageerror', (error) => console.error(error));
  await page.goto(address);
  await page.waitForFunction(() => window.worldClient?.things.areShown, null, PATIENCE);
  await page.addScriptTag({ content: await pageScript('places-page') });
  await page.evaluate((count) => window.gather(count), PEOPLE);
  // Overwritten in each step, so the calls and triangles returned are those of the last frame,
  // while the times cover all of them.
  let drawn = { calls: 0, triangles: 0 };
  const step = async () => void (drawn = await page.evaluate(() => window.nextFrame()));
  const times = await scriptTimes(await page.context().newCDPSession(page), step, FRAMES);
  await page.close();
  return { ...drawn, median: quantile(times, 0.5), p95: quantile(times, 0.95) };
}

const told = ({ calls, triangles, median, p95 }: Awaited<ReturnType<typeof crowd>>) =>
  `${calls} draw calls, ${triangles} triangles, script ${median.toFixed(2)} ms a frame (p95 ${p95.toFixed(2)})`;

const named = process.argv.slice(2);
const folder = await mkdtemp(join(tmpdir(), 'bench-places-'));
const platform = await MeasuredPlatform.start(folder, 21_560);
const worldPage = (room: string) => `${platform.web}/gamephoto.html?room=${room}`;
const browser = await openBrowser();
try {
  console.log(
    `At most ${MOST.megabytes} MB; with ${PEOPLE} people the plaza’s calls and triangles, p95 ${MOST.script} ms`,
  );
  // Measured first and whatever names are given, because its calls and triangles are the limit for
  // the others.
  const plaza = await crowd(browser, worldPage(DEFAULT_ROOM));
  console.log(`${'plaza'.padEnd(21)}${told(plaza)}`);
  for (const [name, room] of Object.entries(PLACES)) {
    if (named.length && !named.includes(name)) continue;
    const weight = await weigh(browser, `${platform.web}/gameevent/${DEFAULT_WORLD}?room=${room}`);
    const full = await crowd(browser, worldPage(room));
    const isLikePlaza =
      full.calls <= plaza.calls && full.triangles <= plaza.triangles && full.p95 <= MOST.script;
    const isMet = weight <= MOST.megabytes && isLikePlaza;
    // Setting the code instead of exiting lets the remaining places be measured and the cleanup
    // below run.
    if (!isMet) process.exitCode = 1;
    console.log(`${name.padEnd(12)}${weight.toFixed(2)} MB  ${told(full)}${isMet ? '' : ', MISSED'}`);
  }
} finally {
  await browser.close();
  await platform.stop();
  await rm(folder, { recursive: true, force: true });
}
