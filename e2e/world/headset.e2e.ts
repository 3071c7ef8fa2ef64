import { readFileSync } from 'node:fs';
import type { XRDevice } from 'iwer';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';

declare const worldClient: Client;
declare const device: XRDevice;

const emulator = readFileSync(new URL('../../node_modules/iwer/build/iwer.min.js', import.meta.url), 'utf8');

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('somebody puts on a headset, walks ahead, and is back on the page where they went', async () => {
  const page = await visit(site, '/config.json', { width: 400, height: 260 });
  await page.addInitScript(
    `${emulator};window.device = new IWER.XRDevice(IWER.metaQuest3);device.installRuntime({ forceInstall: true });`,
  );
  await page.goto(`/gamephoto.html?room=${DEFAULT_ROOM}`);
  await page.locator('#loader-overlay.done').waitFor({ state: 'attached', ...wait });
  const place = () => page.evaluate(() => ({ x: worldClient.pose.at.x, y: worldClient.pose.at.y }));
  const from = await place();
  await page.getByRole('button', { name: 'Entrar em VR' }).click(wait);
  await expect.poll(() => page.evaluate(() => Boolean(worldClient.headset)), wait).toBe(true);
  await page.evaluate(() => device.controllers.left!.updateAxes('thumbstick', 0, -1));
  await expect.poll(async () => from.y - (await place()).y, wait).toBeGreaterThan(1);
  await page.evaluate(() => worldClient.headset!.takeOff());
  await page.getByRole('button', { name: 'Entrar em VR' }).waitFor(wait);
  const gone = await place();
  expect(gone.x).toBeCloseTo(from.x, 1);
  // The stick was still pushed when the headset was taken off: nobody walks on by that.
  await page.waitForFunction(
    (step) => worldClient.engine.steps > step + 5,
    await page.evaluate(() => worldClient.engine.steps),
    wait,
  );
  expect((await place()).y).toBeCloseTo(gone.y, 1);
});
