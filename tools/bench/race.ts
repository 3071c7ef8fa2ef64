/**
 * `npm run bench:race`: what a frame of the race costs, a step and the whole picture with 20 cars, drawn without a
 * graphics card. Fails when it is too much. With a folder's name it leaves a picture there.
 */
import { readFile, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';

const MOST = 4;
const SIZE = { width: 1440, height: 900 };
const ROUNDS = 5;
const FRAMES = 600;
/** Until the browser has got used to the work, and the car to its speed. */
const WARM = 300;
const SITE = 'http://race.test';

const file = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const bundle = await build({
  entryPoints: [file('race-page.ts')],
  bundle: true,
  write: false,
  format: 'iife',
  minify: true,
});
const html = `<!doctype html><style>body{margin:0}</style><canvas></canvas><script>${bundle.outputFiles[0]!.text}</script>`;

/** Without a graphics card, everything is drawn by the page's own thread, and its time is the frame's whole cost. */
const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium' });
const costs: number[] = [];
try {
  const page = await browser.newPage({ viewport: SIZE });
  page.on('pageerror', (error) => console.error(error));
  await page.route(`${SITE}/**`, async (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname === '/') await route.fulfill({ contentType: 'text/html', body: html });
    else await route.fulfill({ body: await readFile(file(`../../assets/public/${pathname.slice(8)}`)) });
  });
  const devtools = await page.context().newCDPSession(page);
  // Time that the thread has worked: what else the computer does meanwhile doesn't count.
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const worked = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
  };
  const drive = (frames: number) =>
    page.evaluate(([count, size]) => window.race(count, size), [frames, SIZE] as const);
  for (let round = 0; round < ROUNDS; round++) {
    await page.goto(SITE);
    await page.waitForSelector('[data-ready]');
    await drive(WARM);
    const before = await worked();
    await drive(FRAMES);
    costs.push(((await worked()) - before) / FRAMES);
    const folder = process.argv[2];
    if (folder) await writeFile(`${folder}/race.png`, await page.screenshot());
  }
} finally {
  await browser.close();
}

// Every round is the same race: what one takes longer than another, the computer has done beside it.
const cost = Math.min(...costs);
const isBad = cost > MOST;
if (isBad) process.exitCode = 1;
console.log(
  `A frame of the race, ${SIZE.width} by ${SIZE.height} with 20 cars: ${cost.toFixed(2)} ms (at most ${MOST}${isBad ? ', MISSED' : ''})`,
);
