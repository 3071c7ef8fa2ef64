/*
 * Drives browser pages through the account forms of one running site: setting a forgotten
 * password, signing up over a connection that breaks, and logging in, logging out and registering
 * at a company's own address. The site is opened once and shared by the tests, so what one stores,
 * such as a changed password, is still there for the next, and sign-ups take a fresh address each
 * time. The pages answer asynchronously, so after a press the tests wait for a text, an address or
 * a response before they rely on its result.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, PASSWORD, type Site } from '../support/site';
import { newAddress, visit, wait } from '../support/visit';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/**
 * The exact match is needed because names contain each other: 'Criar conta' is also part of
 * 'Entrar ou criar conta', and a click that finds two buttons fails.
 */
const click = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/**
 * Serves the dialog and the company's page alike, since both have the same labels and take Enter.
 * It returns when the key is pressed, not when somebody is logged in, so the caller has to wait
 * for an address or an error text.
 */
async function logIn(page: Page, email: string, password: string): Promise<void> {
  await page.getByLabel('E-mail', { exact: true }).fill(email);
  await page.getByLabel('Senha', { exact: true }).fill(password);
  await page.keyboard.press('Enter');
}

/** The page loads anew after it: whatever is opened before that is lost. */
async function logOut(page: Page): Promise<void> {
  await click(page, 'Sair da conta');
  // The confirming button has the same name as the one that opened the dialog, so it is looked for
  // inside the dialog.
  const sure = page.getByRole('dialog').getByRole('button', { name: 'Sair da conta' });
  // The wait begins together with the click: a load that was over before the wait began would be
  // missed, and the test would hang until its time runs out.
  await Promise.all([page.waitForEvent('load'), sure.click()]);
}

/** On a busy computer the dialog still moves when somebody presses in it: it stands still for as long as that takes. */
async function pressWhileItRises(page: Page): Promise<void> {
  // Ten minutes for the animation mean that it is still running at each check below, however slow
  // the computer is.
  const slowly = await page.addStyleTag({ content: 'dialog.sheet[open] { animation-duration: 600s }' });
  await click(page, 'Entrar ou criar conta');
  const dialog = page.getByRole('dialog');
  // Gives one state for each animation of the sheet itself, so ['running'] also says that there is
  // exactly one.
  const rises = () => dialog.evaluate((sheet) => sheet.getAnimations().map(({ playState }) => playState));
  const { x, y } = (await dialog.getByRole('button', { name: 'Criar conta' }).boundingBox())!;
  expect(await rises()).toEqual(['running']);
  await page.mouse.move(x + 5, y + 5);
  // Press and release are sent apart so that the state between them can be read. A locator's click
  // would not do here, because it waits until its target stands still.
  await page.mouse.down();
  expect(await rises()).toEqual(['paused']);
  await page.mouse.up();
  await expect.poll(rises).toEqual(['running']);
  // The dialog gets its usual duration back, so that later clicks, which wait for a button to come
  // to rest, can go on.
  await slowly.evaluate((style) => (style as Element).remove());
}

test('who has forgotten the password gets a mail, sets a new one and is let in', async () => {
  const page = await visit(site);
  await click(page, 'Entrar ou criar conta');
  await logIn(page, 'amara@mundareu.example', 'errada-errada');
  await page.getByText('E-mail ou senha incorretos.').waitFor();
  await click(page, 'Esqueci minha senha');
  await page.getByText('Enviamos um e-mail').waitFor();

  const mail = await visit(site, site.outbox);
  // The link is known by either word in its name, and the first match is taken because a click
  // accepts one element only.
  await mail
    .getByRole('link', { name: /oobCode|senha/i })
    .first()
    .click();
  await mail.getByLabel('Nova senha').fill('uma-senha-nova');
  await mail.getByLabel('Repita a senha').fill('uma-senha-nova');
  // Without a name this works as long as the page has a single button.
  await mail.getByRole('button').click();
  await mail.getByText('Sua senha foi trocada').waitFor();

  // The first page has stayed open all along with its notice about the mail, which is closed
  // before the log-in form is used again.
  await click(page, 'OK');
  await logIn(page, 'amara@mundareu.example', 'uma-senha-nova');
  await page.waitForURL('**/game');
});

test('a new account stays logged in on later pages, and logging out ends it', async () => {
  const page = await visit(site);
  await pressWhileItRises(page);
  await page.getByLabel('Nome').fill('Rosa');
  const address = newAddress('rosa');
  await page.getByLabel('E-mail', { exact: true }).fill(address);
  await page.getByLabel('Senha', { exact: true }).fill('rosa-rosa');
  await page.getByLabel('Repita a senha').fill('rosa-rosa');
  await page.getByRole('dialog').getByRole('button', { name: 'Criar conta' }).click();
  await page.getByText('Você precisa ler e aceitar').waitFor();
  await page.getByLabel('Li e aceito').check();
  // The connection is lost when the account is there and its record isn't: logging in makes up for it.
  await page.route(/documents:(batchGet|commit)/, (route) => route.abort());
  // The wait is set up before the click, as the answer could otherwise come unnoticed. Once it is
  // there the account exists, and the page can be left.
  const made = page.waitForResponse(/accounts:signUp/);
  await page.getByRole('dialog').getByRole('button', { name: 'Criar conta' }).click();
  await made;
  // The page would go on trying.
  await page.goto('about:blank');
  // Requests may still be in the handler's hands at this moment, and their errors must not fail
  // the test.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  await page.goto('/');
  await click(page, 'Entrar ou criar conta');
  await logIn(page, address, 'rosa-rosa');
  const name = page.getByRole('dialog', { name: 'Falta só o seu nome' }).getByLabel('Nome');
  // As quickly as fingers are: an Enter that comes with the dialog isn't meant for it.
  await name.pressSequentially('Rosa', { delay: 100 });
  await page.keyboard.press('Enter');
  await page.waitForURL('**/game');

  await page.goto('/userprofile');
  await page.getByLabel('Sobre você').fill('Planto árvores.');
  // Nothing is pressed to save: the text has to be stored by the page itself and survive the
  // reload.
  await page.reload();
  await expect.poll(() => page.getByLabel('Sobre você').inputValue(), wait).toBe('Planto árvores.');

  await page.goto('/welcome');
  await page.getByText('Rosa').waitFor();
  await logOut(page);
  await page.getByText('Dá para entrar sem conta.').waitFor();
  // The reload shows that the session has ended and not just the view of it.
  await page.reload();
  await page.getByText('Dá para entrar sem conta.').waitFor();
  // What the browser may keep says that somebody has been here, and opens nothing.
  expect((await page.context().cookies()).map(({ name }) => name)).toEqual(['own-browser']);
});

test('a company lets its workers in, turns strangers away and takes in who registers', async () => {
  const enter = async (person: string) => {
    const page = await visit(site, '/login/feitoamao');
    await page.getByLabel('Li e aceito').check();
    await logIn(page, `${person}@mundareu.example`, PASSWORD);
    return page;
  };
  const worker = await enter('kenji');
  await worker.waitForURL('**/welcome?event=1592880902713&room=1644803653160');
  const stranger = await enter('grace');
  await stranger.getByText('Usuário não cadastrado para a empresa').waitFor();
  // Read after the refusal has appeared, because before an answer the address would be the same
  // for anybody.
  expect(stranger.url()).toContain('/login/feitoamao');

  const address = newAddress('lia');
  const newcomer = await visit(site, '/register/feitoamao');
  await newcomer.getByLabel('Nome').fill('Lia');
  await newcomer.getByLabel('E-mail', { exact: true }).fill(address);
  await newcomer.getByLabel('Senha', { exact: true }).fill('lia-lia-lia');
  await newcomer.getByLabel('Repita a senha').fill('lia-lia-lia');
  await newcomer.getByLabel('Li e aceito').check();
  await click(newcomer, 'Criar conta');
  await newcomer.getByText('Você entra como Lia').waitFor();
  // Logging out first makes the later log-in prove the new password, not a session left over from
  // registering.
  await logOut(newcomer);
  await newcomer.getByText('Dá para entrar sem conta.').waitFor();
  await newcomer.goto('/login/feitoamao');
  await newcomer.getByLabel('Li e aceito').check();
  await logIn(newcomer, address, 'lia-lia-lia');
  await newcomer.waitForURL('**/welcome?*');
});
