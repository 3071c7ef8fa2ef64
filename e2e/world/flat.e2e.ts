import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, type Site } from '../support/site';
import { wait } from '../support/visit';
import { Visitor } from '../support/world';

const BOARD = '1644803653161';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('two people meet in a room of tiles, one walks, and both see the same place until one leaves', async () => {
  const [ana, ben] = await Promise.all([Visitor.enter(site, BOARD), Visitor.enter(site, BOARD)]);
  await expect.poll(() => ana.seesFigure(ben), wait).toBeDefined();
  await expect.poll(() => ben.seesFigure(ana), wait).toBeDefined();
  const from = await ben.place();
  await ben.walk(1);
  await expect.poll(() => ben.walks(), wait).toBe(false);
  const { x, y } = await ben.place();
  expect(Math.hypot(x - from.x, y - from.y)).toBeGreaterThan(1);
  const there = { x: expect.closeTo(x, 2), y: expect.closeTo(y, 2) };
  await expect.poll(() => ana.seesFigure(ben), wait).toEqual(there);
  // Presence, which leads people to each other, says the same.
  await expect.poll(() => ana.sees(ben), wait).toMatchObject(there);
  await ben.page.context().close();
  await expect.poll(() => ana.seesFigure(ben), wait).toBeUndefined();
});
