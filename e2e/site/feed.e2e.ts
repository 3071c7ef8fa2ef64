import { readFileSync } from 'node:fs';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

const around = readFileSync(new URL('../../assets/public/rooms/plaza/cafe-1024.jpg', import.meta.url));

test('pictures become a place, others look into it, and a double click is one like', async () => {
  const page = await visit(site, '/');
  await logIn(page, 'beatriz');
  await page.goto('/social');
  await page.getByRole('tab', { name: 'Criar um lugar' }).click();
  await page.locator('#background2dMultipleUploader').setInputFiles([
    { name: 'id-1-t-2.jpg', mimeType: 'image/jpeg', buffer: around },
    { name: 'id-2-t-1.jpg', mimeType: 'image/jpeg', buffer: around },
    { name: 'id-3.png', mimeType: 'image/png', buffer: Buffer.from('Isto é um texto.') },
  ]);
  await page.getByText('2 cantos, um caminho').waitFor();
  await page.getByText('id-3.png: Por favor, selecione apenas').waitFor();
  const name = `Canto ${Date.now()}`;
  await page.getByLabel('Dê um nome para a sua imagem').fill(name);
  await page.getByLabel('Dê uma descrição para a sua imagem').fill('Dois cafés');
  await page.getByRole('button', { name: 'Criar e entrar' }).click();
  const maker = await Visitor.follow(page);
  await expect.poll(() => maker.world().evaluate(() => worldClient.room?.roomName), wait).toBe(name);
  await page.getByRole('button', { name: 'Voltar aos lugares' }).click();

  const other = await visit(site, '/social', { width: 390, height: 844 });
  // Somebody is known as a guest once the page's world has found out who is here.
  await other.locator('world-cover').waitFor({ state: 'detached' });
  await other.getByRole('button', { name, exact: true }).click();
  await other.getByRole('button', { name: /^Curtir/ }).dblclick();
  const cards = await site.documents.list('social-rooms');
  const [id] = [...cards].find(([, card]) => card.name === name)!;
  const card = () => site.documents.get(`social-rooms/${id}`);
  await expect.poll(card, wait).toMatchObject({ views: 2, likes: 1 });
});
