/**
 * `npm run bench:tour`: makes a place for the feed out of ten 360-degree pictures of 8,000 by 4,000 pixels, as somebody
 * does who drops them there. Fails when it takes too long, or holds the page up. Build the pages first (`npm run build`).
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { startPlatform } from '../../server/platform';
import { createSeed } from '../../server/seed';
import { openBrowser } from './browser';
import { longestTask, workOfThreads } from './trace';

const PICTURES = Number(process.env['BENCH_PICTURES'] ?? 10);
const PASSWORD = 'dez-fotos';
const MOST = { seconds: 20, blocked: 100 } as const;

async function logIn(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Entrar ou criar conta', exact: true }).click();
  await page.getByLabel('E-mail', { exact: true }).fill('beatriz@mundareu.example');
  await page.getByLabel('Senha', { exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
  await page.waitForURL('**/game');
}

/** The plaza, as large as good cameras take it. */
function dropPictures(page: Page): Promise<void> {
  return page.evaluate(async (count) => {
    const plaza = await createImageBitmap(
      await (await fetch('/assets/rooms/plaza/fountain-4096.webp')).blob(),
    );
    const canvas = new OffscreenCanvas(8000, 4000);
    canvas.getContext('2d')!.drawImage(plaza, 0, 0, 8000, 4000);
    const picture = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.92 });
    const files = new DataTransfer();
    for (let i = 1; i <= count; i++) files.items.add(new File([picture], `plaza ${i}.jpg`));
    const field = document.querySelector<HTMLInputElement>('#background2dMultipleUploader')!;
    field.files = files.files;
    field.dispatchEvent(new Event('change', { bubbles: true }));
  }, PICTURES);
}

/** Processor time of the whole browser, in seconds: on a busy computer it tells more than the clock. */
async function browserTime(): Promise<number> {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  await session.detach();
  return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
}

const dataDir = mkdtempSync(join(tmpdir(), 'bench-tour-'));
const platform = await startPlatform(
  { host: '127.0.0.1', port: 0, documentPorts: 3, dataDir, demoPassword: PASSWORD },
  createSeed,
);
const browser = await openBrowser();
try {
  const context = await browser.newContext({
    locale: 'pt-BR',
    baseURL: `http://127.0.0.1:${platform.port}`,
    viewport: { width: 1280, height: 800 },
  });
  const page = await context.newPage();
  page.setDefaultTimeout(120_000);
  await page.goto('/');
  await logIn(page);
  await page.goto('/social');
  // The world above the feed comes after its cards, and what it takes to open is another matter.
  await page.waitForFunction(() => window.frames[0]?.worldClient?.things.areShown);
  await page.locator('world-cover').waitFor({ state: 'detached' });
  await page.getByRole('tab', { name: 'Criar um lugar' }).click();
  await dropPictures(page);
  await page.getByLabel('Dê um nome para a sua imagem').fill('Dez cantos');
  await page.getByLabel('Dê uma descrição para a sua imagem').fill('Todos iguais');
  await page.getByText(`${PICTURES} cantos`).waitFor();
  await browser.startTracing(page, { categories: ['toplevel'] });
  const [start, before] = [performance.now(), await browserTime()];
  await page.getByRole('button', { name: 'Criar e entrar' }).click();
  await page.getByText('Imagens Processadas').waitFor();
  const seconds = (performance.now() - start) / 1000;
  const worked = (await browserTime()) - before;
  const trace = await browser.stopTracing();
  const blocked = longestTask(trace);
  const tell = (what: string, value: string, isBad: boolean, most: string) => {
    if (isBad) process.exitCode = 1;
    console.log(`${what.padEnd(40)}${value} (at most ${most}${isBad ? ', MISSED' : ''})`);
  };
  tell(
    `From ${PICTURES} pictures to a place`,
    `${seconds.toFixed(1)} s`,
    seconds > MOST.seconds,
    `${MOST.seconds}`,
  );
  tell(
    'The page held up, at the longest',
    `${blocked.toFixed(0)} ms`,
    blocked > MOST.blocked,
    `${MOST.blocked}`,
  );
  console.log(`${'Processor time of the browser'.padEnd(40)}${worked.toFixed(1)} s`);
  for (const [thread, time] of workOfThreads(trace))
    console.log(`${`  ${thread}`.padEnd(40)}${time.toFixed(1)} s`);
} finally {
  await browser.close();
  await platform.close();
  rmSync(dataDir, { recursive: true });
}
