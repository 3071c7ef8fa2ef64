import type { Page } from 'playwright-core';
import { PASSWORD } from './site';
import { newAddress } from './visit';

const offer = (page: Page) =>
  page.getByRole('button', { name: 'Entrar ou criar conta', exact: true }).click();

/** One of the seeded people logs in on the front page. */
export async function logIn(page: Page, person: string): Promise<void> {
  await offer(page);
  await page.getByLabel('E-mail', { exact: true }).fill(`${person}@mundareu.example`);
  await page.getByLabel('Senha', { exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
  await page.waitForURL('**/game');
}

/** A newcomer called Rosa makes an account, where a page offers it. */
export async function signUp(page: Page): Promise<void> {
  await offer(page);
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Criar conta' }).click();
  await page.getByLabel('Nome').fill('Rosa');
  await page.getByLabel('E-mail', { exact: true }).fill(newAddress('rosa'));
  await page.getByLabel('Senha', { exact: true }).fill('rosa-rosa');
  await page.getByLabel('Repita a senha').fill('rosa-rosa');
  await page.getByLabel('Li e aceito').check();
  await dialog.getByRole('button', { name: 'Criar conta' }).click();
}
