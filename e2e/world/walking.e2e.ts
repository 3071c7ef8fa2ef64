import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

const PLAZA = '1644803653158';
const WORKSHOP = '1644803653160';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Waits until the room stands and the user in it. */
async function arrive(page: Page): Promise<void> {
  await page.locator('#loader-overlay.done').waitFor({ state: 'attached', timeout: PATIENCE });
  await page.waitForFunction(() => worldClient.people.self);
}

test('who has walked straight ahead stands in the same place for everybody', async () => {
  const [ana, ben] = await Promise.all([Visitor.enter(site, WORKSHOP), Visitor.enter(site, WORKSHOP)]);
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();
  await ben.walk(2);
  // A busy computer takes the key late.
  await expect.poll(() => ben.walks(), wait).toBe(false);
  const { x, y } = await ben.place();
  await expect
    .poll(() => ana.sees(ben), wait)
    .toMatchObject({ x: expect.closeTo(x, 2), y: expect.closeTo(y, 2) });
});

test('the floor leads into the café and ends at the edge of the square', async () => {
  const page = await visit(site, `/gamephoto.html?room=${PLAZA}`, { width: 320, height: 200 });
  await arrive(page);
  await page.evaluate(() => {
    worldClient.pose.jump(0, 19, 0);
    worldClient.view.cameraAngleX = Math.PI;
  });
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.pose.at.y), wait).toBeGreaterThan(19.5);
  // Long enough to walk far past the edge.
  const steps = await page.evaluate(() => worldClient.engine.steps);
  await page.waitForFunction((before) => worldClient.engine.steps > before + 60, steps);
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
  const page = await visit(site, '/outbox', { width: 320, height: 200 });
  await page.route('**/room.glb', (route) => route.fulfill({ status: 404 }));
  await page.goto(`/gamephoto.html?room=${WORKSHOP}`);
  await arrive(page);
  const from = await page.evaluate(() => worldClient.pose.at.y);
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.pose.at.y), wait).toBeLessThan(from - 1);
  await page.keyboard.up('ArrowUp');
});
