import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { barriers } from '../support/axe';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';
const SCREEN = { width: 720, height: 560 };

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

const enter = async () => Visitor.enter(site, ROOM, await visit(site, '/config.json', SCREEN));
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Opens the dialog about the other person. Guests go by the end of their id. */
async function meet({ page }: Visitor, { uid }: Visitor): Promise<void> {
  await page.getByRole('button', { name: 'Pessoas' }).click();
  await page.locator('people-panel button.person', { hasText: uid.slice(-4) }).click();
}

async function write({ page }: Visitor, text: string): Promise<void> {
  await page.locator('#mobileChatMessage').fill(text);
  await page.keyboard.press('Enter');
}

const said = ({ page }: Visitor, text: string) =>
  page.locator('phone-conversation').getByText(text).waitFor();

test('two people write to each other and talk, and each hears when the other hangs up', async () => {
  const [ana, ben] = await Promise.all([enter(), enter()]);
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();

  await meet(ana, ben);
  await ana.page.getByRole('dialog').getByRole('button', { name: 'Escrever', exact: true }).click();
  await write(ana, 'Tem café?');
  await press(ben.page, 'Ler');
  await said(ben, 'Tem café?');
  await write(ben, 'Sempre!');
  await said(ana, 'Sempre!');
  expect(await barriers(ana.page)).toEqual([]);

  await ana.page.getByRole('button', { name: /^Conversar em particular/ }).click();
  await press(ana.page, 'Ligar');
  await press(ben.page, 'Atender');
  // Each chose to be seen.
  for (const { page } of [ana, ben]) {
    const other = page.frameLocator('#gameFrame').locator('.call .talkTile:not(.own) video');
    await expect
      .poll(() => other.evaluate((video: HTMLVideoElement) => video.videoWidth), wait)
      .toBeGreaterThan(0);
  }
  await ana.page.frameLocator('#gameFrame').locator('#hangupMeet').click();
  await ben.page.getByText('Desligou').waitFor();
  await ben.page.frameLocator('#gameFrame').locator('#hangupMeet').waitFor({ state: 'detached' });
});
