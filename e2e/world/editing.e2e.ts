import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, PASSWORD, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const PLAZA = '1644803653158';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('who runs the room makes a thing do something, and everybody there has it at once', async () => {
  const page = await visit(site);
  await page.getByRole('button', { name: 'Entrar ou criar conta', exact: true }).click();
  await page.getByLabel('E-mail', { exact: true }).fill('helena@mundareu.example');
  await page.getByLabel('Senha', { exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  const [helena, guest] = await Promise.all([Visitor.enter(site, PLAZA, page), Visitor.enter(site, PLAZA)]);
  expect(await guest.page.getByRole('button', { name: 'Editar', exact: true }).count()).toBe(0);

  const panel = page.locator('#itemManipulationModal');
  await helena.page.getByRole('button', { name: 'Editar', exact: true }).click();
  await panel.getByRole('button', { name: 'Caixa de trocas' }).click();
  await panel.getByRole('tab', { name: 'Aparência' }).click();
  await panel.getByLabel('Nome').fill('Caixa da Helena');
  await panel.getByRole('tab', { name: 'Faz' }).click();
  // The first of the triggers: a click.
  await panel
    .getByRole('button', { name: /^(Fazer alguma coisa|E depois)…$/ })
    .first()
    .click();
  await panel
    .getByRole('button', { name: /^Popup Link/ })
    .first()
    .click();
  await panel.getByRole('textbox').first().fill('/welcome');
  await panel.getByRole('button', { name: 'Pronto' }).click();

  const things = () => site.documents.list(`roomObjects/${PLAZA}/itens`);
  const box = () => things().then((all) => [...all].find(([, { name }]) => name === 'Caixa da Helena'));
  await expect.poll(async () => JSON.stringify((await box())?.[1]['triggers']), wait).toContain('/welcome');
  const [id] = (await box())!;
  await expect.poll(() => guest.finds(id), wait).toBe('Caixa da Helena');
});
