/*
 * Runs two checks, barriers and outOfReach, over the site's screens, the dialogs they open and the
 * panels inside a world. Both give back a list, and an empty one passes. The first test takes its
 * cases from a table, while the other two enter a world through Visitor and work its controls by
 * hand. One site serves all of them, opened before the first test and closed after the last.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import type { Client } from '../../src/world/client/client';
import { logIn } from '../support/accounts';
import { barriers } from '../support/axe';
import { outOfReach } from '../support/reach';
import { openSite, type Site } from '../support/site';
import { visit } from '../support/visit';
import { Visitor } from '../support/world';

/**
 * Exists for the type checker alone: the function handed to evaluate runs inside the world's
 * frame, where this name has to be a global.
 */
declare const worldClient: Client;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Where nobody stands in the way of a first look. */
const WORKSHOP = '1644803653160';
const PHONE = { width: 390, height: 844 };

/** Every screen with the heading by which one knows that it stands, and the buttons that open its dialogs. */
const SCREENS: [path: string, heading: string | RegExp, dialogs?: string[]][] = [
  ['/', /./, ['Entrar ou criar conta']],
  ['/kit', 'Kit', ['kit-modal', 'Dialogs.ask', 'kit-side-panel', 'Ações']],
  ['/welcome', /./],
  ['/social', 'Lugares de todo mundo', ['Um canto para ler']],
  ['/login/none', /./],
  ['/no-such-screen', 'Não há nada aqui'],
  ['/landing?id=praca&lid=praca', 'A praça é de quem chega'],
  ['/treinamento?id=feitoamao', 'Todos os cursos', ['Começar : Um caderno costurado']],
  ['/treinamento/duvidas?id=feitoamao', 'Dúvidas'],
  ['/metaversotodos.html', 'O metaverso cabe no seu celular'],
];

// A row without a third entry gets an empty list, so just the screen itself is checked. '/kit'
// names four buttons, so it is checked five times: once as it opens and once for each dialog.
test.each(SCREENS)('%s can be used without seeing it', async (path, heading, dialogs = []) => {
  const page = await visit(site, path, PHONE);
  // The pattern /./ accepts any heading whose name has at least one character, and first() keeps
  // Playwright from failing when several match.
  await page.getByRole('heading', { name: heading }).first().waitFor();
  await page.emulateMedia({ reducedMotion: 'reduce' });
  expect(await barriers(page)).toEqual([]);
  expect(await outOfReach(page)).toEqual([]);
  for (const name of dialogs) {
    await page.getByRole('button', { name, exact: true }).click();
    // The buttons may open a native dialog, an element with that role or a popover, and any of
    // them ends the wait. kit-toasts is left out because a toast showing at that moment would end
    // it too early.
    await page
      .locator('dialog[open], [role=dialog]:visible, [popover]:popover-open:not(kit-toasts)')
      .first()
      .waitFor();
    expect(await barriers(page), name).toEqual([]);
    expect(await outOfReach(page), name).toEqual([]);
    // The next button lies on the screen beneath, and a modal dialog left open would block the
    // press on it.
    await page.keyboard.press('Escape');
  }
});

test('a world’s controls can be used without seeing them, and its own dialogs stand above them', async () => {
  const { page } = await Visitor.enter(site, DEFAULT_ROOM);
  expect(await barriers(page)).toEqual([]);
  // The notice is raised inside this frame, yet its dialog is looked for in the outer page.
  const world = page.frames().find((frame) => frame.url().includes('/gamephoto.html'))!;
  // Kept as a promise so that OK can be pressed while the call is still running. Awaiting it
  // afterwards lets an error from the frame fail the test.
  const read = world.evaluate(() => worldClient.notices.tell('saveFailed'));
  // Playwright presses a button only if it receives the pointer, so a control lying over the
  // dialog would make this time out.
  await page.getByRole('dialog', { name: 'Erro ao salvar' }).getByRole('button', { name: 'OK' }).click();
  await read;
});

/** What people open most in a world, one after the other. */
test('bag, wallet, phone, profile and item editor can be used without seeing them', async () => {
  const page = await visit(site, '/', PHONE);
  await logIn(page, 'helena');
  // Enters with the page that has just logged in, so the account and the phone size go along.
  await Visitor.enter(site, WORKSHOP, page);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  const press = (name: string | RegExp) => page.getByRole('button', { name }).first().click();
  // Opens the menu first and then looks inside its panel alone, so a button of the same name
  // elsewhere on the page is not pressed by mistake.
  const find = async (name: string) => {
    await press('Mais');
    await page.locator('#morePanel').getByRole('button', { name }).click();
  };
  const holds = async (name: string) => expect(await barriers(page), name).toEqual([]);

  await find('Bolsa');
  await page.locator('#containerModal kit-things button').first().click();
  await holds('bag');
  expect(await outOfReach(page)).toEqual([]);
  await page.locator('#containerModal').getByRole('button', { name: 'Fechar' }).click();

  // The wallet is opened by keyboard instead of through find, since the focus is checked once it
  // has closed.
  const more = page.locator('world-bar').getByRole('button', { name: 'Mais' });
  await more.press('Enter');
  const wallet = page.locator('#morePanel').getByRole('button', { name: 'Carteira' });
  await wallet.focus();
  // Whoever hears where they are presses a moment later.
  await page.waitForTimeout(500);
  await wallet.press('Enter');
  await page.getByRole('dialog', { name: 'Carteira' }).getByText('Boas-vindas').waitFor();
  await holds('wallet');
  await page.keyboard.press('Escape');
  // The menu that led there has closed, so one is at its button again.
  expect(await more.evaluate((button) => button === document.activeElement)).toBe(true);

  await press(/^Celular/);
  const phone = page.locator('#cellphone');
  // Each round ends on the home screen, where the next round finds its button. The name serves as
  // button, heading and failure message.
  for (const name of ['Contatos', 'Conversas', 'Agenda', 'Salas favoritas', 'Participantes', 'Nível']) {
    await phone.getByRole('button', { name }).click();
    await phone.getByRole('heading', { name }).waitFor();
    await holds(name);
    await phone.getByRole('button', { name: 'Tela inicial' }).click();
  }
  await phone.getByRole('button', { name: /Ver meu perfil/ }).click();
  await page.getByLabel('Data de nascimento').waitFor();
  await holds('profile');
  // Leaves the profile but not the phone, whose own button closes it next.
  await page.keyboard.press('Escape');
  await phone.getByRole('button', { name: 'Fechar' }).click();

  await find('Editar');
  const editor = page.locator('#itemManipulationModal');
  await editor.getByRole('button', { name: 'Don Julián' }).click();
  for (const tab of ['Aparência', 'Lugar', 'Faz']) {
    await editor.getByRole('tab', { name: tab }).click();
    await holds(tab);
  }
});
