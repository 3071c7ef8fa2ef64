/*
 * Has people change things through the editor's panel and checks the result in the database and on
 * other pages. One test follows a single editor whose page is loaded anew right after typing, with
 * a guest looking on. The other has two editors add an action to the same thing at once, where
 * neither may overwrite the other. Both wait for stored records by polling, since the panel saves
 * on its own time.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Locator, Page } from 'playwright-core';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const PLAZA = '1644803653158';
const BOARD = '1644803653161';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

async function loggedIn(person: string): Promise<Page> {
  const page = await visit(site);
  await logIn(page, person);
  return page;
}

test('who runs the room makes a thing do something, and everybody there has it at once', async () => {
  const page = await loggedIn('helena');
  const [helena, guest] = await Promise.all([Visitor.enter(site, PLAZA, page), Visitor.enter(site, PLAZA)]);
  // A guest who hasn't logged in is offered no editing.
  expect(await guest.page.getByRole('button', { name: 'Editar', exact: true }).count()).toBe(0);

  const panel = page.locator('#itemManipulationModal');
  await helena.page.getByRole('button', { name: 'Editar', exact: true }).click();
  await panel.getByRole('button', { name: 'Caixa de trocas' }).click();
  await panel.getByRole('tab', { name: 'Aparência' }).click();
  // Letter by letter: the last ones aren’t stored yet as the page is loaded anew.
  await panel.getByLabel('Nome').fill('');
  await panel.getByLabel('Nome').pressSequentially('Caixa da Helena');
  // Loaded anew at once, on purpose: waiting here would hide letters lost on the way to the
  // database.
  await helena.reload();
  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  // Found under the full new name, so every letter has survived the reload.
  await panel.getByRole('button', { name: 'Caixa da Helena' }).click();
  await panel.getByRole('tab', { name: 'Faz' }).click();
  // The first of the triggers: a click.
  await panel
    .getByRole('button', { name: /^(Fazer alguma coisa|E depois)…$/ })
    .first()
    .click();
  await panel
    .getByRole('button', { name: /^Abrir um link/ })
    .first()
    .click();
  await panel.getByRole('textbox').first().fill('/welcome');
  await panel.getByRole('button', { name: 'Pronto' }).click();

  const things = () => site.documents.list(`roomObjects/${PLAZA}/itens`);
  // Finds the pair of id and record by the new name, and gives undefined until that name is
  // stored.
  const box = () => things().then((all) => [...all].find(([, { name }]) => name === 'Caixa da Helena'));
  // Searched as text, so the check doesn't depend on how triggers are nested.
  await expect.poll(async () => JSON.stringify((await box())?.[1]['triggers']), wait).toContain('/welcome');
  const [id] = (await box())!;
  // The guest's page is asked by id, so its answer shows that the new name has arrived there too.
  await expect.poll(() => guest.finds(id), wait).toBe('Caixa da Helena');

  // Who presses everything twice is asked once.
  await panel.getByRole('button', { name: 'Mais ações' }).dblclick();
  await page.getByRole('menuitem', { name: 'Remover' }).dblclick();
  // Counting doesn't wait and would give 0 too early, so the first dialog has to be there before.
  await page.locator('kit-dialog').first().waitFor({ state: 'attached' });
  expect(await page.locator('kit-dialog').count()).toBe(1);
});

test('two people edit one thing at the same time: what both did stays, and each sees it', async () => {
  const pages = await Promise.all([loggedIn('helena'), loggedIn('beatriz')]);
  await Promise.all(pages.map((page) => Visitor.enter(site, BOARD, page)));
  const panels = pages.map((page) => page.locator('#itemManipulationModal'));
  // The time makes the name unique, so a bench already in the room can't be mistaken for this one.
  const name = `Banco ${Date.now()}`;
  const [helena, beatriz] = panels as [Locator, Locator];
  await pages[0]!.getByRole('button', { name: 'Editar', exact: true }).click();
  await helena.getByRole('button', { name: 'Fazer uma coisa do zero' }).click();
  await helena.getByLabel('Nome', { exact: true }).fill(name);
  // Beatriz can search for the bench only after it has been stored.
  await helena.getByText('Salvo', { exact: true }).waitFor();
  await pages[1]!.getByRole('button', { name: 'Editar', exact: true }).click();
  await beatriz.getByRole('searchbox').fill(name);
  await beatriz.getByRole('button', { name }).click();

  // Leaves the action open with its link filled in; whoever calls this decides when it is done.
  const say = async (panel: Locator, link: string) => {
    await panel.getByRole('tab', { name: 'Faz' }).click();
    const doSomething = panel.getByRole('button', { name: /^(Fazer alguma coisa|E depois)…$/ });
    await doSomething.first().click();
    await panel
      .getByRole('button', { name: /^Abrir um link/ })
      .first()
      .click();
    await panel.getByRole('textbox').first().fill(link);
  };
  // Both have an action open before either is done.
  await Promise.all([say(helena, '/welcome'), say(beatriz, '/game')]);
  // Both finish at nearly the same moment. If either page stored its own list over the other's,
  // one of the two links would be gone.
  await Promise.all(panels.map((panel) => panel.getByRole('button', { name: 'Pronto' }).click()));
  const stored = async () => {
    const things = await site.documents.list(`roomObjects/${BOARD}/itens`);
    return JSON.stringify([...things.values()].find((thing) => thing['name'] === name)?.['triggers']);
  };
  // Which of them is stored first is left to chance, so either order passes.
  await expect.poll(stored, wait).toMatch(/welcome.*game|game.*welcome/);
  // Each panel must show two actions: its own and the one made on the other page.
  for (const panel of panels) await expect.poll(() => panel.getByText('Abrir um link').count(), wait).toBe(2);
});
