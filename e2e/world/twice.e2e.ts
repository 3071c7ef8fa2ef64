/*
 * Opens the apps of the phone and two other panels, notes the text of each, and expects the same
 * text on a second round and again after going to another room and back. All of it happens in one
 * page that is never reloaded, so whatever the page keeps between openings is put to the test. A
 * panel's text counts only once it has come to rest.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: import('../../src/world/client/client').Client;

const [PLAZA, WORKSHOP] = ['1644803653158', '1644803653160'];
const SCREEN = { width: 1000, height: 620 };

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** What a panel says once nothing turns in it any more, without the time of day. */
async function read(page: Page, panel: string): Promise<string> {
  const place = page.locator(panel);
  // Two looks, 250 milliseconds apart, must give the same text, with no spinner visible. An empty
  // panel never counts as settled, so it ends in the error below.
  let [before, now] = ['', ''];
  for (const end = Date.now() + PATIENCE; Date.now() < end;) {
    before = now;
    await page.waitForTimeout(250);
    // Asked first: what comes between the two questions would leave the text of what has turned until then.
    const turns = await place.locator('.spinner:visible').count();
    // Times such as 9:05 or 17:30 are cut out, or a passing minute would look like a change.
    now = (await place.innerText()).replace(/\d+:\d\d/g, '');
    if (now && now === before && !turns) return now;
  }
  throw new Error(`Something turns on and on: ${now}`);
}

test('whatever is opened a second time shows what it did the first time, after another room too', async () => {
  const page = await visit(site, '/', SCREEN);
  await logIn(page, 'helena');
  await Visitor.enter(site, PLAZA, page);
  const bar = (name: string) => page.locator('world-bar').getByRole('button', { name }).first();
  const apps = page.locator('#cellphone .apps button');

  const look = async () => {
    const seen: Record<string, string> = {};
    await bar('Celular').click();
    await apps.first().waitFor();
    // The names are read once, before the first app covers the list.
    for (const name of await apps.allInnerTexts()) {
      // These open panels of their own.
      if (/Meus lugares|Editar/.test(name)) continue;
      await apps.filter({ hasText: name }).first().click();
      const said = await read(page, '#cellphone');
      // An event that ends meanwhile goes further down.
      seen[name] = name === 'Agenda' ? said.split('\n').sort().join('\n') : said;
      // Back to the list, where the next app is picked.
      await page.getByRole('button', { name: 'Tela inicial' }).click();
    }
    await bar('Celular').click();
    for (const [name, panel] of [
      ['Bolsa', '#containerModal'],
      ['Editar', '#itemManipulationModal'],
    ] as const) {
      await bar(name).click();
      seen[name] = await read(page, panel);
      // The panel has to be gone before the next button is pressed, since it could lie over the
      // bar.
      await page.keyboard.press('Escape');
      await page.locator(panel).waitFor({ state: 'hidden' });
    }
    return seen;
  };
  const first = await look();
  expect(await look()).toEqual(first);

  // Changes the room inside the running world, without loading the page anew.
  const change = async (room: string) => {
    const world = page.frameLocator('#gameFrame').locator('body');
    // The first argument is the body that the locator found, which isn't needed; the room comes
    // second.
    await world.evaluate((_, room) => worldClient.postMessage('restartRoom', { param: { room } }), room);
    // The room's id alone could be set before its things are there, so both are asked for.
    const isThere = () =>
      world.evaluate((_, room) => worldClient.room.id === room && worldClient.things.areShown, room);
    await expect.poll(isThere, wait).toBe(true);
  };
  await change(WORKSHOP);
  await change(PLAZA);
  // Compared with the very first round, so a change that crept in slowly would show too.
  expect(await look()).toEqual(first);
});
