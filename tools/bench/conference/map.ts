import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { CDPSession, Page } from 'playwright-core';
import { GeoPoint } from '../../../server/contracts';
import { startPlatform } from '../../../server/platform';
import { createSeed } from '../../../server/seed';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { openBrowser } from '../browser';
import { tell } from './tell';

const PLOTS = Number(process.env['BENCH_PLOTS'] ?? 500);
const SECONDS = 8;
/** About a sixtieth of a second, in milliseconds. */
const MOST = 16.6;
const CENTRE = { lat: -22.9176, lng: -43.1822 };
/** In degrees: all of them lie in one picture. */
const APART = 0.00012;

/** The map is drawn about with several hundred plots in view. Drawing in software takes its own time, which is told apart. */
export async function measureMap(): Promise<void> {
  const dataDir = mkdtempSync(join(tmpdir(), 'bench-map-'));
  const settings = { host: '127.0.0.1', port: 0, documentPorts: 3, dataDir, demoPassword: 'mapa-da-praca' };
  const platform = await startPlatform(settings, createSeed);
  const browser = await openBrowser();
  try {
    await layOut(platform.platform.documents);
    const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
    await page.goto(
      `http://127.0.0.1:${platform.port}/map/${DEFAULT_WORLD}?lat=${CENTRE.lat}&lng=${CENTRE.lng}`,
    );
    await page.waitForFunction(
      (count) => document.querySelectorAll('#map .leaflet-image-layer').length >= count,
      PLOTS,
      { timeout: 120_000 },
    );
    const inView = await page.locator('#map .leaflet-image-layer').evaluateAll(
      (plots) =>
        plots.filter((plot) => {
          const { left, right, top, bottom } = plot.getBoundingClientRect();
          return right > 0 && bottom > 0 && left < innerWidth && top < innerHeight;
        }).length,
    );
    // The runner of these scripts marks functions with their names; the browser has no such helper.
    await page.evaluate('globalThis.__name = (made) => made');
    const session = await page.context().newCDPSession(page);
    await session.send('Performance.enable', { timeDomain: 'threadTicks' });
    const before = await timesOf(session);
    const frames = await drawAbout(page);
    const after = await timesOf(session);
    console.log(`The map is drawn about with ${inView} plots in view`);
    tell('Plots that are not in view', Math.max(0, PLOTS - inView), '', 0);
    tell('Scripts, styles and layout for a frame', ((after - before) * 1000) / frames, 'ms', MOST);
    tell('Frames a second, drawn in software', frames / SECONDS, '');
  } finally {
    await browser.close();
    await platform.close();
    rmSync(dataDir, { recursive: true, force: true });
  }
}

async function layOut(documents: { set(path: string, fields: object): Promise<void> }): Promise<void> {
  const columns = Math.ceil(Math.sqrt(PLOTS * 1.9));
  const rows = Math.ceil(PLOTS / columns);
  const plots = Array.from({ length: PLOTS }, (_, at) => {
    const id = `bench-${at}`;
    const latitude = CENTRE.lat + (Math.floor(at / columns) - rows / 2) * APART;
    const longitude = CENTRE.lng + ((at % columns) - columns / 2) * APART;
    const plot = { id, room: id, name: `Lote ${at}`, price: 10, owner: '', icon: '/assets/items/plant.webp' };
    return documents.set(`maps/${DEFAULT_WORLD}/locations/${id}`, {
      ...plot,
      location: new GeoPoint(latitude, longitude),
    });
  });
  await Promise.all(plots);
}

/** Seconds of the page’s own thread that went into running scripts and into finding out where everything is. */
async function timesOf(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  const wanted = ['ScriptDuration', 'LayoutDuration', 'RecalcStyleDuration'];
  return metrics.reduce((sum, { name, value }) => sum + (wanted.includes(name) ? value : 0), 0);
}

/** Draws the map round in a circle with the mouse; answers with how many frames there were. */
async function drawAbout(page: Page): Promise<number> {
  const counted = page.evaluate(
    (milliseconds) =>
      new Promise<number>((resolve) => {
        const end = performance.now() + milliseconds;
        let frames = 0;
        const next = (now: number) => (now < end ? (frames++, requestAnimationFrame(next)) : resolve(frames));
        requestAnimationFrame(next);
      }),
    SECONDS * 1000,
  );
  let isOver = false;
  void counted.finally(() => (isOver = true));
  await page.mouse.move(640, 330);
  await page.mouse.down();
  for (let step = 0; !isOver; step += 1)
    await page.mouse.move(640 + 110 * Math.sin(step / 12), 330 + 80 * Math.cos(step / 12));
  await page.mouse.up();
  return counted;
}
