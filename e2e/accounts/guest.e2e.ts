/*
 * Turns a guest into the holder of an account in the middle of a visit, and checks that place,
 * quest and presence outlast the change. Two visitors share the default room: one acts, the other
 * tells what people there see before and after. The guest's place and uid are noted before signing
 * up, because the page then arrives anew under another uid.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { UMBRELLA_QUEST } from '../../server/seed/story/ids';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { newAddress, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('a guest creates an account in the plaza and goes on where they stood and with what they did, under their own name', async () => {
  const [guest, friend] = await Promise.all([
    Visitor.enter(site, DEFAULT_ROOM),
    Visitor.enter(site, DEFAULT_ROOM),
  ]);
  await expect.poll(() => friend.sees(guest), wait).toBeDefined();
  await guest.walk(2);
  // The place is read once the guest stands still, or it would be out of date a moment later.
  await expect.poll(() => guest.walks(), wait).toBe(false);
  const place = await guest.place();
  // The visitor object takes on the new uid after the sign-up, so the old one is kept apart for
  // the last checks.
  const before = { uid: guest.uid } as Visitor;

  const { page } = guest;
  // Runs in the world's frame, where worldClient lives. The quest's id is passed as an argument,
  // since a function sent to the page can't see the variables around it.
  await guest.world().evaluate((writ) => {
    const quest = { kind: 'give', writ, job: 0, triggerKind: 'onClick', equip: [] };
    worldClient.postMessage('itemWrit', { param: { ...quest, entity: { kind: 'item', id: '' } } });
  }, UMBRELLA_QUEST);
  const task = page.locator('quest-tracker').getByText('Três coisas fora do lugar');
  await task.waitFor();

  // The first steps find their place beside the task and the friend one hears, and end with the account.
  await page.setViewportSize({ width: 800, height: 440 });
  for (const somebody of [page, friend.page])
    await somebody.getByRole('button', { name: 'Microfone', exact: true }).click();
  await guest.world().locator('.talkTile').waitFor();
  const steps = page.getByRole('dialog', { name: 'Primeiros passos' });
  for (const next of ['Próximo', 'Próximo', 'OK']) await steps.getByRole('button', { name: next }).click();
  await page.getByRole('button', { name: 'Entrar ou criar conta' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Criar conta' }).click();
  await dialog.getByLabel('Nome').fill('Rosa');
  await dialog.getByLabel('E-mail').fill(newAddress('rosa'));
  await dialog.getByLabel('Senha', { exact: true }).fill('rosa-rosa');
  await dialog.getByLabel('Repita a senha').fill('rosa-rosa');
  await dialog.getByLabel('Li e aceito').check();
  await page.keyboard.press('Enter');
  await page.waitForURL('**/game/');
  await guest.arrive();

  expect(guest.uid).not.toBe(before.uid);
  await task.waitFor();
  // One digit allows a difference below 0.05: for 7, a reading of 7.04 passes and 7.06 does not.
  await expect
    .poll(() => guest.place(), wait)
    .toEqual({ x: expect.closeTo(place.x, 1), y: expect.closeTo(place.y, 1) });
  await expect.poll(() => friend.sees(guest), wait).toBeDefined();
  // The guest's old figure has to go, or the friend would see the same person twice.
  await expect.poll(() => friend.sees(before), wait).toBeUndefined();
  await friend.page.getByRole('button', { name: 'Pessoas' }).click();
  await friend.page.getByText('Rosa').waitFor();
});
