/*
 * One user buys a plot, furnishes it, paints a zone for talking and sends the address in a chat; a
 * friend follows it and is heard there. The friend logs in while the owner is still building and
 * is awaited only when the message is out. What stands in the room and the zone are noted before
 * the owner's reload and compared after it, so both have to come back from what was saved.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { paintTalkZone, talksIn } from '../support/talk-zone';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: import('../../src/world/client/client').Client;

const SCREEN = { width: 900, height: 560 };
/** Lucía’s plot, where people can be until there is another place to go. */
const ELSEWHERE = '1709330000001';
/** For sale. A second try finds the first one sold. */
const PLOTS = ['1709330000002', '1709330000003'];
const FURNITURE = ['Sofá verde', 'Sillón', 'Puf coral', 'Planta grande', 'Silla'];

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

async function enterAs(person: string): Promise<Page> {
  const page = await visit(site, '/', SCREEN);
  await logIn(page, person);
  await Visitor.enter(site, ELSEWHERE, page);
  return page;
}

test('somebody buys a plot, makes a place of it, and has a friend over by a link in the chat', async () => {
  const plots = await Promise.all(
    PLOTS.map((id) => site.documents.get(`maps/${DEFAULT_WORLD}/locations/${id}`)),
  );
  // Takes the first plot without an owner. If both are sold, nothing is found and the next line
  // throws.
  const plot = plots.find((one) => !one?.['owner'])!;
  const id = String(plot['id']);
  const page = await enterAs('mateo');
  await page.getByRole('button', { name: 'Más', exact: true }).click();
  await page.getByText('Billetera', { exact: true }).click();
  await page.getByRole('button', { name: String(plot['name']) }).click();
  await page.getByRole('button', { name: 'Comprar', exact: true }).click();
  await page.getByRole('button', { name: 'Entrar', exact: true }).click();
  await page.waitForURL(`**/gameevent/*?room=${id}`);
  const mateo = await Visitor.follow(page);
  // Not awaited here, so the login runs while the room is being furnished. A failure in the
  // meantime would count as an unhandled rejection without the empty `catch` below, and it still
  // surfaces at `await comes`.
  const comes = enterAs('kenji');
  // Whoever waits for it says so.
  comes.catch(() => undefined);

  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  await page.getByRole('button', { name: 'Esta sala' }).click();
  const editor = page.locator('#editRoomModal');
  await editor.getByRole('button', { name: /^Amueblar/ }).click();
  // Sorted, so that the comparison after the reload does not hang on the order in which things
  // load. Names that occur twice stay twice.
  const standing = () =>
    mateo.world().evaluate(() => [...worldClient.things.all].map(({ name }) => name).sort());
  // Each click puts one more: two of each make ten.
  for (const [at, name] of FURNITURE.entries()) {
    await editor.getByRole('button', { name, exact: true }).click();
    for (const y of [180, 320]) {
      // Counted before each click and awaited after it, so a click that puts down nothing, or two
      // things, fails at its own spot.
      const before = (await standing()).length;
      // Five columns, at x = 80, 170, 260, 350 and 440, in two rows, so that no two clicks fall on
      // the same spot.
      await page.mouse.click(80 + at * 90, y);
      await expect.poll(async () => (await standing()).length, wait).toBe(before + 1);
    }
  }
  const furnished = await standing();

  await editor.getByRole('button', { name: 'Herramientas' }).click();
  await editor.getByRole('button', { name: /^Suelo y conversaciones/ }).click();
  await paintTalkZone(page);
  await expect.poll(() => talksIn(mateo), wait).toBe(`${id}-4`);
  await editor.getByRole('button', { name: 'Cerrar' }).click();

  const chat = async (visitor: Page, whom: RegExp) => {
    await visitor
      .getByRole('button', { name: /Celular/ })
      .first()
      .click();
    await visitor.getByRole('button', { name: /Chats/ }).first().click();
    await visitor.getByRole('button', { name: whom }).first().click();
  };
  await chat(page, /Kenji/);
  // The owner is still in the new room, so the page's own address is the invitation.
  await page.locator('#cellphone').getByPlaceholder('Escribe aquí').fill(page.url());
  await page.keyboard.press('Enter');

  const friend = await comes;
  await chat(friend, /Mateo/);
  // The chat shows the address as a button that bears it as its name, and `exact` asks for the
  // whole of it.
  await friend.getByRole('button', { name: page.url(), exact: true }).click();
  await friend.waitForURL(page.url());
  const kenji = await Visitor.follow(friend);
  await expect.poll(() => mateo.sees(kenji), wait).toBeDefined();
  // The friend has not taken a step, so the place of arrival has to lie inside the painted zone.
  await expect.poll(() => talksIn(kenji), wait).toBe(`${id}-4`);
  await friend.getByRole('button', { name: 'Micrófono', exact: true }).click();
  // Leaves out the owner's own tile, so it has to be the friend who is shown speaking on the
  // owner's screen.
  await page.frameLocator('#gameFrame').locator('.talkTile.speaks:not(.own)').waitFor(wait);

  await mateo.reload();
  await expect.poll(standing, wait).toEqual(furnished);
  await expect.poll(() => talksIn(mateo), wait).toBe(`${id}-4`);
});
