/*
 * Follows a plot from empty ground to a room in which two people talk. Building comes first and
 * yields the new room's id, which the painting, the guest's visit and the checks on the stored
 * record all depend on. At the end a reload shows that the zone is kept and not merely drawn in
 * the open page.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { paintTalkZone, talksIn } from '../support/talk-zone';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/** Lucía’s plot on the world’s map. */
const PLOT = '1709330000001';

let site: Site;
// With `void` the hook resolves to nothing instead of to the site that the assignment yields.
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

test('somebody builds a room, paints a talk zone, and talks there with whoever comes', async () => {
  const page = await visit(site, '/', { width: 900, height: 560 });
  await logIn(page, 'lucia');
  await Visitor.enter(site, PLOT, page);
  const editor = page.locator('#editRoomModal');
  // Goes through the phone menu each time, as the page has moved to another room between the two
  // calls.
  const edit = async (tool: RegExp) => {
    await page
      .getByRole('button', { name: /Celular/ })
      .first()
      .click();
    await page.getByRole('button', { name: 'Editar la sala' }).click();
    await editor.getByRole('button', { name: tool }).click();
  };

  await edit(/Terrenos y llaves/);
  await editor.getByRole('button', { name: /Construir una sala aquí/ }).click();
  await page.getByLabel('Nombre o dirección').fill('Taller de Lucía');
  await page.getByRole('button', { name: 'Guardar', exact: true }).click();
  await page.getByRole('button', { name: 'Entrar ya' }).click();
  // The address must have dropped the plot and name a room; read any earlier, it could still give
  // the old one.
  await page.waitForURL((address) => !address.search.includes(PLOT) && address.search.includes('room='));
  const room = new URL(page.url()).searchParams.get('room')!;
  const lucia = await Visitor.follow(page);

  await edit(/Suelo y conversaciones/);
  await paintTalkZone(page);
  const zones = async () => (await site.documents.get(`rooms/${room}`))!['localTalks'];
  await expect.poll(zones, wait).toMatchObject([{ v: 4 }]);
  const painted = await zones();

  const guest = await Visitor.enter(site, room);
  for (const visitor of [lucia, guest]) await expect.poll(() => talksIn(visitor), wait).toBe(`${room}-4`);
  await guest.page.getByRole('button', { name: 'Microfone', exact: true }).click();
  await page.frameLocator('#gameFrame').locator('.talkTile.speaks:not(.own)').waitFor(wait);

  await lucia.reload();
  await expect.poll(() => talksIn(lucia), wait).toBe(`${room}-4`);
  // Compared with the copy taken after painting, so entering and reloading must not have altered
  // the zones.
  expect(await zones()).toEqual(painted);
});
