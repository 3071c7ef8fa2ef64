/*
 * Buys from a vendor, fills the wallet by card and hands money to another user, comparing each
 * balance with one read at the start. People log in at the door page and then enter the room. From
 * there `speakTo` opens the stall from within the game frame, and `ask` calls server functions
 * with the cookies of the given page. Requests are made to fail at chosen points, to check that a
 * refused or lost answer leads neither to a wrong balance nor to paying twice.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, PASSWORD, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

/** Logged in, and in no room yet. */
async function atTheDoor(person: string): Promise<Page> {
  const page = await visit(site, `/welcome?event=${DEFAULT_WORLD}&room=${DEFAULT_ROOM}`);
  await page.getByRole('button', { name: 'Entrar ou criar conta' }).first().click();
  await page.getByLabel('E-mail', { exact: true }).first().fill(`${person}@mundareu.example`);
  await page.getByLabel('Senha', { exact: true }).first().fill(PASSWORD);
  await page.keyboard.press('Enter');
  // Returns only when the page names who is coming in, so callers get a session that is already
  // logged in.
  await page.getByText('Você entra como').waitFor();
  return page;
}

/** Calls one of the platform's functions as the page's user. */
async function ask(page: Page, name: string, question: object): Promise<{ id: string }> {
  // The random `request` makes two calls differ even when their questions are the same.
  const data = { ...question, request: crypto.randomUUID() };
  const answer = await page.request.post(`/functions/main/${name}`, { data });
  expect(answer.status()).toBe(200);
  // An answer that is not JSON becomes an empty object, so `id` can be missing in spite of the
  // type. Only the gift at the end of the first test reads it.
  return answer.json().catch(() => ({}));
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
  const caio = await atTheDoor('caio');
  const page = await atTheDoor('beatriz');
  await Visitor.enter(site, DEFAULT_ROOM, page);
  // The server has no time for the first question: nobody is told that they have nothing.
  await page.route('**/getWalletTokens*', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await page.getByRole('button', { name: 'Bolsa', exact: true }).click();
  const bag = page.locator('#containerModal');
  const money = async () => Number(await bag.locator('bag-money b').first().textContent());
  // `textContent` waits for the element, so this is read once the bag shows a sum. The later
  // balances of this test are counted from it.
  const before = await money();

  // The message is posted from the game frame to its parent, the way the world itself would send
  // it, so nobody has to walk up to the vendor.
  await speakTo(page, 'feirinha');
  const stall = page.getByRole('dialog', { name: 'Feirinha do Mateo' });
  await stall.getByRole('button', { name: 'Globo de espelhos' }).waitFor();

  // An offer that is looked at beside the stall leaves it as it was.
  await ask(caio, 'offerTrade', { to: 'beatriz', things: [], price: -1 });
  await page.getByRole('button', { name: 'Ver a oferta' }).click();
  await page.locator('#tradeModal').getByRole('button', { name: 'Fechar' }).click();

  await stall.getByRole('button', { name: 'Globo de espelhos' }).click();
  await stall.getByRole('button', { name: 'Comprar Zintels' }).click();

  const card = page.getByRole('dialog', { name: 'Comprar Zintels' });
  // The amount ties the test to its user's wallet, which has to start with 80 to 139: less than
  // the price of 140, but enough once 60 are added.
  await card.getByLabel('Quantos Zintels?').fill('60');
  await card.getByRole('button', { name: 'Aprovado' }).click();
  await card.getByRole('button', { name: 'Pagar' }).click();
  await page.getByText('Os Zintels estão na sua carteira.').waitFor();
  await page.getByRole('button', { name: 'OK', exact: true }).click();

  await stall.getByRole('button', { name: 'Comprar por 140' }).click();
  await page.getByText('Já está na sua bolsa.').waitFor();
  // The vendor has to stop offering the globe once it is sold, in the stall that is still open.
  await expect.poll(() => stall.getByRole('button', { name: 'Globo de espelhos' }).count(), wait).toBe(0);

  // The bag was open all the while.
  await expect.poll(money, wait).toBe(before + 60 - 140);

  const openWallet = async () => {
    await page.getByRole('button', { name: 'Mais', exact: true }).click();
    await page.getByRole('button', { name: 'Carteira' }).click();
  };
  await openWallet();
  const wallet = page.getByRole('dialog', { name: 'Carteira' });
  await wallet.getByText('Globo de espelhos · Feirinha do Mateo').waitFor();
  // Counted and not just looked for, so that a movement listed twice would fail too.
  expect(await wallet.getByText('-140').count()).toBe(1);
  expect(await wallet.getByText('+60').count()).toBe(1);

  // A card is charged and the connection fails: its money is fetched here, and the next purchase is another one.
  const buyTen = async (outcome: string) => {
    await wallet.getByRole('button', { name: 'Comprar Zintels' }).click();
    await card.getByLabel('Quantos Zintels?').fill('10');
    await card.getByRole('button', { name: 'Aprovado' }).click();
    await card.getByRole('button', { name: 'Pagar' }).click();
    await page.getByText(outcome).waitFor();
    await page.getByRole('button', { name: 'OK', exact: true }).click();
  };
  // With `times: 1` the route gives way after one call, so what is asked afterwards gets through
  // to the server.
  await page.route('**/transactionToZintel', (route) => route.abort(), { times: 1 });
  await buyTen('O cartão foi cobrado, mas os Zintels ainda não chegaram.');
  await openWallet();
  await wallet.getByRole('button', { name: 'Receber' }).click();
  await page.getByText('Sua transação virou zintels').waitFor();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await buyTen('Os Zintels estão na sua carteira.');
  // Both tens have to count, the one fetched later and the one that came at once. From 100 that
  // makes 100 + 60 - 140 + 20 = 40.
  await expect.poll(money, wait).toBe(before + 60 - 140 + 20);

  // Also money that goes without any thing.
  const gift = await ask(page, 'offerTrade', { to: 'caio', things: [], price: -1 });
  // Accepted in the session of the other user, by the id that the offer returned. The giver's sum
  // falls by one, from 40 to 39 in the same example.
  await ask(caio, 'answerTrade', { trade: gift.id, accept: true });
  await expect.poll(money, wait).toBe(before + 60 - 140 + 20 - 1);
});

test('who hears nothing of a purchase and presses again has bought once, after a reload too', async () => {
  const page = await atTheDoor('helena');
  const visitor = await Visitor.enter(site, DEFAULT_ROOM, page);
  const stall = page.getByRole('dialog', { name: 'Feirinha do Mateo' });
  const buy = stall.getByRole('button', { name: 'Comprar por 4' });
  // Speaks to the vendor and picks the sunflower, which brings up the button to buy. It is needed
  // again after a reload, which closes the stall.
  const approach = async () => {
    await speakTo(page, 'feirinha');
    await stall.getByRole('button', { name: 'Girassol' }).click();
  };
  // Asks the server and not the page, so what is compared is the money really spent and not what
  // the screen believes.
  const money = async () => {
    const answer = await page.request.get('/functions/wallet/getWalletBalance?uid=helena');
    return ((await answer.json()) as { value: number }).value;
  };
  const before = await money();

  /** The server does it, and the answer never comes. */
  const loseAnswers = async () => {
    await page.route('**/buyFromVantora', async (route) => {
      // The request really goes to the server, and only its answer is thrown away below. A
      // `timeout` of 0 sets no limit, so a slow server still gets to finish the purchase.
      await route.fetch({ timeout: 0 });
      await route.abort('connectionreset');
    });
    await buy.click();
    await page.getByText('Não deu para falar com o servidor.').waitFor();
    // Takes the route away, so that the next press gets its answer.
    await page.unrouteAll();
  };
  await approach();
  await loseAnswers();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await buy.click();
  await page.getByText('Já está na sua bolsa.').waitFor();
  // Two presses, one payment: the second press has to count as the same purchase and not as a new
  // one.
  expect(await money()).toBe(before - 4);

  await loseAnswers();
  // Whatever ties the repeated press to the lost purchase has to outlast the page.
  await visitor.reload();
  await approach();
  await buy.click();
  await page.getByText('Já está na sua bolsa.').waitFor();
  // Four presses in all come to two purchases of 4: from 100 to 92, not to 84.
  expect(await money()).toBe(before - 8);
});
