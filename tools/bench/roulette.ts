/**
 * `npm run bench:roulette`: twelve people at one party's wheel, each in a browser window of their own. They turn it one
 * after the other. Fails when not all see it stop at the same dare, within a tenth of a second.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Browser, type Page } from 'playwright-core';
import { startPlatform } from '../../server/platform';
import { createSeed } from '../../server/seed';
import { defaultDemoPassword } from '../../server/settings';

const PEOPLE = Number(process.env['BENCH_PEOPLE'] ?? 12);
const TURNS = Number(process.env['BENCH_TURNS'] ?? 5);
/** Milliseconds between the first wheel that stops and the last. */
const TOGETHER = 100;
const PATIENCE = 60_000;

declare global {
  interface Window {
    /** When each turn of the wheel comes to its end, by the machine's clock. */
    ends: number[];
    /** When the page's own script had time to notice. */
    noticed: number[];
  }
}

/** Somebody without an account, who has got the link. */
async function takePart(browser: Browser, address: string, name: string): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 320, height: 400 }, locale: 'pt-BR' });
  const page = await context.newPage();
  page.setDefaultTimeout(PATIENCE);
  page.on('pageerror', (error) => console.error(name, error));
  await page.goto(address);
  await page.getByRole('button', { name: 'Entrar na roda' }).click();
  await page.getByRole('textbox').fill(name);
  await page.keyboard.press('Enter');
  await page.evaluate(() => {
    [window.ends, window.noticed] = [[], []];
    const wheel = document.querySelector('.roulette')!;
    let wasBusy = false;
    new MutationObserver(() => {
      const isBusy = wheel.classList.contains('busy');
      if (isBusy === wasBusy) return;
      wasBusy = isBusy;
      if (!isBusy) return void window.noticed.push(Date.now());
      const [turning] = wheel.querySelector('.spinner')!.getAnimations();
      const { endTime } = turning!.effect!.getComputedTiming();
      window.ends.push(Date.now() - performance.now() + Number(turning!.startTime) + Number(endTime));
    }).observe(wheel, { attributeFilter: ['class'] });
  });
  return page;
}

const spread = (times: number[]) => Math.round(Math.max(...times) - Math.min(...times));

/** Whose turn it is turns the wheel. How far apart the wheels come to rest, in milliseconds, and at how many dares. */
async function turn(pages: Page[], round: number) {
  await pages[round % pages.length]!.locator('.roulette .button').click();
  const dares = await Promise.all(pages.map((page) => page.locator('.dare').innerText()));
  const read = (what: 'ends' | 'noticed') =>
    Promise.all(
      pages.map((page) => page.evaluate(([what, at]) => window[what][at]!, [what, round] as const)),
    );
  const [ends, noticed] = [await read('ends'), await read('noticed')];
  await Promise.all(pages.map((page) => page.getByRole('button', { name: 'OK' }).click()));
  return { apart: spread(ends), noticed: spread(noticed), dares: new Set(dares).size };
}

const folder = mkdtempSync(join(tmpdir(), 'bench-roulette-'));
const settings = { host: '127.0.0.1', port: 0, documentPorts: 3, dataDir: folder };
const platform = await startPlatform({ ...settings, demoPassword: defaultDemoPassword }, createSeed);
const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium' });
try {
  const address = `http://127.0.0.1:${platform.port}/roleta.html?id=bench`;
  const pages: Page[] = [];
  // One after the other, so that the order of turns is theirs.
  for (let at = 0; at < PEOPLE; at++) {
    pages.push(await takePart(browser, address, `P${at + 1}`));
    await pages[0]!.locator('.classeJogador').nth(at).waitFor();
  }
  for (let round = 0; round < TURNS; round++) {
    const { apart, noticed, dares } = await turn(pages, round);
    const isGood = apart <= TOGETHER && dares === 1;
    console.log(
      `${isGood ? '✓' : '✗'} turn ${round + 1}: ${PEOPLE} wheels come to rest within ${apart} ms (at most ${TOGETHER}), ` +
        `at ${dares} dare; their scripts notice within ${noticed} ms`,
    );
    if (!isGood) process.exitCode = 1;
  }
} finally {
  await browser.close();
  await platform.close();
  rmSync(folder, { recursive: true, force: true });
}
process.exit();
