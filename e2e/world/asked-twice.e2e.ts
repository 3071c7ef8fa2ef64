/*
 * Double-clicks through a whole exchange between two people and checks that no step happens twice.
 * Caio asks Tomás for contacts, Tomás agrees, and the notices stored for each of them are counted
 * in the database. Then Tomás moves to another room, and Caio cancels the way there once before
 * taking it.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Json } from '../../server/contracts';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const [PLAZA, WORKSHOP] = ['1644803653158', '1644803653160'];
const SCREEN = { width: 900, height: 620 };
/** By then a second question would have come. */
const LATER = 1500;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

async function enter(person: string): Promise<Visitor> {
  const page = await visit(site, '/', SCREEN);
  await logIn(page, person);
  return Visitor.enter(site, PLAZA, page);
}

/** Many people press everything so. */
async function pressTwice(page: Page, name: string): Promise<void> {
  // Both clicks hit the same spot, so the second lands on whatever the first has put there.
  await page.getByRole('button', { name, exact: true }).dblclick();
  await page.waitForTimeout(LATER);
}

/** What somebody was asked and answered by another, in its order. */
async function toldTo(uid: string, by: string): Promise<Record<string, Json>[]> {
  const notices = await site.realtime.get(`user_notifications/${uid}`);
  // Where nothing is stored yet, the list is empty instead of an error.
  return Object.values((notices ?? {}) as Record<string, Record<string, Json>>).filter(
    ({ senderUid }) => senderUid === by,
  );
}

test('whoever presses everything twice asks once, is answered once and goes once', async () => {
  const [caio, tomas] = await Promise.all([enter('caio'), enter('tomas')]);
  await expect.poll(() => caio.sees(tomas), wait).toBeDefined();

  await caio.page.getByRole('button', { name: 'Pessoas' }).click();
  await caio.page.locator('people-panel button.person', { hasText: 'Tomás' }).click();
  await pressTwice(caio.page, 'Trocar contatos');
  await pressTwice(caio.page, 'Sim');
  await pressTwice(tomas.page, 'Sim');
  // Read once, without polling: each press has already waited long enough for a duplicate to
  // arrive.
  const asked = await toldTo('tomas', 'caio');
  expect(asked).toHaveLength(1);
  const answers = async () => (await toldTo('caio', 'tomas')).map(({ link }) => link);
  await expect.poll(answers, wait).toEqual(['success']);
  await pressTwice(tomas.page, 'OK');

  // The same question from another tab: whoever is a contact isn't refused.
  await site.realtime.push('user_notifications/tomas', { ...asked[0], read: null });
  await pressTwice(tomas.page, 'Não');
  // The late refusal has added no answer to the one given before.
  expect(await answers()).toEqual(['success']);

  await Visitor.enter(site, WORKSHOP, tomas.page);
  // Tomás’ card has come with his answer.
  await pressTwice(caio.page, 'OK');
  await pressTwice(caio.page, 'Ir até a pessoa');
  await pressTwice(caio.page, 'Cancelar');
  // Cancelling twice must leave no question open, otherwise the next press would meet an old one.
  expect(await caio.page.getByRole('dialog', { name: 'Teletransporte' }).count()).toBe(0);
  await pressTwice(caio.page, 'Ir até a pessoa');
  await pressTwice(caio.page, 'Entrar');
  await expect.poll(() => caio.page.url(), wait).toContain(WORKSHOP);
  await caio.arrive();
});
