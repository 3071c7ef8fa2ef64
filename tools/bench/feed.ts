/**
 * `npm run bench:feed`: scrolls through a feed of a thousand places. Fails when the page gets stuck, grows without end,
 * or fetches pictures that nobody comes near. Build the pages first (`npm run build`).
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startPlatform } from '../../server/platform';
import { createSeed } from '../../server/seed';
import { openBrowser } from './browser';
import { longestTask } from './trace';

const PLACES = 1000;
const MOST = { blocked: 100, elements: 8000, atFirst: 40 } as const;

const dataDir = mkdtempSync(join(tmpdir(), 'bench-feed-'));
const platform = await startPlatform(
  { host: '127.0.0.1', port: 0, documentPorts: 3, dataDir, demoPassword: 'mil-lugares' },
  createSeed,
);
const browser = await openBrowser();
try {
  const { documents } = platform.platform;
  const present = [...(await documents.list('social-rooms')).values()];
  const first = Date.now() - PLACES;
  for (let place = 0; place < PLACES; place++) {
    const model = present[place % present.length]!;
    const id = String(first + place);
    const photo = `${String(model.photo)}?${place}`;
    await documents.set(`social-rooms/${id}`, { ...model, id, photo, name: `Lugar ${place}` });
  }
  const context = await browser.newContext({
    locale: 'pt-BR',
    baseURL: `http://127.0.0.1:${platform.port}`,
    viewport: { width: 1280, height: 800 },
  });
  const page = await context.newPage();
  page.setDefaultTimeout(120_000);
  let pictures = 0;
  page.on('request', (request) => {
    if (/\?\d+$/.test(request.url())) pictures++;
  });
  await page.goto('/social');
  await page.locator('world-cover').waitFor({ state: 'detached' });
  await page.locator('entry-card').first().waitFor();
  // What the world above fetches after its first picture is another matter.
  await page.waitForTimeout(8000);
  const atFirst = pictures;
  await page.mouse.move(640, 600);
  await browser.startTracing(page, { categories: ['toplevel'] });
  let elements = 0;
  // Not by its role: finding those has every card laid out, which would count as the page's own work.
  const last = `.cards > li:nth-child(${PLACES + present.length}) entry-card`;
  const isAtEnd = () => page.evaluate((card) => document.querySelector(card) !== null, last);
  for (let turn = 0; turn < 400; turn++) {
    await page.mouse.wheel(0, 1000);
    await page.waitForTimeout(60);
    // Seldom: each question holds the page up itself.
    if (turn % 20) continue;
    elements = Math.max(elements, await page.evaluate(() => document.querySelectorAll('*').length));
    if (await isAtEnd()) break;
  }
  const blocked = longestTask(await browser.stopTracing());
  if (!(await isAtEnd())) throw new Error('The end of the feed was never reached.');
  const tell = (what: string, value: number, most: number) => {
    if (value > most) process.exitCode = 1;
    console.log(`${what.padEnd(44)}${value.toFixed(0)} (at most ${most}${value > most ? ', MISSED' : ''})`);
  };
  tell('Pictures fetched before one scrolls', atFirst, MOST.atFirst);
  tell('Pictures fetched all the way down', pictures, PLACES);
  tell('Elements on the page, at the most', elements, MOST.elements);
  tell('The page held up, at the longest (ms)', blocked, MOST.blocked);
} finally {
  await browser.close();
  await platform.close();
  rmSync(dataDir, { recursive: true });
}
