/*
 * Tries what people do in a small window or with a thumb: writing, calling, furnishing a plot,
 * painting a talk zone and changing the language. Guests meet through the list of people, and
 * messages and calls then run between their two pages, so nearly each step on one side is awaited
 * on the other. The world sits in a frame inside the shell; calls are looked up there, panels and
 * dialogs in the page around it. The tests share one site, and what they change is read back from
 * its documents or from the running world.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { logIn } from '../support/accounts';
import { barriers } from '../support/axe';
import { openSite, type Site } from '../support/site';
import { talksIn } from '../support/talk-zone';
import { swipe, touch } from '../support/touch';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';
import { setWrongClock } from '../support/wrong-clock';

declare const worldClient: import('../../src/world/client/client').Client;

const ROOM = '1644803653160';
const PLAZA = '1644803653158';
/** Beatriz’ second plot. */
const PLOT = '1709330000004';
const SCREEN = { width: 720, height: 560 };

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

async function enter(clockAhead = 0): Promise<Visitor> {
  // A plain address comes first, because an init script runs on later page loads and not in the
  // document that is already open. `clockAhead` is in milliseconds: a negative value puts the
  // clock behind, and zero leaves it alone.
  const page = await visit(site, '/config.json', SCREEN);
  if (clockAhead) await page.addInitScript(setWrongClock, clockAhead);
  return Visitor.enter(site, ROOM, page);
}
/**
 * Whole names are matched, otherwise 'Ligar' would also fit a button called 'Desligar'.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/** Many people do so: the second press must not hit what has come in the button’s place. */
const pressTwice = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).dblclick();

/** Opens the dialog about the other person. Guests go by the end of their id. */
async function meet({ page }: Visitor, { uid }: Visitor): Promise<void> {
  await page.getByRole('button', { name: 'Pessoas' }).click();
  await page.locator('people-panel button.person', { hasText: uid.slice(-4) }).click();
}

/**
 * Writes into the conversation that is open, so one has to be opened first, by 'Escrever' or by
 * 'Ler'.
 */
async function write({ page }: Visitor, text: string): Promise<void> {
  await page.locator('#mobileChatMessage').fill(text);
  await page.keyboard.press('Enter');
}

/**
 * Looks inside the conversation alone, so that the same words in a passing notice do not count.
 */
const said = ({ page }: Visitor, text: string) =>
  page.locator('phone-conversation').getByText(text).waitFor();

test('two people write to each other and talk, and each hears when the other hangs up', async () => {
  // Her clock is a day slow: it is news all the same.
  const [ana, ben] = await Promise.all([enter(-24 * 60 * 60_000), enter()]);
  // Ben has to be there for Ana before she looks for him in the list.
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();

  await meet(ana, ben);
  await ana.page.getByRole('dialog').getByRole('button', { name: 'Escrever', exact: true }).click();
  await write(ana, 'Tem café?');
  // Ben has opened nothing himself: the news of the message offers 'Ler', and that leads him into
  // the conversation where he answers.
  await press(ben.page, 'Ler');
  await said(ben, 'Tem café?');
  await write(ben, 'Sempre!');
  await said(ana, 'Sempre!');
  // The sides tell nothing to whoever hears the page.
  const heard = ana.page.locator('message-list');
  // Each message must name its writer in the text itself: 'Você' for her own, the four digits that
  // Ben goes by for his. The `s` flag lets the dots run across line breaks.
  await expect.poll(() => heard.textContent(), wait).toMatch(/Você:\s*Tem café\?.*\d{4}:\s*Sempre!/s);
  expect(await barriers(ana.page)).toEqual([]);

  await ana.page.getByRole('button', { name: /^Conversar em particular/ }).click();
  await pressTwice(ana.page, 'Ligar');
  await pressTwice(ben.page, 'Atender');
  // Each chose to be seen.
  const seeEachOther = async () => {
    for (const { page } of [ana, ben]) {
      // A video has width 0 until its size is known, so a greater one shows that the other's
      // picture really comes in, not merely that a tile stands there.
      const other = page.frameLocator('#gameFrame').locator('.call .talkTile:not(.own) video');
      await expect
        .poll(() => other.evaluate((video: HTMLVideoElement) => video.videoWidth), wait)
        .toBeGreaterThan(0);
    }
  };
  await seeEachOther();
  await ana.page.frameLocator('#gameFrame').locator('#hangupMeet').click();
  await ben.page.getByText('Desligou').waitFor();
  // Ben's side must be done with the first call too, so that what is seen later belongs to the
  // next one.
  await ben.page.frameLocator('#gameFrame').locator('#hangupMeet').waitFor({ state: 'detached' });

  // Where no world is shown one answers all the same, and comes into a room for it.
  await ben.page.goto(`/eventdashboard/${DEFAULT_WORLD}?evt=dia-aberto`);
  await ben.page.locator('world-bar').waitFor();
  await press(ana.page, 'Celular');
  await press(ana.page, 'Ligar');
  await press(ben.page, 'Atender');
  await seeEachOther();

  // Whoever loads the page anew is back in the call.
  await ben.page.reload();
  await seeEachOther();
});

/** Beatriz comes to her plot with a phone. */
async function onPhone() {
  const page = await visit(site, '/', { width: 390, height: 844, touch: true });
  await logIn(page, 'beatriz');
  const beatriz = await Visitor.enter(site, PLOT, page);
  // A name may also stand on a hidden button, and a locator that finds two is refused, so only
  // visible ones count. For a pattern `exact` has no effect; it matters for the plain names.
  const tap = (name: string | RegExp) =>
    touch(page.getByRole('button', { name, exact: true }).filter({ visible: true }));
  return { page, beatriz, tap };
}

/** The chosen tool is in the world, where its pointer tells it from others: a tap is over before the page has acted on it. */
const takesTool = (visitor: Visitor, cursor: string) =>
  expect
    .poll(
      () =>
        visitor.world().evaluate(() => {
          // Asks which tool would take a finger at this point with no key held. While there is
          // none the answer is undefined, and the poll goes on.
          const keys = { shiftKey: false, altKey: false, ctrlKey: false };
          return worldClient.pointer.find({ id: 0, by: 'finger', x: 200, y: 200, ...keys })?.of.cursor;
        }),
      wait,
    )
    .toBe(cursor);

test('with a thumb somebody furnishes their plot, and answers a call meanwhile', async () => {
  const [{ page, beatriz, tap }, friend] = await Promise.all([onPhone(), Visitor.enter(site, PLOT)]);
  await tap('Mais');
  await tap('Editar');
  await tap('Esta sala');
  await tap(/^Mobiliar/);

  const things = async () => (await site.documents.list(`roomObjects/${PLOT}/itens`)).size;
  // Counted beforehand, so the test holds for any furnishing: 4 things become 5, and undoing makes
  // them 4 again.
  const before = await things();
  await tap('Poltrona');
  // The shelf has to be gone before the tap, which would otherwise land on it instead of on the
  // floor.
  await page.getByText('Algo com uma imagem minha').waitFor({ state: 'hidden' });
  await takesTool(beatriz, 'copy');
  // Low on the screen, where the shelf was.
  await page.touchscreen.tap(300, 540);
  await expect.poll(things, wait).toBe(before + 1);

  await friend.page.getByRole('button', { name: 'Pessoas' }).click();
  // Beatriz is logged in and listed by her name, so `meet`, which searches by the end of an id,
  // does not fit here.
  await friend.page.locator('people-panel button.person', { hasText: 'Beatriz' }).click();
  await friend.page.getByRole('dialog').getByRole('button', { name: 'Escrever', exact: true }).click();
  await friend.page.getByRole('button', { name: /^Conversar em particular/ }).click();
  await press(friend.page, 'Ligar');
  await tap('Atender');
  await page.frameLocator('#gameFrame').locator('.call .talkTile:not(.own)').waitFor();
  // Undoing after the call has begun shows that answering did not end the furnishing or lose its
  // last step.
  await tap('Desfazer');
  await expect.poll(things, wait).toBe(before);
});

test('with a thumb somebody paints a talk zone, and talks there with a friend who comes by the link', async () => {
  const { page, beatriz, tap } = await onPhone();
  await tap('Mais');
  await tap('Editar');
  await tap('Esta sala');
  await tap(/^Chão e conversas/);
  await touch(page.getByRole('radio', { name: 'Conversa 4' }));
  await touch(page.getByRole('radio', { name: 'Retângulo' }));
  // The tap returns before the page has acted, so the chosen shape is awaited before anything is
  // drawn.
  await page.getByRole('radio', { name: 'Retângulo', checked: true }).waitFor();
  await takesTool(beatriz, 'crosshair');
  // Around the entrance, in which she stands.
  await swipe(page, { x: 90, y: 100 }, { x: 350, y: 330 });
  await tap('Pronto');
  await tap('Fechar');

  const friend = await Visitor.follow(await visit(site, page.url()));
  // A zone goes by the room and the number of the conversation, so 'Conversa 4' on this plot is
  // `1709330000004-4`. Both must stand in it before the microphones are tried.
  for (const visitor of [beatriz, friend]) await expect.poll(() => talksIn(visitor), wait).toBe(`${PLOT}-4`);
  await tap('Microfone');
  await press(friend.page, 'Microfone');
  // Each side looks for a speaking tile that is not its own, so the sound has to arrive in both
  // directions.
  for (const { page } of [beatriz, friend])
    await page.frameLocator('#gameFrame').locator('.talkTile.speaks:not(.own)').waitFor();
});

test('whoever chooses another language reads what stands in the room in it at once', async () => {
  const page = await visit(site, '/', SCREEN);
  await logIn(page, 'malik');
  const malik = await Visitor.enter(site, PLAZA, page);
  const names = () =>
    malik.world().evaluate(() => [...worldClient.things.all].map((thing) => thing.name).join());
  await expect.poll(names, wait).toContain('Grace’s Garden Stall');
  await page.getByRole('button', { name: /Phone/ }).first().click();
  await page.getByText('See my profile').click();
  await page.locator('profile-modal label', { hasText: 'Español' }).click();
  await expect.poll(names, wait).toContain('El puesto de Grace');
  // The world's own texts must follow the new language as well, not just the names of things.
  expect(await malik.world().evaluate(() => worldClient.notices.text('you'))).toBe('Tú');
});
