import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import type { Client } from '../../src/world/client/client';
import { barriers } from '../support/axe';
import { openSite, type Site } from '../support/site';
import { visit } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

const PHONE = { width: 390, height: 844 };

/** Every screen with the heading by which one knows that it stands, and the buttons that open its dialogs. */
const SCREENS: [path: string, heading: string | RegExp, dialogs?: string[]][] = [
  ['/', /./, ['Entrar ou criar conta']],
  ['/kit', 'Kit', ['kit-modal', 'Dialogs.ask', 'kit-side-panel', 'Ações']],
  ['/welcome', /./],
  ['/login/none', /./],
  ['/no-such-screen', 'Não há nada aqui'],
];

test.each(SCREENS)('%s can be used without seeing it', async (path, heading, dialogs = []) => {
  const page = await visit(site, path, PHONE);
  await page.getByRole('heading', { name: heading }).first().waitFor();
  await page.emulateMedia({ reducedMotion: 'reduce' });
  expect(await barriers(page)).toEqual([]);
  for (const name of dialogs) {
    await page.getByRole('button', { name, exact: true }).click();
    await page
      .locator('dialog[open], [role=dialog]:visible, [popover]:popover-open:not(kit-toasts)')
      .first()
      .waitFor();
    expect(await barriers(page), name).toEqual([]);
    await page.keyboard.press('Escape');
  }
});

test('a world’s controls can be used without seeing them, and its own dialogs stand above them', async () => {
  const { page } = await Visitor.enter(site, DEFAULT_ROOM);
  expect(await barriers(page)).toEqual([]);
  const world = page.frames().find((frame) => frame.url().includes('/gamephoto.html'))!;
  const read = world.evaluate(() => worldClient.notices.tell('saveFailed'));
  await page.getByRole('dialog', { name: 'Erro ao salvar' }).getByRole('button', { name: 'OK' }).click();
  await read;
});
