import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site?.close());

test('from the open day one comes to the talk that is on, and from the map into a house', async () => {
  const page = await visit(site, `/eventdashboard/${DEFAULT_WORLD}?evt=dia-aberto`);
  const now = page.getByRole('region', { name: 'Agora' });
  const talk = await now.getByRole('heading', { level: 3 }).first().textContent();
  await now.getByRole('button', { name: 'Assistir' }).first().click();
  await page.waitForURL('**/speakerroom/**');
  await page.getByRole('heading', { level: 1, name: talk! }).waitFor();
  // Whoever comes late sees what the stage shows by now.
  await site.documents.update('rooms/1644803653195', { video: '/assets/films/places.webm' });
  await expect.poll(() => page.locator('video').getAttribute('src'), wait).toContain('places.webm');

  await page.goto(`/map/${DEFAULT_WORLD}?lat=-22.9176&lng=-43.1822`);
  await page.getByRole('button', { name: 'Casa da Bia' }).press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Sim' }).click();
  await page.waitForURL('**/welcome?*room=1709330000000', { timeout: PATIENCE });
});
