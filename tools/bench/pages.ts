import type { Browser, BrowserContextOptions } from 'playwright-core';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { openBrowser } from './browser';

interface MeasuredPage {
  name: string;
  path: string;
  /** What people have come for; where there is none it is the page's first picture. */
  shows?: string;
  /** Only people of the company see it. */
  isInside?: true;
  /** Kilobytes and requests until then. */
  most: readonly [weight: number, requests: number];
}

const event = `${DEFAULT_WORLD}?evt=dia-aberto`;
export const PAGES: readonly MeasuredPage[] = [
  { name: 'A company’s site', path: '/landing?id=praca&lid=praca', most: [300, 15] },
  { name: 'A public page', path: '/turismo.html', most: [300, 15] },
  { name: 'The feed', path: '/social', shows: 'entry-card', most: [1000, 45] },
  { name: 'An event', path: `/eventdashboard/${event}`, shows: '[activity-card]', most: [1000, 45] },
  {
    name: 'Its map',
    path: `/map/${DEFAULT_WORLD}?lat=-22.9176&lng=-43.1822`,
    shows: '#map.leaflet-container',
    most: [1000, 45],
  },
  {
    name: 'An office',
    path: '/office?id=feitoamao&tab=2',
    shows: 'people-screen li',
    isInside: true,
    most: [1000, 45],
  },
  { name: 'A wheel of dares', path: '/roleta.html', shows: '.roulette *', most: [400, 20] },
  { name: 'Cups to throw at', path: '/beercups.html', shows: '.table .cup', most: [400, 20] },
  // The canvas is there from the start; the hint comes with the track.
  { name: 'The race', path: '/gamerace.html?room=1644803653201', shows: '#hint.seen', most: [1000, 45] },
];

export interface PageVisit {
  /** All that had travelled until then, in kilobytes. */
  weight: number;
  requests: number;
  seconds: number;
}

const PATIENCE = 60_000;

/** Runs in the page: resolves with the moment at which what it is visited for has been painted, and with a picture's address. */
const seen = (selector = '') => `new Promise((resolve, reject) => {
  const find = () => {
    if (${JSON.stringify(selector)}) return document.querySelector(${JSON.stringify(selector)});
    const picture = [...document.images].find((image) => image.fetchPriority === 'high');
    if (!picture?.currentSrc || !picture.complete) return undefined;
    if (!picture.naturalWidth) reject(new Error('The first picture is missing: ' + picture.currentSrc));
    return picture;
  };
  const look = () => {
    const found = find();
    if (found)
      requestAnimationFrame(() =>
        requestAnimationFrame(() => resolve({ milliseconds: performance.now(), picture: found.currentSrc })),
      );
    else if (performance.now() < ${PATIENCE}) setTimeout(look, 10);
    else reject(new Error('Nothing of it is seen.'));
  };
  look();
})`;

/** What first visits to each of them cost, each in a fresh browser. */
export async function* visitPages(
  web: string,
  password: string,
  pages: readonly MeasuredPage[],
  times: number,
): AsyncGenerator<[MeasuredPage, PageVisit[]]> {
  for (const page of pages) {
    const insider = page.isInside && (await signedIn(web, password));
    const visits: PageVisit[] = [];
    while (visits.length < times) {
      const browser = await openBrowser();
      try {
        visits.push(await visit(browser, web, page, insider));
      } finally {
        await browser.close();
      }
    }
    yield [page, visits];
  }
}

async function visit(
  browser: Browser,
  web: string,
  { path, shows }: MeasuredPage,
  storageState: BrowserContextOptions['storageState'],
): Promise<PageVisit> {
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 }, storageState });
  const loads: Promise<{ address: string; end: number; bytes: number }>[] = [];
  page.on('requestfinished', (request) => {
    if (request.url().startsWith('blob:')) return;
    const { startTime, responseEnd } = request.timing();
    loads.push(
      request.sizes().then(({ responseBodySize, responseHeadersSize }) => ({
        address: request.url(),
        end: startTime + responseEnd,
        bytes: responseBodySize < 0 ? -1 : responseBodySize + responseHeadersSize,
      })),
    );
  });
  await page.goto(web + path, { waitUntil: 'commit' });
  const { milliseconds, picture } = await page.evaluate<{ milliseconds: number; picture?: string }>(
    seen(shows),
  );
  const painted = milliseconds + (await page.evaluate<number>('performance.timeOrigin'));
  const all = await Promise.all(loads);
  // What came after the picture was not in its way.
  const there = all.find(({ address }) => address === picture)?.end ?? painted;
  const before = all.filter(({ end, bytes }) => end <= there && bytes >= 0);
  return {
    weight: before.reduce((sum, { bytes }) => sum + bytes, 0) / 1024,
    requests: before.length,
    seconds: milliseconds / 1000,
  };
}

/** What a browser keeps of somebody who runs a company, without the files that it has fetched. */
async function signedIn(web: string, password: string): Promise<BrowserContextOptions['storageState']> {
  const browser = await openBrowser();
  try {
    const page = await browser.newPage({ locale: 'pt-BR' });
    await page.goto(`${web}/office?id=feitoamao`);
    await page.getByRole('button', { name: 'Entrar ou criar conta' }).click();
    await page.getByLabel('E-mail', { exact: true }).fill('mateo@mundareu.example');
    await page.getByLabel('Senha', { exact: true }).fill(password);
    await page.keyboard.press('Enter');
    await page.locator('company-screen').waitFor();
    // Strangers see that screen too.
    await page.waitForFunction(() => localStorage.getItem('instagramUser'));
    return await page.context().storageState({ indexedDB: true });
  } finally {
    await browser.close();
  }
}
