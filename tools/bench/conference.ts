/**
 * `npm run bench:conference`: twelve people in one conference, each with picture and sound from a pretended device.
 * Fails when anybody misses the sound or the moving picture of anybody else. Prints what it costs the server, which
 * only lets them find each other, and the browsers, which do the rest. Then two hundred people follow one stage, and the
 * map is drawn about with five hundred plots. `-- people`, `-- stage` and `-- map` measure one of them. Build the pages
 * first (`npm run build`).
 */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium, type Browser, type Page } from 'playwright-core';
import { startGameServer } from '../../server/rooms';
import { fakeBackend, HERE } from '../../server/rooms/testing/backend';
import type { Received } from './conference-page';
import { measureMap } from './conference/map';
import { measureStage } from './conference/stage';

const PEOPLE = Number(process.env['BENCH_PEOPLE'] ?? 12);
const SECONDS = Number(process.env['BENCH_SECONDS'] ?? 20);
/** Time for all of them to find each other, on a busy machine too. */
const GATHERING = 60;
/** Frames a second below which a picture no longer moves. */
const MOVING = 5;

interface ServerCosts {
  /** Seconds of processor time since it started. */
  cpu: number;
  /** Megabytes. */
  memory: number;
}

async function serve(): Promise<void> {
  const { port } = await startGameServer(fakeBackend({}), HERE);
  process.on('message', () => {
    const { user, system } = process.cpuUsage();
    const memory = process.memoryUsage().rss / 2 ** 20;
    process.send!({ cpu: (user + system) / 1e6, memory } satisfies ServerCosts);
  });
  process.on('disconnect', () => process.exit());
  process.send!(port);
}

async function pageScript(): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL('./conference-page.ts', import.meta.url))],
    bundle: true,
    write: false,
    format: 'iife',
  });
  return outputFiles[0]!.text;
}

/** A browser's window of one's own, and with it a session. */
async function open(browser: Browser, port: number, script: string, uid: string): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 160, height: 90 } });
  const url = `http://127.0.0.1:${port}/`;
  await context.addCookies([{ name: 'session', value: uid, url }]);
  const page = await context.newPage();
  page.on('pageerror', (error) => console.error(uid, error));
  // What the server answers doesn't matter: only its own pages may speak with it.
  await page.goto(url);
  await page.addScriptTag({ content: script });
  await page.evaluate(([server, name]) => window.takePart(server, name), [
    `ws://127.0.0.1:${port}`,
    uid,
  ] as const);
  return page;
}

const receivedBy = (pages: Page[]): Promise<Received[][]> =>
  Promise.all(pages.map((page) => page.evaluate(() => window.received())));

const connected = (all: Received[][]) =>
  all.flat().filter(({ sound, frames }) => sound > 0 && frames > 0).length;

/** Processor time of the whole browser, in seconds. */
async function browserTime(browser: Browser): Promise<number> {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  await session.detach();
  return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
}

async function measure(): Promise<void> {
  const server = fork(fileURLToPath(import.meta.url), ['server']);
  const port = Number((await once(server, 'message'))[0]);
  const serverCosts = async (): Promise<ServerCosts> => {
    const answer = once(server, 'message');
    server.send('report');
    return (await answer)[0] as ServerCosts;
  };
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      '--autoplay-policy=no-user-gesture-required',
      '--disable-background-networking',
    ],
  });
  try {
    const script = await pageScript();
    const people = Array.from({ length: PEOPLE }, (_, at) => `person-${at + 1}`);
    const pages = await Promise.all(people.map((uid) => open(browser, port, script, uid)));
    const wanted = PEOPLE * (PEOPLE - 1);
    const since = performance.now();
    while (connected(await receivedBy(pages)) < wanted && performance.now() - since < GATHERING * 1000)
      await pause(500);
    const gathered = (performance.now() - since) / 1000;
    const found = await serverCosts();

    const [before, spent, start] = [await receivedBy(pages), await browserTime(browser), performance.now()];
    await pause(SECONDS * 1000);
    const [after, used] = [await receivedBy(pages), await browserTime(browser)];
    const seconds = (performance.now() - start) / 1000;
    const costs = await serverCosts();

    const lines = after.flatMap((own, person) =>
      own.map((now, at) => ({
        sound: now.sound - (before[person]![at]?.sound ?? 0),
        rate: (now.frames - (before[person]![at]?.frames ?? 0)) / seconds,
        bytes: now.bytes - (before[person]![at]?.bytes ?? 0),
      })),
    );
    const heard = lines.filter(({ sound }) => sound > 0).length;
    const rates = lines.map(({ rate }) => rate).sort((one, other) => one - other);
    const seen = rates.filter((rate) => rate >= MOVING).length;
    const kilobytes = lines.reduce((sum, { bytes }) => sum + bytes, 0) / 1024 / seconds / PEOPLE;
    console.log(`${PEOPLE} people; they had ${gathered.toFixed(1)} s to find each other`);
    console.log(`  heard: ${heard} of ${wanted} voices; seen: ${seen} of ${wanted} moving pictures`);
    console.log(
      `  frames a second: slowest ${rates[0]?.toFixed(1)}, median ${rates[rates.length >> 1]?.toFixed(1)} (at least ${MOVING})`,
    );
    console.log(`  to each of them: ${kilobytes.toFixed(0)} KB/s`);
    console.log(
      `  server: ${found.cpu.toFixed(2)} s of processor time until all had met, then ${((100 * (costs.cpu - found.cpu)) / seconds).toFixed(1)} % of one core; ${costs.memory.toFixed(0)} MB`,
    );
    console.log(
      `  each browser page: ${((100 * (used - spent)) / seconds / PEOPLE).toFixed(0)} % of one core`,
    );
    if (heard < wanted || seen < wanted) process.exitCode = 1;
  } finally {
    await browser.close();
    server.kill();
  }
}

const parts: Record<string, () => Promise<void>> = { people: measure, stage: measureStage, map: measureMap };
const wanted = process.argv[2];
if (wanted === 'server') await serve();
else for (const [name, work] of Object.entries(parts)) if (!wanted || wanted === name) await work();
