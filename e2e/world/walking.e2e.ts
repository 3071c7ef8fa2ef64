import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { Visitor } from '../support/world';

declare const worldClient: Client;

const PLAZA = '1644803653158';
const WORKSHOP = '1644803653160';
const wait = { timeout: 30_000 };

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Waits until the room stands and the user in it. */
async function arrive(page: Page): Promise<void> {
  await page.locator('#loader-overlay.done').waitFor({ state: 'attached', timeout: 90_000 });
  await page.waitForFunction(() => worldClient.people.self);
}

test('who walks straight for two seconds stands in the same place for everybody', async () => {
  const [ana, ben] = await Promise.all([Visitor.enter(site, WORKSHOP), Visitor.enter(site, WORKSHOP)]);
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();
  const from = await ben.place();
  await ben.page.locator('#gameFrame').focus();
  await ben.page.keyboard.down('ArrowUp');
  await ben.page.waitForTimeout(2000);
  await ben.page.keyboard.up('ArrowUp');
  // A busy computer takes the key late.
  await expect.poll(() => ben.walks(), wait).toBe(false);
  const { x, y } = await ben.place();
  expect(Math.hypot(x - from.x, y - from.y)).toBeGreaterThan(0.5);
  await expect
    .poll(() => ana.sees(ben), wait)
    .toMatchObject({ x: expect.closeTo(x, 2), y: expect.closeTo(y, 2) });
});

test('the floor leads into the café and ends at the edge of the square', async () => {
  const page = await site.visitor(`/gamephoto.html?room=${PLAZA}`, { width: 320, height: 200 });
  await arrive(page);
  await page.evaluate(() => {
    worldClient.pose.jump(0, 19, 0);
    worldClient.view.cameraAngleX = Math.PI;
  });
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.pose.at.y), wait).toBeGreaterThan(19.5);
  await page.waitForTimeout(1500);
  await page.keyboard.up('ArrowUp');
  expect(await page.evaluate(() => worldClient.pose.at.y)).toBeLessThan(20.1);

  await page.evaluate(() => {
    worldClient.pose.jump(7.5, -18.5, 0);
    worldClient.view.cameraAngleX = 0;
  });
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.visit.mySpace), wait).toBe(1);
  await page.keyboard.up('ArrowUp');
});

test('a room without its model can be walked in', async () => {
  const page = await site.visitor('/outbox', { width: 320, height: 200 });
  await page.route('**/room.glb', (route) => route.fulfill({ status: 404 }));
  await page.goto(`/gamephoto.html?room=${WORKSHOP}`);
  await arrive(page);
  const from = await page.evaluate(() => worldClient.pose.at.y);
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.pose.at.y), wait).toBeLessThan(from - 1);
  await page.keyboard.up('ArrowUp');
});
