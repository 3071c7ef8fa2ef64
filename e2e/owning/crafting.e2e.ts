/*
 * Plays one round of crafting through the page: a plank goes from the floor into the bag, becomes
 * a crate, and the crate is put down in the room. Clicks drive the panels, while a message to the
 * world's frame replaces the click on the plank. The store is asked before and after, so the
 * result is judged by its records as well as by what the page shows.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { rooms } from '../../server/seed/rooms';
import type { ItemDocument } from '../../src/model/item';
import type { Client } from '../../src/world/client/client';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

const WORKSHOP = rooms.workshop;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Reaches for a thing, as a click on it does. */
function reachFor(page: Page, thing: string): Promise<void> {
  // The world runs in a frame of its own. It must have loaded by now, which is why the visitor
  // enters the room before anything is reached for.
  const world = page.frames().find((one) => one.url().includes('/gamephoto.html'))!;
  return world.evaluate((id) => {
    const obj = worldClient.visit.userItens.find(({ objectId }) => objectId === id)! as ItemDocument;
    worldClient.postMessage('collect', { param: { obj, distance: 0 } });
  }, thing);
}

const click = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

test('somebody picks up a plank, makes a box of it, leaves it in the room, and finds it there later', async () => {
  const floor = `roomObjects/${WORKSHOP}/itens`;
  // Looks in the store anew at each call, by the stored name: 'Cajón de cedro' is what the page
  // shows as 'Cedar crate'.
  const named = async (name: string) => [
    ...(await site.documents.query(floor, { where: [['name', '==', name]] })).keys(),
  ];
  const planks = await named('Tabla de cedro');
  // The floor may already hold crates. With one there before, the poll below waits for two.
  const before = await named('Cajón de cedro');

  // Another try must not find the plank of the first one there.
  const bag = 'user-container/noah/itens';
  for (const id of (await site.documents.list(bag)).keys()) await site.documents.remove(`${bag}/${id}`);

  const page = await visit(site, '/', { width: 1000, height: 640 });
  await logIn(page, 'noah');
  const noah = await Visitor.enter(site, WORKSHOP, page);
  await reachFor(page, planks[0]!);
  await click(page, 'Pick up');
  // The plank has to be gone from the room before the bag is opened to work with it.
  await expect.poll(() => noah.finds(planks[0]!), wait).toBeUndefined();

  await click(page, 'Bag');
  await click(page, 'Make things');
  await page.getByRole('button', { name: /Woodwork/ }).click();
  await page.getByRole('button', { name: /Cedar crate/ }).click();
  await page.locator('#craftMenuModal .actions button').click();
  await page.getByText('Done!').waitFor();

  // Beside an open panel the bar keeps only what is used most.
  await page.locator('#craftMenuModal').getByRole('button', { name: 'Close', exact: true }).click();
  await click(page, 'Bag');
  await page
    .locator('#containerModal')
    .getByRole('button', { name: /Cedar crate/ })
    .click();
  await click(page, 'Put down');
  await page.locator('dialog[open]').getByRole('button', { name: 'Put down', exact: true }).click();
  await expect.poll(() => named('Cajón de cedro'), wait).toHaveLength(before.length + 1);

  // After a reload the crate can't come from the page's memory, so finding it proves that it was
  // stored.
  await noah.reload();
  const box = (await named('Cajón de cedro')).find((id) => !before.includes(id))!;
  await expect.poll(() => noah.finds(box), wait).toBe('Cedar crate');
  // Exactly one plank was used up, and the empty bag below shows that neither plank nor crate
  // stayed behind in it.
  expect(await named('Tabla de cedro')).toHaveLength(planks.length - 1);
  await click(page, 'Bag');
  await page.getByText('Your bag is empty').waitFor();
});
