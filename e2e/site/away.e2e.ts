/*
 * Cuts a page's connection before the sign-in button is pressed for the first time, and checks
 * that the form follows by itself once the connection returns, with no second press.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, type Site } from '../support/site';
import { visit } from '../support/visit';

let site: Site;
beforeAll(async () => void (site = await openSite()));
afterAll(() => site.close());

test('what somebody opens while the server is away opens when it is back, and the page stays', async () => {
  const page = await visit(site);
  const offer = page.getByRole('button', { name: 'Entrar ou criar conta', exact: true });
  await offer.waitFor();
  // A reload would bring back the document's own title, so finding this one at the end proves that
  // the page was never replaced.
  await page.evaluate(() => (document.title = 'the same page'));
  await page.context().setOffline(true);
  await offer.click();
  const note = page.getByText('Sem conexão. Assim que ela voltar, você continua daqui.');
  await note.waitFor();
  await page.context().setOffline(false);
  await page.getByLabel('E-mail', { exact: true }).waitFor();
  await note.waitFor({ state: 'detached' });
  expect(await page.title()).toBe('the same page');
});
