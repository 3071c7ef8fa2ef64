/*
 * Empties a plot, furnishes it through the editor as its owner, and compares what is stored with
 * what a guest sees. One piece is undone, a 360° picture is offered and declined, and a reload
 * shows that the furniture stays. The order matters, as each step counts on what the one before
 * has left standing.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/** Beatriz’ second plot. */
const PLOT = '1709330000004';
const THINGS = `roomObjects/${PLOT}/itens`;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('somebody furnishes their own plot, and whoever is there sees it at once and later', async () => {
  // She begins anew.
  for (const id of (await site.documents.list(THINGS)).keys()) await site.documents.remove(`${THINGS}/${id}`);
  const page = await visit(site);
  await logIn(page, 'beatriz');
  const [beatriz, guest] = await Promise.all([Visitor.enter(site, PLOT, page), Visitor.enter(site, PLOT)]);
  expect(await guest.page.getByRole('button', { name: 'Editar', exact: true }).count()).toBe(0);

  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  await page.getByRole('button', { name: 'Esta sala' }).click();
  const editor = page.locator('#editRoomModal');
  await editor.getByRole('button', { name: /^Mobiliar/ }).click();

  // Sorted by name, so the comparison doesn't depend on the order in which things are stored.
  const standing = async () => {
    const things = await site.documents.list(THINGS);
    return [...things.values()].map(({ name }) => name).sort();
  };
  // Chooses a piece and clicks where it should stand, in pixels of the page. It waits until one
  // more is stored, so the next piece counts from a settled number.
  const put = async (name: string, x: number, y: number) => {
    const before = (await standing()).length;
    await editor.getByRole('button', { name, exact: true }).click();
    await page.mouse.click(x, y);
    await expect.poll(async () => (await standing()).length, wait).toBe(before + 1);
  };
  await put('Poltrona', 300, 420);
  await put('Planta grande', 480, 420);
  await put('Pufe coral', 400, 320);
  await editor.getByRole('button', { name: 'Desfazer' }).click();
  // The pouf came last, so undoing takes it back and leaves the other two.
  await expect.poll(standing, wait).toEqual(['Planta grande', 'Poltrona']);

  // The id is kept, as the guest's page and the reloaded one are both asked by it.
  const [armchair] = [...(await site.documents.list(THINGS))].find(([, { name }]) => name === 'Poltrona')!;
  await expect.poll(() => guest.finds(armchair), wait).toBe('Poltrona');

  // A 360° picture would take the floor from under it all.
  await editor.getByRole('button', { name: 'Ferramentas' }).click();
  await editor.getByRole('button', { name: /^Áreas e fundos/ }).click();
  await editor.getByLabel('Nova imagem de 360°').setInputFiles('assets/public/rooms/plaza/terrace-1024.jpg');
  await page.getByText('Fazer desta sala um lugar em 360°?').waitFor();
  // Escape counts as a no, and the editor must say that nothing has changed.
  await page.keyboard.press('Escape');
  await editor.getByText('A sala ficou como estava.').waitFor();

  await beatriz.reload();
  await expect.poll(() => beatriz.finds(armchair), wait).toBe('Poltrona');
});
