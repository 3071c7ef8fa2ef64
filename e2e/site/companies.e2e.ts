/*
 * Follows a visitor through a company's pages: films, the world and the way back, a course and its
 * certificate, then the public form and the calendar. Much of it turns on the browser's history,
 * since going back has to close a film, a course or the world and show the page beneath. The tests
 * share one site, but each opens pages of its own with visit.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('a company’s site shows its films and leads into its world, and back leads out again', async () => {
  const page = await visit(site, '/landing?id=feitoamao&lid=oficina');
  const heading = page.getByRole('heading', { name: 'Saia daqui com algo que você fez' });
  await heading.waitFor();
  await page.getByRole('button', { name: /Filmes/ }).click();
  await page.getByRole('button', { name: 'Assistir Um fio' }).click();
  await page.getByRole('dialog').locator('video').first().waitFor();
  // An open film has its own address, which lets goBack close the dialog without leaving the
  // company's page.
  expect(new URL(page.url()).pathname).toBe('/landing/treinamento/ferramentas');
  await page.goBack();
  await page.getByRole('dialog').waitFor({ state: 'hidden' });

  await page.getByRole('button', { name: 'Visitar agora' }).first().click();
  const world = page.frameLocator('#gameFrame');
  // Waits for the element to be attached, not visible as by default, because an overlay that is
  // done may no longer be shown.
  await world.locator('#loader-overlay.done').waitFor({ state: 'attached' });
  await heading.waitFor({ state: 'detached' });
  await page.goBack();
  await heading.waitFor();
  // isVisible answers at once and is false for a missing frame as well as a hidden one, so either
  // will do.
  expect(await page.locator('#gameFrame').isVisible()).toBe(false);
});

test('a course goes on where one was, on the pages around it and after a reload', async () => {
  const page = await visit(site, '/treinamento?id=feitoamao&lid=oficina');
  await page.getByRole('button', { name: 'Começar : Afiar um formão' }).click();
  const course = page.getByRole('dialog', { name: 'Afiar um formão' });
  // A locator searches anew at each use, so this one still works after the course has been closed
  // and opened again.
  const next = course.getByRole('button', { name: 'Próximo' });
  await next.click();
  await course.getByRole('heading', { name: 'O ângulo' }).waitFor();
  // Moving to the second step adds nothing to the history: one step back leaves the whole course,
  // and one forward returns to 'O ângulo', not to 'A pedra'.
  await page.goBack();
  await course.waitFor({ state: 'hidden' });
  expect(new URL(page.url()).search).toBe('?id=feitoamao&lid=oficina');
  await page.goForward();
  await course.getByRole('heading', { name: 'O ângulo' }).waitFor();
  await page.keyboard.press('Escape');
  // Starting over shows 'A pedra', but closing it there must not lose the place reached before:
  // 'Continuar' still opens 'O ângulo'.
  await page.getByRole('button', { name: 'Do começo : Afiar um formão' }).click();
  await course.getByRole('heading', { name: 'A pedra' }).waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Continuar : Afiar um formão' }).click();
  await course.getByRole('heading', { name: 'O ângulo' }).waitFor();
  await next.click();
  await course.getByRole('button', { name: 'Concluir' }).click();

  await page.getByRole('link', { name: 'Meus certificados' }).click();
  // The address has to change before the reload, or the page with the courses could be the one
  // loaded again.
  await page.waitForURL('**/treinamento/meus-certificados?section=meus-certificados');
  await page.reload();
  await page.getByRole('article').getByText('Afiar um formão').waitFor();
  await page.getByRole('link', { name: 'Meus Cursos' }).click();
  await page.getByRole('button', { name: 'Ver de novo' }).waitFor();
});

test('an address without a company says what to do', async () => {
  // The first has no id, the second an id with a lid of x, and the third an id that decodes to
  // a/b, with a slash in it. All must end at the same heading.
  for (const path of ['/landing', '/landing?id=praca&lid=x', '/treinamento?id=a%2Fb']) {
    const page = await visit(site, path);
    await page.getByRole('heading', { name: 'Ainda não há uma página aqui' }).waitFor();
    await page.getByRole('link', { name: 'Voltar ao início' }).click();
    await page.getByRole('heading', { name: 'A praça está aberta' }).waitFor();
  }
});

test('a public page’s form is sent once, and keeps what is written when it can’t be', async () => {
  const page = await visit(site, '/index.html');
  // Once a day it has something to say, but not over the banner.
  await page.getByRole('button', { name: 'Entendi' }).click();
  // count doesn't wait, so this looks at the page as it is right after the banner is answered. The
  // dialog is expected after the reload.
  expect(await page.getByRole('dialog').count()).toBe(0);
  await page.reload();
  await page.getByRole('dialog').getByRole('button', { name: 'Fechar' }).click();
  const comment = page.locator('#validationDefault05');
  await page.locator('#validationDefault01').fill('Rosa');
  await comment.fill('Quero uma praça.\nE um banco.');
  const send = page.getByRole('button', { name: 'Enviar' });

  await page.context().setOffline(true);
  await send.click();
  await page.getByText('Você está sem conexão.').waitFor();
  expect(await comment.inputValue()).toContain('banco');

  await page.context().setOffline(false);
  // It arrives, and the answer doesn't.
  await page.route(
    '**/postMail',
    async (route) => {
      // fetch carries the request to the server, and abort then drops the reply, so the page sees
      // a failed connection although the message got through. With times at 1, the next attempt
      // passes untouched.
      await route.fetch({ timeout: 0 });
      await route.abort('connectionreset');
    },
    { times: 1 },
  );
  await send.click();
  await page.getByText('O envio não foi confirmado.').waitFor();
  // One message has already arrived and a double press follows, yet the outbox must show the text
  // exactly once at the end.
  await send.dblclick();
  await page.getByRole('dialog', { name: 'Mensagem enviada' }).getByRole('button').click();
  // The field empties only after a confirmed sending; the offline attempt left its text in place.
  expect(await comment.inputValue()).toBe('');
  const outbox = await visit(site, site.outbox);
  expect(await outbox.getByText('Quero uma praça.').count()).toBe(1);

  await page.getByRole('heading', { name: 'Na agenda' }).scrollIntoViewIfNeeded();
  // count gives the number at that moment, so it is asked again until at least four items are
  // there.
  await expect.poll(() => page.locator('.carousel-item').count(), wait).toBeGreaterThan(3);
  expect(await page.locator('.carousel-item').first().locator('article').count()).toBe(4);
});

test('a calendar shows its dates as soon as that is allowed', async () => {
  const page = await visit(site, '/calendar');
  await page.getByRole('button', { name: 'Conectar a agenda' }).click();
  await page.getByRole('button', { name: 'Permitir' }).click();
  // The date has to appear after the permission alone, with no reload in between.
  await page.getByText('Ensaio do coral').waitFor();
});
