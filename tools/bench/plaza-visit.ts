import type { BrowserContext, BrowserContextOptions } from 'playwright-core';
import { openBrowser } from './browser';

/** What somebody visits with. */
export interface Device {
  screen: BrowserContextOptions;
  /** Bytes a second, and milliseconds there and back. */
  line?: { speed: number; latency: number };
  /** How many times slower than this computer it thinks. */
  slower?: number;
}

export const DESKTOP: Device = { screen: { viewport: { width: 1280, height: 720 } } };
/** A cheap one, away from home. */
export const PHONE: Device = {
  screen: { viewport: { width: 360, height: 740 }, deviceScaleFactor: 2, isMobile: true, hasTouch: true },
  line: { speed: 1_600_000 / 8, latency: 150 },
  slower: 4,
};

/** What a visit to the plaza costs, from the navigation on. */
export interface Visit {
  /** Seconds until the ground is seen, and until the figure has moved. */
  picture: number;
  step: number;
  /** What had travelled before the first step: scripts in kilobytes, everything in megabytes. */
  script: number;
  total: number;
  requests: number;
}

/**
 * Runs in every frame. The page's own window tells when the cover is gone, and the frame with the figure when that has
 * moved: both in the time of the clock, which they share. What counts is when that reaches the screen, which without a
 * graphics card is long after a page has asked for it. The browser tells it of a dot that is painted along with it.
 */
const WATCH = `{
  const seen = (window.seen = {});
  const dots = { picture: new Image(), step: new Image() };
  for (const [name, dot] of Object.entries(dots)) {
    dot.src = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';
    dot.style = 'position: fixed; top: 0; left: 0; z-index: 9999';
    dot.setAttribute('elementtiming', name);
  }
  const mark = (name) => dots[name].isConnected || document.body.append(dots[name]);
  new PerformanceObserver((news) => {
    for (const { identifier, renderTime } of news.getEntries()) seen[identifier] ??= performance.timeOrigin + renderTime;
  }).observe({ type: 'element' });
  let isDrawn = false;
  const lookForCovers = () => {
    const isOpen = isDrawn || document.querySelector('#loader-overlay.done');
    if (isOpen && !document.querySelector('world-cover, #goingTo')) mark('picture');
  };
  new MutationObserver(lookForCovers).observe(document, { childList: true, subtree: true });
  addEventListener('characterDone', () => {
    isDrawn = true;
    setTimeout(lookForCovers);
  });
  const look = () => {
    const at = window.worldClient?.visit.placed && window.worldClient.pose.at;
    if (!at) return;
    seen.from ??= { x: at.x, y: at.y };
    if (Math.hypot(at.x - seen.from.x, at.y - seen.from.y) > 0.02) mark('step');
  };
  const askForFrame = requestAnimationFrame;
  window.requestAnimationFrame = (draw) => askForFrame((time) => (draw(time), look()));
}`;
const TELLS = `new Promise((resolve) => {
  const look = () => (window.seen.picture ? resolve(window.seen.picture) : setTimeout(look, 5));
  look();
})`;
const PATIENCE = 60_000;
/** Milliseconds after which a key that is held is told again. */
const KEY_REPEATS = 30;
/** Nobody leaves with their first step, and the page keeps what a second visit needs only after it. */
const STAYS = 1000;

/** Goes to an address and walks on as soon as the ground is seen, as somebody does who holds the key down. */
async function visit(context: BrowserContext, address: string, { line, slower }: Device): Promise<Visit> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  const loads: Promise<{ end: number; isScript: boolean; bytes: number }>[] = [];
  page.on('requestfinished', (request) => {
    const { startTime, responseEnd } = request.timing();
    const isScript = request.resourceType() === 'script' || /\.js(\?|$)/.test(request.url());
    if (request.url().startsWith('blob:')) return;
    const size = request.sizes().then(({ responseBodySize }) => responseBodySize);
    const load = size.then((bytes) => ({ end: startTime + responseEnd, isScript, bytes }));
    loads.push(load.catch(() => ({ end: Infinity, isScript, bytes: 0 })));
  });
  // The browser's own start isn't the visit's.
  await page.waitForTimeout(1500);
  if (line)
    await session.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: line.latency,
      downloadThroughput: line.speed,
      uploadThroughput: line.speed,
    });
  if (slower) await session.send('Emulation.setCPUThrottlingRate', { rate: slower });
  await page.goto(address, { waitUntil: 'commit' });
  const start = await page.evaluate<number>('performance.timeOrigin');
  const picture = await page.evaluate<number>(TELLS);
  let step: number | undefined;
  for (const until = Date.now() + PATIENCE; !step && Date.now() < until;) {
    await page.keyboard.down('ArrowUp');
    await page.waitForTimeout(KEY_REPEATS);
    const moved = page.frames().map((frame) => frame.evaluate<number | undefined>('window.seen?.step'));
    step = (await Promise.all(moved.map((each) => each.catch(() => undefined)))).find(Boolean);
  }
  await page.waitForTimeout(STAYS);
  await page.keyboard.up('ArrowUp');
  if (!step) throw new Error('Nobody can walk there.');
  // What the browser had kept, it tells as less than nothing.
  const before = (await Promise.all(loads)).filter(({ end, bytes }) => end <= step && bytes >= 0);
  const sum = (some: typeof before) => some.reduce((total, { bytes }) => total + bytes, 0);
  await page.close();
  return {
    picture: (picture - start) / 1000,
    step: (step - start) / 1000,
    requests: before.length,
    script: sum(before.filter(({ isScript }) => isScript)) / 1024,
    total: sum(before) / 1024 / 1024,
  };
}

/** A first visit in a fresh browser, and a second one in the same. */
export async function visitTwice(address: string, device: Device): Promise<[Visit, Visit]> {
  const browser = await openBrowser();
  try {
    const context = await browser.newContext(device.screen);
    await context.addInitScript(WATCH);
    return [await visit(context, address, device), await visit(context, address, device)];
  } finally {
    await browser.close();
  }
}
