import { openBrowser } from './browser';

/** Pages that people see before they walk in. */
const SITES: readonly [name: string, path: string][] = [
  ['A company’s site', '/landing?id=praca&lid=praca'],
  ['A public page', '/turismo.html'],
];

export interface SiteVisit {
  name: string;
  /** All that had travelled until the first picture was seen, in kilobytes. */
  weight: number;
  requests: number;
  seconds: number;
}

/** Runs in the page: resolves with its first picture and the moment at which that has been painted. */
const FIRST_PICTURE = `new Promise((resolve, reject) => {
  const look = () => {
    const picture = [...document.images].find((image) => image.fetchPriority === 'high');
    if (!picture?.currentSrc || !picture.complete) setTimeout(look, 10);
    else if (!picture.naturalWidth) reject(new Error('The first picture is missing: ' + picture.currentSrc));
    else
      requestAnimationFrame(() =>
        requestAnimationFrame(() => resolve({ address: picture.currentSrc, milliseconds: performance.now() })),
      );
  };
  look();
})`;

/** What a first visit costs, each in a fresh browser. */
export async function visitSites(web: string): Promise<SiteVisit[]> {
  const visits: SiteVisit[] = [];
  for (const [name, path] of SITES) {
    const browser = await openBrowser();
    const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
    const loads: { address: string; bytes: Promise<number> }[] = [];
    page.on('requestfinished', (request) => {
      const bytes = request.sizes().then((sizes) => sizes.responseBodySize + sizes.responseHeadersSize);
      loads.push({ address: request.url(), bytes });
    });
    await page.goto(web + path, { waitUntil: 'commit' });
    const { address, milliseconds } = await page.evaluate<{ address: string; milliseconds: number }>(
      FIRST_PICTURE,
    );
    // What came after the picture was not in its way.
    const before = loads.slice(0, loads.findIndex((load) => load.address === address) + 1);
    const bytes = await Promise.all(before.map((load) => load.bytes));
    visits.push({
      name,
      weight: bytes.reduce((sum, each) => sum + each, 0) / 1024,
      requests: bytes.length,
      seconds: milliseconds / 1000,
    });
    await browser.close();
  }
  return visits;
}
