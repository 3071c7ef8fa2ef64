import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, PASSWORD, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

async function enter(person: string): Promise<Page> {
  const page = await visit(site, `/welcome?event=${DEFAULT_WORLD}&room=${DEFAULT_ROOM}`);
  await page.getByRole('button', { name: 'Entrar ou criar conta' }).first().click();
  await page.getByLabel('E-mail', { exact: true }).first().fill(`${person}@mundareu.example`);
  await page.getByLabel('Senha', { exact: true }).first().fill(PASSWORD);
  await page.keyboard.press('Enter');
  await page.getByText('Você entra como').waitFor();
  await Visitor.enter(site, DEFAULT_ROOM, page);
  return page;
}

/** What the world page says when somebody speaks to a vendor. */
const speakTo = (page: Page, npcId: string) =>
  page
    .frames()
    .find((frame) => frame.url().includes('/gamephoto.html'))!
    .evaluate(
      (npcId) => parent.postMessage({ kind: 'vendorTalk', param: { npcId }, distance: 0 }, origin),
      npcId,
    );

test('who lacks money for a thing fills the wallet with a card, buys it and finds it all in the history', async () => {
  const page = await enter('beatriz');
  await speakTo(page, 'feirinha');
  const stall = page.getByRole('dialog', { name: 'Feirinha do Mateo' });
  await stall.getByRole('button', { name: 'Globo de espelhos' }).click();
  await stall.getByRole('button', { name: 'Comprar Zintels' }).click();

  const card = page.getByRole('dialog', { name: 'Comprar Zintels' });
  await card.getByLabel('Quantos Zintels?').fill('60');
  await card.getByRole('button', { name: 'Aprovado' }).click();
  await card.getByRole('button', { name: 'Pagar' }).click();
  await page.getByText('Os Zintels estão na sua carteira.').waitFor();
  await page.getByRole('button', { name: 'OK', exact: true }).click();

  await stall.getByRole('button', { name: 'Comprar por 140' }).click();
  await page.getByText('Já está na sua bolsa.').waitFor();
  await expect.poll(() => stall.getByRole('button', { name: 'Globo de espelhos' }).count(), wait).toBe(0);

  await page.getByRole('button', { name: 'Mais', exact: true }).click();
  await page.getByRole('button', { name: 'Carteira' }).click();
  const wallet = page.getByRole('dialog', { name: 'Carteira' });
  await wallet.getByText('Globo de espelhos · Feirinha do Mateo').waitFor();
  expect(await wallet.getByText('-140').count()).toBe(1);
  expect(await wallet.getByText('+60').count()).toBe(1);
});
