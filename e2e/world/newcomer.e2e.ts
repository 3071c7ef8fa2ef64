import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { visit } from '../support/visit';
import { Visitor } from '../support/world';

const PLAZA = `/gameevent/${DEFAULT_WORLD}?room=${DEFAULT_ROOM}`;
const HOW_TO_WALK = 'Ande com as setas';

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

test.each([
  { line: 'a slow line', latency: 300, says: 'world-cover' },
  { line: 'a quick line', latency: 0, says: 'iframe' },
])('over $line newcomers are told how one walks, and arrive', async ({ latency, says }) => {
  const page = await visit(site, '/config.json', { width: 400, height: 260 });
  const line = await page.context().newCDPSession(page);
  const speed = { downloadThroughput: -1, uploadThroughput: -1 };
  await line.send('Network.emulateNetworkConditions', { offline: false, latency, ...speed });
  await page.goto(PLAZA, { waitUntil: 'commit' });
  const place = says === 'iframe' ? page.frameLocator('#gameFrame').locator('.toast') : page.locator(says);
  await place.filter({ hasText: HOW_TO_WALK }).waitFor();
  await Visitor.follow(page);
});

test.each([
  { drawnBy: 'ANGLE (Mesa, llvmpipe (LLVM 15.0.7, 256 bits), OpenGL 4.5)', isSmooth: false },
  { drawnBy: 'ANGLE (Intel, Mesa Intel(R) UHD Graphics 620 (KBL GT2), OpenGL 4.6)', isSmooth: true },
])('the world has smooth edges: $isSmooth, by $drawnBy', async ({ drawnBy, isSmooth }) => {
  const page = await visit(site, '/config.json', { width: 400, height: 260 });
  await page.addInitScript((name) => {
    const { getParameter } = WebGL2RenderingContext.prototype;
    const UNMASKED_RENDERER = 0x9246;
    WebGL2RenderingContext.prototype.getParameter = function (which) {
      return which === UNMASKED_RENDERER ? name : (getParameter.call(this, which) as unknown);
    };
  }, drawnBy);
  const visitor = await Visitor.enter(site, DEFAULT_ROOM, page);
  const edges = () => {
    const card = document.querySelector<HTMLCanvasElement>('#css canvas')!.getContext('webgl2')!;
    return !card.isContextLost() && card.getContextAttributes()!.antialias;
  };
  expect(await visitor.world().evaluate(edges)).toBe(isSmooth);
  // The card is known by now.
  await visitor.reload();
  expect(await visitor.world().evaluate(edges)).toBe(isSmooth);
});
