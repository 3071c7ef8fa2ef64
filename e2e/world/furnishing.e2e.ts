import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/** Beatriz’ second plot, where nothing stands yet. */
const PLOT = '1709330000004';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('somebody furnishes their own plot, and whoever is there sees it at once and later', async () => {
  const page = await visit(site);
  await logIn(page, 'beatriz');
  const [beatriz, guest] = await Promise.all([Visitor.enter(site, PLOT, page), Visitor.enter(site, PLOT)]);
  expect(await guest.page.getByRole('button', { name: 'Editar', exact: true }).count()).toBe(0);

  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  await page.getByRole('button', { name: 'Esta sala' }).click();
  const editor = page.locator('#editRoomModal');
  await editor.getByRole('button', { name: /^Mobiliar/ }).click();

  const standing = async () => {
    const things = await site.documents.list(`roomObjects/${PLOT}/itens`);
    return [...things.values()].map(({ name }) => name).sort();
  };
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
  await expect.poll(standing, wait).toEqual(['Planta grande', 'Poltrona']);

  const [armchair] = [...(await site.documents.list(`roomObjects/${PLOT}/itens`))].find(
    ([, { name }]) => name === 'Poltrona',
  )!;
  await expect.poll(() => guest.finds(armchair), wait).toBe('Poltrona');

  // A 360° picture would take the floor from under it all.
  await editor.getByRole('button', { name: 'Ferramentas' }).click();
  await editor.getByRole('button', { name: /^Áreas e fundos/ }).click();
  await editor.getByLabel('Nova imagem de 360°').setInputFiles('assets/public/rooms/plaza/terrace-1024.jpg');
  await page.getByText('Fazer desta sala um lugar em 360°?').waitFor();
  await page.keyboard.press('Escape');
  await editor.getByText('A sala ficou como estava.').waitFor();

  await beatriz.reload();
  await expect.poll(() => beatriz.finds(armchair), wait).toBe('Poltrona');
});
