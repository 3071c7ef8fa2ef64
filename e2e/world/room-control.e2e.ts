/*
 * Lets two people with the room's controls open switch the same things, and checks that each sees
 * the other's change. Every step on one side waits for what the step before it did on the other,
 * and a guest who comes last must find the room as they left it.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

const PLAZA = '1644803653158';
const SCREEN = { width: 640, height: 620 };

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

async function owner(name: string): Promise<Page> {
  const page = await visit(site, '/', SCREEN);
  await logIn(page, name);
  const visitor = await Visitor.enter(site, PLAZA, page);
  // As from a thing in the room that controls it.
  await visitor
    .world()
    .evaluate(() => worldClient.postMessage('defineRoomVideo', { kind: 'click' } as never));
  await page.locator('#roomMediaControlModal').waitFor();
  return page;
}

test('two who look after a room see each switch as it is now, and so does the room for whoever comes later', async () => {
  const [helena, tomas] = await Promise.all([owner('helena'), owner('tomas')]);
  // The exact name matters: 'Destrancar' contains 'trancar', and a loose search would find both.
  const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

  await press(helena, 'Trancar');
  // This button shows up for Tomás only once Helena's lock has reached him; the wait below checks
  // the way back.
  await press(tomas, 'Destrancar');
  await helena.getByRole('button', { name: 'Trancar', exact: true }).waitFor();

  await tomas.getByLabel('Só eu', { exact: true }).check();
  // The others are told by a note that passes.
  await helena.locator('kit-toasts').getByText('Tomás').waitFor();
  // Whoever made the change is checked too, so the switch must agree on both sides.
  for (const page of [helena, tomas])
    await expect.poll(() => page.locator('#allMute').isChecked(), wait).toBe(true);
  await helena.getByLabel('Endereço do vídeo').fill('/assets/films/stroll.webm');
  await press(helena, 'Mostrar a todos');
  await expect
    .poll(() => tomas.locator('#inputEmbedUrl').inputValue(), wait)
    .toBe('/assets/films/stroll.webm');

  const late = await Visitor.enter(site, PLAZA);
  // The guest touches no switch: volume 0 follows from 'Só eu', which was set before they came.
  const volume = () => late.world().evaluate(() => worldClient.people.self?.signs.volume);
  await expect.poll(volume, wait).toBe(0);
  await late.page.getByRole('button', { name: 'Assistir' }).waitFor();
});
