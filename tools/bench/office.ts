/**
 * `npm run bench:office`: how long the office of a large company takes: 2,000 people, 50 rooms and a year of presence in one
 * of them. Opens it in a real browser on a local server, and fails when a figure is missed. Build the pages first
 * (`npm run build`). Beside each figure stands how long the page's own thread has worked for it, which is the same however
 * busy the machine is.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { loadavg, tmpdir } from 'node:os';
import { join } from 'node:path';
import type { CDPSession, Page } from 'playwright-core';
import { startPlatform } from '../../server/platform';
import { createSeed } from '../../server/seed';
import { openBrowser } from './browser';
import { fillCompany, LARGE, LOGGED_ROOM, PEOPLE, ROOMS } from './office/company';

const VISITS = 5;
const PORT = 21_480;
const PASSWORD = 'bench-office';
const LETTERS = ['a', 'an', 'ana', 'an', '', 's', 'so', ''];
const MOST = { open: 1000, presence: 1500, typing: 50 } as const;

const dataDir = mkdtempSync(join(tmpdir(), 'bench-office-'));
const settings = {
  host: '127.0.0.1',
  port: PORT,
  documentPorts: 3,
  dataDir,
  demoPassword: PASSWORD,
};
const platform = await startPlatform(settings, createSeed);
const browser = await openBrowser();
try {
  await fillCompany(platform.platform, 'mateo');
  const context = await browser.newContext({ locale: 'pt-BR', baseURL: `http://127.0.0.1:${platform.port}` });
  // What runs in the page is compiled here, with helpers that the page lacks.
  await context.addInitScript('globalThis.__name = (made) => made');
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  await logIn(page);

  const people = `/office?id=${LARGE}&tab=2`;
  const presence = `/office?id=${LARGE}&tab=3&open=${LOGGED_ROOM}`;
  const load = loadavg()[0]!.toFixed(0);
  console.log(`A company with ${PEOPLE} people and ${ROOMS} rooms, on a machine with a load of ${load}`);
  tell('Its office opens', await median(devtools, () => opened(page, people, 'people-screen li')), MOST.open);
  tell(
    'Its rooms stand there',
    await median(devtools, () => opened(page, people.replace('2', '4'), 'rooms-screen li')),
    MOST.open,
  );
  await page.goto(people);
  for (const [tab, list] of [
    [2, 'people-screen'],
    [4, 'rooms-screen'],
  ] as const) {
    await page.goto(`/office?id=${LARGE}&tab=${tab}`);
    await page.locator(`${list} li`).first().waitFor();
    const before = await worked(devtools);
    const time = await typing(page, `${list} input[type=search]`);
    const work = ((await worked(devtools)) - before) / LETTERS.length;
    tell(`A letter typed in ${list}`, { time, work }, MOST.typing);
  }
  // The first visit has the report made, which the next ones find.
  await opened(page, presence, 'presence-chart canvas');
  await page.waitForTimeout(8000);
  tell('A year of presence', await median(devtools, () => year(page, presence)), MOST.presence);
} finally {
  await browser.close();
  await platform.close();
  rmSync(dataDir, { recursive: true, force: true });
}
process.exit();

async function logIn(page: Page): Promise<void> {
  await page.goto(`/office?id=${LARGE}`);
  await page.getByRole('button', { name: 'Entrar ou criar conta' }).click();
  await page.getByLabel('E-mail', { exact: true }).fill('mateo@mundareu.example');
  await page.getByLabel('Senha', { exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
  await page.getByText('Administras la empresa').or(page.getByText('Você administra a empresa')).waitFor();
}

/** Milliseconds from the navigation until something stands on the screen. */
async function opened(page: Page, address: string, what: string): Promise<number> {
  await page.goto('/config.json');
  await page.goto(address, { waitUntil: 'commit' });
  return page.evaluate<number, string>(
    (selector) =>
      new Promise((resolve) => {
        const look = () =>
          document.querySelector(selector) ? resolve(performance.now()) : requestAnimationFrame(look);
        look();
      }),
    what,
  );
}

/** From choosing the days of a whole year until their lines are drawn, the page's own opening included. */
async function year(page: Page, address: string): Promise<number> {
  const opening = await opened(page, address, 'presence-chart canvas');
  const now = new Date();
  const day = (years: number) => `1/01/${now.getFullYear() + years}`;
  const fields = page.locator('presence-screen date-field input.input');
  await fields.nth(0).fill(day(-1));
  await fields.nth(1).fill(day(1));
  const drawing = await page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const before = document.querySelector('presence-chart canvas');
        const start = performance.now();
        document.querySelector<HTMLButtonElement>('presence-screen form [type=submit]')!.click();
        const look = () => {
          const now = document.querySelector('presence-chart canvas');
          if (now && now !== before) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  return opening + drawing;
}

/** The slowest of a few letters, from the key until the next picture. */
async function typing(page: Page, field: string): Promise<number> {
  return page.evaluate(
    async ([selector, texts]) => {
      const input = document.querySelector<HTMLInputElement>(selector)!;
      const times: number[] = [];
      for (const text of texts) {
        const start = performance.now();
        input.value = text;
        input.dispatchEvent(new Event('input', { bubbles: true }));
        await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
        times.push(performance.now() - start);
      }
      return times.sort((one, other) => one - other)[Math.floor(times.length * 0.75)]!;
    },
    [field, LETTERS] as const,
  );
}

/** Milliseconds by the clock, and those of them in which the page's thread was at work. */
interface Figure {
  time: number;
  work: number;
}

/** How long the page's thread has worked since the page was opened. */
async function worked(devtools: CDPSession): Promise<number> {
  const { metrics } = await devtools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
}

async function median(devtools: CDPSession, measure: () => Promise<number>): Promise<Figure> {
  const figures: Figure[] = [];
  for (let visit = 0; visit < VISITS; visit++)
    figures.push({ time: await measure(), work: await worked(devtools) });
  return figures.sort((one, other) => one.time - other.time)[Math.floor(VISITS / 2)]!;
}

function tell(what: string, { time, work }: Figure, most: number): void {
  const isBad = !(time <= most);
  if (isBad) process.exitCode = 1;
  console.log(
    `${what.padEnd(36)}${time.toFixed(0).padStart(6)} ms (at most ${most}${isBad ? ', MISSED' : ''}), of work ${work.toFixed(0)} ms`,
  );
}
