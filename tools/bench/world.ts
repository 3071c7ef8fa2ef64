/**
 * What a full square costs: 200 people in view, walking, standing and dancing, in the browser. Measures the script's
 * share of a frame, also beside the bare 3D library with a mixer for each of 65 people, draw calls and triangles, and
 * whether memory stays level while people come and go for ten minutes. `npm run bench:world` fails when a figure is missed. With an address it measures that site; with a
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
import type {} from './mixers-page';
import type {} from './world-page';

const parts = ['things', 'people'];
const [address, pictures] = process.argv.slice(2).filter((word) => !parts.includes(word));
const MINUTES = Number(process.env['BENCH_MINUTES'] ?? 10);
const ROOM = '1644803653158';
const PEOPLE = 200;
const FRAMES = Number(process.env['BENCH_FRAMES'] ?? 300);
const SCRIPT_LIMIT = 8;
/** People on both squares, and the most that they may add to a frame beside what they add with a mixer for each. */
const BESIDE = { people: 65, columns: 20, limit: 0.5 };
/**
 * Milliseconds that they may add to a frame that is drawn by itself, as pages draw them: what it needs has to be fetched from
 * memory again, which is most of the work.
 */
const ALONE = { frames: 200, limit: 1 };
const ROW = 30;
const ROWS = 20;
/** Whatever else the machine does only adds to a row's time: the quickest part of them tells what the script takes. */
const QUIET = 0.2;
const CALLS_LIMIT = 250;
/** Memory may waver by as much. */
const LEVEL = 1.08;

async function memory(session: CDPSession): Promise<number> {
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize / 2 ** 20;
}

/** Milliseconds of script a frame with so many people, here and with mixers, in turns so that both meet the same machine. */
async function besideMixers(page: Page, session: CDPSession, count: number) {
  await page.evaluate((people) => window.fillSquare(people), count);
  await page.evaluate(([people, columns]) => window.fillWithMixers(people, columns), [
    count,
    BESIDE.columns,
  ] as const);
  const rows = {
    ours: () => page.evaluate((frames) => window.square.step(frames), ROW),
    mixers: () => page.evaluate((frames) => window.drawMixers(frames), ROW),
  };
  const times = { ours: [] as number[], mixers: [] as number[] };
  for (let round = -10; round < ROWS; round += 1) {
    for (const who of ['ours', 'mixers'] as const) {
      const [time] = await scriptTimes(session, rows[who], 1);
      // The first rounds are those in which the browser learns the script.
      if (round >= 0) times[who].push(time! / ROW);
    }
  }
  const single = await scriptTimes(session, () => page.evaluate(() => window.square.step()), ALONE.frames);
  return {
    ours: quantile(times.ours, QUIET),
    mixers: quantile(times.mixers, QUIET),
    alone: quantile(single, QUIET),
  };
}

async function compare(page: Page, session: CDPSession): Promise<boolean> {
  await page.addScriptTag({ content: await pageScript('mixers-page') });
  const full = await besideMixers(page, session, BESIDE.people);
  // Afterwards, when the browser knows the script by heart: else people would seem to cost less than they do.
  const empty = await besideMixers(page, session, 0);
  const added = { ours: full.ours - empty.ours, mixers: full.mixers - empty.mixers };
  const ratio = added.ours / added.mixers;
  console.log(
    `${BESIDE.people} people add ${added.ours.toFixed(2)} ms of script to a frame, with a mixer for each ${added.mixers.toFixed(2)} ms: ${ratio.toFixed(2)} × (at most ${BESIDE.limit})`,
  );
  console.log(
    `the whole frame, things and names included: ${full.ours.toFixed(2)} ms, ${empty.ours.toFixed(2)} ms of it without people; on the bare library ${full.mixers.toFixed(2)} ms: ${(full.ours / full.mixers).toFixed(2)} ×`,
  );
  const alone = full.alone - empty.alone;
  console.log(
    `each frame by itself: ${alone.toFixed(2)} ms for ${BESIDE.people} people (at most ${ALONE.limit}), ${full.alone.toFixed(2)} ms with all else`,
  );
  return ratio <= BESIDE.limit && alone <= ALONE.limit;
}

async function measure(page: Page): Promise<boolean> {
  const session = await page.context().newCDPSession(page);
  await page.addScriptTag({ content: await pageScript('world-page') });
  const isLight = await compare(page, session);
  await page.evaluate((count) => window.fillSquare(count), PEOPLE);
  const rows = await scriptTimes(
    session,
    () => page.evaluate((frames) => window.square.step(frames), ROW),
    ROWS,
  );
  const inARow = quantile(rows, 0.5) / ROW;
  const times = await scriptTimes(session, () => page.evaluate(() => window.square.step()), FRAMES);
  const { calls, triangles, drawn } = await page.evaluate(() => window.square.costs());
  const p95 = quantile(times, 0.95);
  const median = quantile(times, 0.5);
  console.log(`${drawn} people drawn: ${calls} draw calls (at most ${CALLS_LIMIT}), ${triangles} triangles`);
  console.log(
    `script a frame: ${inARow.toFixed(2)} ms in a row; each by itself median ${median.toFixed(2)} ms, p95 ${p95.toFixed(2)} ms (at most ${SCRIPT_LIMIT})`,
  );
  if (pictures) await page.evaluate(() => window.square.show());
  if (pictures) await writeFile(join(pictures, 'square.png'), await page.screenshot());

  await page.setViewportSize({ width: 160, height: 90 });
  const used: number[] = [];
  for (let minute = 0; minute <= MINUTES; minute += 1) {
    await page.evaluate(() => window.square.live(60));
    used.push(await memory(session));
  }
  console.log(`memory, minute by minute: ${used.map((megabytes) => megabytes.toFixed(1)).join(' ')} MB`);
  const isQuick = isLight && p95 <= SCRIPT_LIMIT;
  return isQuick && calls <= CALLS_LIMIT && drawn >= PEOPLE && used.at(-1)! <= used[1]! * LEVEL;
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
  // People and things come when somebody has looked on for a while.
  await page.waitForTimeout(5000);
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
