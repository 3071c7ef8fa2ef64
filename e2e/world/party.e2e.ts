/*
 * Plays the party games as people do: the roulette by a shared link, the cups by keys, and both
 * the roulette and the duck from inside the world. The first test needs its order, since the turn
 * passes with each spin and the list of players follows who enters and leaves. The others replace
 * or follow movement on the screen, so that no result hangs on quick reactions.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { logIn } from '../support/accounts';
import { Hand } from '../support/hand';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

const LOUNGE = '1644803653159';
const PHONE = { width: 390, height: 844, touch: true };

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

const spin = (page: Page) => page.locator('.roulette .button').click();
const players = (page: Page) => page.locator('.classeJogador .name').allInnerTexts();
const dare = (page: Page) => page.locator('.dare').innerText();

test('people who share a link turn one wheel, each when it is their turn, and who comes late sees it too', async () => {
  // The time in the id gives each run a wheel of its own.
  const link = `/roleta.html?id=party-${Date.now()}`;
  const helena = await visit(site, '/');
  await logIn(helena, 'helena');
  await helena.goto(`${link}&uid=helena`);
  await expect.poll(() => players(helena), wait).toEqual(['Helena']);

  // Rosa's address carries no `uid`, so she is asked for a name, whereas Helena plays under her
  // account.
  const rosa = await visit(site, link, PHONE);
  await rosa.getByRole('button', { name: 'Entrar na roda' }).click();
  await rosa.getByRole('textbox', { name: 'Como a roda chama você?' }).fill('Rosa');
  await rosa.keyboard.press('Enter');
  await expect.poll(() => players(helena), wait).toEqual(['Helena', 'Rosa']);
  // Helena came first and has the turn, so Rosa's spin brings nothing but the dialog, which she
  // closes.
  await spin(rosa);
  await rosa.getByRole('dialog', { name: 'Não é sua vez' }).getByRole('button', { name: 'OK' }).click();

  await spin(helena);
  const late = await visit(site, link);
  const dares = await Promise.all([helena, rosa].map(dare));
  expect(dares[0]).toBe(dares[1]);
  // This page was opened after the spin, yet it must know that the turn has gone from Helena to
  // Rosa.
  await expect.poll(() => late.locator('#vez').innerText(), wait).toBe('Vez de Rosa');
  const told = await rosa.getByRole('dialog', { name: 'Resultado da partida' }).innerText();
  expect(told).toContain('Parabés Helena!');
  expect(told).toContain('Quem gira agora é Rosa.');

  // A reload counts as leaving and coming back: the others are told, and Helena moves from the
  // first place to the last.
  await helena.reload();
  await rosa.getByRole('dialog', { name: 'Jogador Saiu' }).waitFor();
  await expect.poll(() => players(late), wait).toEqual(['Rosa', 'Helena']);
});

test('a ball that is thrown by keys falls into the cup that it was aimed at', async () => {
  const page = await visit(site, '/beercups.html');
  await page.getByText('Toque para escolher a fileira').waitFor();
  // The ball waits where the test wants it: what is tried is the throw, not somebody's speed.
  const hold = (side: 'top' | 'left', at: number) =>
    page.addStyleTag({
      content: `#ball.shoot${side === 'top' ? 'Y' : 'X'} { animation: none; ${side}: ${at}px }`,
    });
  await hold('top', -50);
  await hold('left', 3);
  await page.keyboard.press('Enter');
  // Enter settles the row and the space bar the aim; without this wait the second key could come
  // before its stage.
  await page.getByText('Agora a mira').waitFor();
  await page.keyboard.press(' ');
  await page.getByText('Dentro!').waitFor();
  await page.getByRole('button', { name: 'Jogar outra bola' }).waitFor();
  expect(await page.locator('.fadeAway').getAttribute('id')).toBe('cup6');
});

test('the games are played from the world, and whoever closes them has left', async () => {
  const page = await visit(site, '/', { width: 900, height: 640 });
  await logIn(page, 'tomas');
  const visitor = await Visitor.enter(site, LOUNGE, page);
  await page.getByRole('button', { name: 'Só ouvir' }).click();
  const hand = new Hand(visitor);
  await hand.stand(-5.6, 4.2, Math.PI);
  await hand.click('Roleta da festa', 1.7);
  const wheel = page.frameLocator('dialog iframe');
  await wheel.locator('.classeJogador', { hasText: 'Tomás' }).waitFor();
  await page.getByRole('button', { name: 'Fechar' }).last().click();
  // He was seen at the wheel above, so an empty list means that closing the dialog took him off
  // it.
  await expect.poll(async () => (await site.documents.list('roleta/horizonte/jogadores')).size, wait).toBe(0);

  await visitor.world().evaluate(() => worldClient.postMessage('mouseFollow', { param: {} }));
  const duck = page.locator('#targetPointer');
  const end = page.getByRole('dialog', { name: /Do lado do pato/ });
  await duck.waitFor();
  while (!(await end.isVisible())) {
    // The box is measured again in each round, as the duck may have moved, and the pointer goes to
    // its middle: x 100 and width 40 give 120.
    const { x, y, width, height } = (await duck.boundingBox())!;
    await page.mouse.move(x + width / 2, y + height / 2);
    await page.waitForTimeout(50);
  }
  // The figure must begin with 1 to 9, so a plain 0 fails.
  expect(await end.innerText()).toMatch(/Do lado do pato em [1-9]/);
});
