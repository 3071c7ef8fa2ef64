/*
 * Enters the default room once, plants a listener for the next load, and reloads. The world's
 * frame must have announced its character before the shell's screen element existed, and the same
 * frame must sit in that screen afterwards.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { Visitor } from '../support/world';

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

interface Marked extends Window {
  wasDrawnFirst?: boolean;
}

test('whoever comes again sees the world before the shell begins, which goes on with the same page', async () => {
  const visitor = await Visitor.enter(site, DEFAULT_ROOM);
  const { page } = visitor;
  await page.addInitScript(() => {
    // Init scripts run in frames too, and the listener belongs in the top page.
    if (window.parent !== window) return;
    window.addEventListener('characterDone', () => {
      const frame = document.querySelector<HTMLIFrameElement>('#gameFrame')!;
      // The first event decides: ??= keeps its answer when another event follows.
      (frame.contentWindow as Marked).wasDrawnFirst ??= !document.querySelector('world-screen');
    });
  });
  await visitor.reload();
  expect(await visitor.world().evaluate(() => (window as Marked).wasDrawnFirst)).toBe(true);
  expect(await page.locator('world-screen #gameFrame').count()).toBe(1);
  expect(await page.locator('#goingTo').count()).toBe(0);
});
