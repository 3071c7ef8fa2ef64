/*
 * Runs through a company's office the way its administrators use it: company data, team, wallet,
 * agenda, and the view of somebody who isn't logged in. `enter` brings a person to the office,
 * `part` moves between its areas, `answer` deals with the dialogs, and the outcome is checked in
 * the stored documents as well as on the page. All tests work on one site and mostly on the same
 * company, so what an earlier test has stored is still there for a later one.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { EventOnAppBean } from '../../src/model/agenda';
import type { CompanyDocument } from '../../src/model/company';
import { barriers } from '../support/axe';
import { openSite, PASSWORD, type Site } from '../support/site';
import { visit, wait } from '../support/visit';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/**
 * Each name is both a link in the navigation and the level 2 heading of the area it opens; the
 * last test relies on the two being equal.
 */
const PARTS = ['Empresa', 'Equipe', 'Salas', 'Presença', 'Carteira', 'Agenda'];
const PHONE = { width: 390, height: 844 };

/** Somebody opens a company's office and logs in there. */
async function enter(person: string, company: string, screen?: typeof PHONE): Promise<Page> {
  // The company goes into the address as it is, so a caller can append further parameters:
  // `feitoamao&tab=6` opens `/office?id=feitoamao&tab=6`.
  const page = await visit(site, `/office?id=${company}`, screen);
  await page.evaluate(() => localStorage.setItem('lang', 'pt'));
  await page.getByRole('button', { name: 'Entrar ou criar conta' }).click();
  await page.getByLabel('E-mail', { exact: true }).fill(`${person}@mundareu.example`);
  await page.getByLabel('Senha', { exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
  // Waits until the login has gone through, so callers get a page that already knows the person.
  await page.getByRole('button', { name: 'Perfil' }).waitFor();
  return page;
}

/**
 * The link's name is matched as part of a text, without regard to case, because `exact` isn't set.
 */
const part = (page: Page, name: string) =>
  page.getByRole('navigation', { name: 'Áreas do escritório' }).getByRole('link', { name }).click();
/**
 * Also serves as a check: the click waits for a dialog with this title and fails if none comes.
 * The title may be a part of the dialog's name, the button's name has to be exact.
 */
const answer = (page: Page, title: string, button = 'OK') =>
  page.getByRole('dialog', { name: title }).getByRole('button', { name: button, exact: true }).click();
const company = async (id: string) =>
  (await site.documents.get(`companies/${id}`)) as CompanyDocument | undefined;

test('two administrators change a company at once, and neither undoes the other', async () => {
  // Nobody is kept from saving by what has stood in another field since earlier years.
  const { website } = (await company('feitoamao'))!;
  // Puts a number where a text belongs before either page loads the company. Saving other fields
  // has to work all the same.
  await site.documents.update('companies/feitoamao', { website: 77 });
  // Both pages are open before anything changes, so both start from the same record and Mateo's
  // becomes outdated once Helena saves.
  const [helena, mateo] = await Promise.all([enter('helena', 'feitoamao'), enter('mateo', 'feitoamao')]);
  await mateo.getByLabel('Missão').fill('Uma cadeira para cada vizinho.');
  await helena.getByLabel('Valores').fill('Ninguém fica de pé.');
  await helena.getByRole('button', { name: 'Salvar' }).click();
  await answer(helena, 'Dados salvos');
  // Restores the text while Mateo's mission is still unsaved, so his page has to take in yet
  // another change from outside.
  await site.documents.update('companies/feitoamao', { website: website!, site: website! });
  // What is typed stays, and what the other one saved stands beside it.
  await expect.poll(() => mateo.getByLabel('Valores').inputValue(), wait).toBe('Ninguém fica de pé.');
  expect(await mateo.getByLabel('Missão').inputValue()).toBe('Uma cadeira para cada vizinho.');

  // Adding somebody stores what was typed before, too.
  await part(mateo, 'Equipe');
  await mateo.getByLabel('Adicionar pelo e-mail').fill('amara@mundareu.example');
  await mateo.getByRole('button', { name: 'Adicionar' }).click();
  await answer(mateo, 'Email encontrado', 'Sim');
  await mateo.getByRole('button', { name: /Amara Okafor/ }).click();
  await mateo.getByLabel('Grupo').selectOption({ label: 'Atendimento' });
  // Nobody presses `Salvar` for the group: choosing it has to be enough. `Atendimento` is stored
  // as 3.
  await expect
    .poll(async () => (await company('feitoamao'))?.workers?.find(({ uid }) => uid === 'amara')?.kind, wait)
    .toBe(3);
  expect(await company('feitoamao')).toMatchObject({
    mission: 'Uma cadeira para cada vizinho.',
    values: 'Ninguém fica de pé.',
  });

  await part(helena, 'Equipe');
  // Helena's page is expected to show the new colleague, group included, from what Mateo stored.
  await helena.getByRole('button', { name: /Amara Okafor.*Atendimento/ }).waitFor();
  await mateo.keyboard.press('Escape');
  // Mateo opens his own entry. The switch is looked up as disabled, so one that he could still use
  // would let the wait run out.
  await mateo.getByRole('button', { name: /Mateo Quispe/ }).click();
  // Nobody locks themselves out.
  await mateo.getByRole('switch', { name: 'Administra a empresa', disabled: true }).waitFor();
});

test('an event is planned, a taken id leads nowhere, and its people are told', async () => {
  const page = await enter('mateo', 'feitoamao');
  await part(page, 'Agenda');
  await page.getByRole('link', { name: 'Novo evento' }).click();
  await page.getByLabel('Nome').fill('Feira de mudas');
  // The identifier follows from the name, in small letters with hyphens for spaces.
  expect(await page.getByLabel('Identificador').inputValue()).toBe('feira-de-mudas');
  // The start stays as the form has set it, so an end in 2020 lies before it and one in 2090 after
  // it.
  await page.getByLabel('Fim', { exact: true }).fill('1/01/2020 10:00');
  await page.getByRole('button', { name: 'Salvar' }).click();
  await page.getByText('O fim vem depois do começo.').waitFor();
  await page.getByLabel('Fim', { exact: true }).fill('1/01/2090 10:00');
  await page.getByRole('button', { name: 'Salvar' }).click();
  // The suggested identifier belongs to an event of another company. Saving must be refused, and
  // the check below makes sure that the other event still has its owner.
  await answer(page, 'Id utilizado');
  expect(await site.documents.get('eventOnApp/feira-de-mudas')).toMatchObject({ company: 'praca' });

  await page.getByLabel('Identificador').fill('mudas-na-oficina');
  await page.getByRole('button', { name: 'Salvar' }).click();
  await answer(page, 'Evento salvo');
  const speakers = page.locator('event-people').first();
  await speakers.getByLabel('Adicionar pelo e-mail').fill('noah@mundareu.example');
  await speakers.getByRole('button', { name: 'Adicionar' }).click();
  // Asked of the whole page and not of `speakers`, which only covers the first list of people.
  await answer(page, 'Email encontrado', 'Sim');
  await speakers.getByText('Noah Bennett').waitFor();
  await page.locator('event-rooms select').selectOption({ label: 'Feito à mão' });
  await page.locator('event-rooms').getByText('Abre primeiro').waitFor();
  // `Salvar` was last pressed before the person and the room were added, so both must have been
  // stored by adding them. Waiting for their texts on the page comes first, as this reads the
  // document only once.
  const planned = (await site.documents.get('eventOnApp/mudas-na-oficina')) as unknown as EventOnAppBean;
  expect(planned).toMatchObject({ company: 'feitoamao', people: ['noah'], rooms: [{ id: '1644803653160' }] });
  // Everybody reads the agenda: no address or birthday goes with the name.
  expect(Object.keys(planned.speakers![0]!).sort()).toEqual(['full_name', 'profile_picture', 'uid']);

  await speakers.getByRole('button', { name: 'Avisar todos' }).click();
  await page.getByLabel('Mensagem').fill('Traga luvas.');
  await answer(page, 'Notificação');
  await page.getByText('Aviso enviado').waitFor();
});

test('what is typed in the office is there again, whatever way one leaves it', async () => {
  const page = await enter('mateo', 'feitoamao&tab=6&open=primera-silla');
  const text = page.locator('event-screen > form').getByLabel('Descrição');
  await text.fill('Traga um martelo.');
  // The order counts. The first way stores `Um banquinho`, and the loop waits for it after every
  // way to know that the record has arrived before it looks at the typed text. Nothing is saved in
  // between, so one and the same text has to survive all four.
  const ways = {
    // Anything that is stored in the event sends its record anew.
    'somebody else': () => site.documents.update('eventOnApp/primera-silla', { attractions: 'Um banquinho' }),
    'another part': () => part(page, 'Carteira').then(() => page.goBack()),
    // Nothing in the page's memory outlives a reload, so the typed text must have been kept
    // somewhere else.
    reload: () => page.reload(),
    'another event': async () => {
      await page.getByRole('link', { name: 'Agenda', exact: true }).last().click();
      await page.getByRole('link', { name: 'Novo evento' }).click();
      await page.getByLabel('Nome').fill('Feira do martelo');
      await page.goBack();
      await page.getByRole('link', { name: /Sua primeira cadeira/ }).click();
    },
  };
  for (const [way, leave] of Object.entries(ways)) {
    await leave();
    await expect.poll(() => page.getByLabel('Atrações').inputValue(), wait).toBe('Um banquinho');
    // The way is passed as the message, so a failure tells which of the four has lost the text.
    expect(await text.inputValue(), way).toBe('Traga um martelo.');
  }
  await page.getByRole('button', { name: 'Salvar' }).click();
  await answer(page, 'Evento salvo');
  // Saving the typed description must not bring back the attractions from before the other
  // person's change.
  expect(await site.documents.get('eventOnApp/primera-silla')).toMatchObject({
    ...{ description: 'Traga um martelo.', attractions: 'Um banquinho' },
  });
  // It is an activity's turn: what is dropped is gone for good.
  await page.getByRole('button', { name: /Escolher a madeira/ }).click();
  const activity = page.locator('#activityModal');
  // A locator searches anew at each use, so this one still fits after the dialog has been closed
  // and opened again.
  const name = activity.getByLabel('Nome');
  const before = await name.inputValue();
  await name.fill('Escolher o ferro');
  await page.keyboard.press('Escape');
  // Found under its old name: the draft shows inside the dialog, while the list keeps to what is
  // stored.
  await page.getByRole('button', { name: /Escolher a madeira/ }).click();
  expect(await name.inputValue()).toBe('Escolher o ferro');
  await activity.getByRole('button', { name: 'Descartar' }).click();
  await expect.poll(() => name.inputValue(), wait).toBe(before);
});

test('the company buys with its own money and hands things on', async () => {
  const page = await enter('mateo', 'feitoamao');
  await part(page, 'Carteira');
  await page.getByRole('button', { name: 'Comprar Chave' }).click();
  const ask = page.getByRole('dialog', { name: /Quantos zintels/ });
  // More than the company can pay. The dialog must say so and stay open, because the same one is
  // used for the purchase of 3.
  await ask.getByLabel('Quantidade').fill('100000');
  await ask.getByRole('button', { name: 'Comprar' }).click();
  await ask.getByText('Você não tem zintels suficiente. Compre mais').waitFor();
  await ask.getByLabel('Quantidade').fill('3');
  await ask.getByRole('button', { name: 'Comprar' }).click();
  await answer(page, 'Tudo certo');
  await page.locator('article', { hasText: 'Chave' }).getByText('30').waitFor();

  await part(page, 'Equipe');
  await page.getByRole('button', { name: /Kenji Morita/ }).click();
  await page.getByRole('button', { name: 'Transferir da carteira' }).click();
  await page.getByRole('combobox', { name: 'Token' }).selectOption({ label: 'Chave' });
  await page.getByRole('button', { name: 'Continuar' }).click();
  await page.getByLabel('Quantidade').fill('2');
  // The button that confirms a transfer is called `Comprar`, too.
  await page.getByRole('button', { name: 'Comprar' }).click();
  await answer(page, 'Tudo certo');
  const bag = [...(await site.documents.list('user-container/kenji/itens')).values()];
  // Compares the whole list, so no key at all fails just as two separate entries would. One entry
  // with the quantity 2 is wanted.
  expect(bag.filter(({ name }) => name === 'Chave').map(({ quantity }) => quantity)).toEqual([2]);
});

test('every part of the office can be used without seeing it, and strangers change nothing', async () => {
  const page = await enter('mateo', 'feitoamao&tab=3', PHONE);
  // What was closed to the stranger opens as soon as they are known.
  await page.locator('presence-chart').waitFor();
  // Asks for less motion, since an area that is examined in the middle of a fade could show
  // contrasts that don't last.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  for (const name of PARTS) {
    await part(page, name);
    // Without this wait the examination could still see the area that was open before.
    await page.getByRole('heading', { level: 2, name }).waitFor();
    expect(await barriers(page), name).toEqual([]);
  }
  const stranger = await visit(site, '/office?id=feitoamao&tab=6&open=primera-silla');
  await stranger.getByRole('heading', { level: 1, name: 'Feito à mão' }).waitFor();
  // `count` doesn't wait. On a page that is still loading it would find no button and prove
  // nothing, so the event's content has to be there first.
  await stranger.locator('event-people').first().waitFor();
  // Covers three languages, because this page was never told which one to use, unlike those from
  // `enter`.
  expect(await stranger.getByRole('button', { name: /Salvar|Guardar|Save/ }).count()).toBe(0);
});
