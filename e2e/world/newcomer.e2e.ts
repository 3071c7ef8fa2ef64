/*
 * Checks what a first visit depends on: the line, which decides where the hint about walking
 * appears, and the graphics card, which decides whether edges are smoothed. Both tests open
 * `/config.json` first, so that the network or the WebGL answers are already changed when the
 * world loads.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { visit } from '../support/visit';
import { Visitor } from '../support/world';

const PLAZA = `/gameevent/${DEFAULT_WORLD}?room=${DEFAULT_ROOM}`;
const SCREEN = { width: 400, height: 260 };

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

test.each([
  { line: 'a slow line', latency: 300, tells: (page: Page) => page.locator('world-cover') },
  {
    line: 'a quick line',
    latency: 0,
    tells: (page: Page) => page.frameLocator('#gameFrame').locator('.toast'),
  },
])('over $line newcomers are told how one walks, and arrive', async ({ latency, tells }) => {
  const page = await visit(site, '/config.json', SCREEN);
  const line = await page.context().newCDPSession(page);
  // In this protocol -1 means no limit on throughput, so latency alone tells the two cases apart.
  const speed = { downloadThroughput: -1, uploadThroughput: -1 };
  await line.send('Network.emulateNetworkConditions', { offline: false, latency, ...speed });
  // Returns as soon as the navigation is committed. Waiting for the full load could miss a hint
  // that shows only while the world is loading.
  await page.goto(PLAZA, { waitUntil: 'commit' });
  await tells(page).filter({ hasText: 'Ande com as setas' }).waitFor();
  await Visitor.follow(page);
});

test.each([
  { drawnBy: 'ANGLE (Mesa, llvmpipe (LLVM 15.0.7, 256 bits), OpenGL 4.5)', isSmooth: false },
  { drawnBy: 'ANGLE (Intel, Mesa Intel(R) UHD Graphics 620 (KBL GT2), OpenGL 4.6)', isSmooth: true },
])('the world has smooth edges: $isSmooth, by $drawnBy', async ({ drawnBy, isSmooth }) => {
  const page = await visit(site, '/config.json', SCREEN);
  // An init script runs before the scripts of the page and of its frames, and again after a
  // reload, so the made-up card holds for both checks. Other parameters still get their real
  // answers.
  await page.addInitScript((name) => {
    const { getParameter } = WebGL2RenderingContext.prototype;
    const UNMASKED_RENDERER = 0x9246;
    WebGL2RenderingContext.prototype.getParameter = function (which) {
      return which === UNMASKED_RENDERER ? name : (getParameter.call(this, which) as unknown);
    };
  }, drawnBy);
  const visitor = await Visitor.enter(site, DEFAULT_ROOM, page);
  const edges = () => {
    // Asked again for the same kind of context, a canvas returns the one it already has, so these
    // are the attributes the world chose.
    const card = document.querySelector<HTMLCanvasElement>('#css canvas')!.getContext('webgl2')!;
    // A lost context has null for attributes, so it is ruled out first and counts as not smooth.
    return !card.isContextLost() && card.getContextAttributes()!.antialias;
  };
  expect(await visitor.world().evaluate(edges)).toBe(isSmooth);
  // The card is known by now.
  await visitor.reload();
  expect(await visitor.world().evaluate(edges)).toBe(isSmooth);
});
