import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import { barriers } from '../support/axe';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';
/** Beatriz’ plot. */
const PLOT = '1709330000000';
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

test('with a thumb somebody furnishes their plot, and answers a call meanwhile', async () => {
  const page = await visit(site, '/', { width: 390, height: 844, touch: true });
  await logIn(page, 'beatriz');
  const [, friend] = await Promise.all([Visitor.enter(site, PLOT, page), Visitor.enter(site, PLOT)]);
  const tap = (name: string | RegExp) =>
    page.getByRole('button', { name, exact: true }).filter({ visible: true }).tap();
  await tap('Mais');
  await tap('Editar');
  await tap('Esta sala');
  await tap(/^Mobiliar/);

  const things = async () => (await site.documents.list(`roomObjects/${PLOT}/itens`)).size;
  const before = await things();
  await tap('Poltrona');
  // Low on the screen, where the shelf was.
  await page.touchscreen.tap(300, 540);
  await expect.poll(things, wait).toBe(before + 1);

  await friend.page.getByRole('button', { name: 'Pessoas' }).click();
  await friend.page.locator('people-panel button.person', { hasText: 'Beatriz' }).click();
  await friend.page.getByRole('dialog').getByRole('button', { name: 'Escrever', exact: true }).click();
  await friend.page.getByRole('button', { name: /^Conversar em particular/ }).click();
  await press(friend.page, 'Ligar');
  await tap('Atender');
  await page.frameLocator('#gameFrame').locator('.call .talkTile:not(.own)').waitFor();
  await tap('Desfazer');
  await expect.poll(things, wait).toBe(before);
});
