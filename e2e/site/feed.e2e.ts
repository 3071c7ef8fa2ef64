/*
 * Drives the `/social` pages in a real browser against one site that all tests here share: places
 * are made from pictures, a film and a model, then opened, liked and peeked into. The checks
 * compare what the page shows with what stands in the `social-rooms` documents, and read the
 * running world through `worldClient`. Because the documents outlive a single test, the name of
 * each place made through the form ends in the current time, and the tests find it again by that
 * name.
 */
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/**
 * Exists only in the world's own page, so it may be used only inside functions handed to
 * `evaluate`, which run there and not in the test.
 */
declare const worldClient: Client;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/**
 * Resolved against this module and not the working directory, so the tests can be started from
 * anywhere. Without an encoding the result is a Buffer, as `setInputFiles` wants it.
 */
const asset = (path: string) => readFileSync(new URL(`../../assets/public/${path}`, import.meta.url));
const around = asset('rooms/plaza/cafe-1024.jpg');

/** Names the place, and makes it. */
async function make(page: Page, name: string): Promise<void> {
  // Needs the form that `startMaking` opens. The click at the end doesn't wait for the place to
  // exist, so callers poll for the room's name afterwards.
  await page.getByLabel('Dê um nome para a sua imagem').fill(name);
  await page.getByLabel('Dê uma descrição para a sua imagem').fill('Feito agora');
  await page.getByRole('button', { name: 'Criar e entrar' }).click();
}

async function startMaking(who: string): Promise<Page> {
  const page = await visit(site, '/');
  await logIn(page, who);
  await page.goto('/social');
  await page.getByRole('tab', { name: 'Criar um lugar' }).click();
  return page;
}

/** A second of a moving picture, as a phone films it. */
function dropFilm(page: Page): Promise<void> {
  // The function runs in the page, so it can use browser objects but nothing from this module.
  return page.evaluate(async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1024, height: 512 });
    const pen = canvas.getContext('2d')!;
    const camera = new MediaRecorder(canvas.captureStream(15), {
      mimeType: 'video/mp4;codecs=vp9',
      videoBitsPerSecond: 4e6,
    });
    const parts: Blob[] = [];
    camera.ondataavailable = ({ data }) => parts.push(data);
    // Set up before `stop` is called. The recorder hands over its last data before it fires
    // `stop`, so `parts` is complete once this resolves.
    const filmed = new Promise((resolve) => (camera.onstop = resolve));
    camera.start();
    // Twenty pictures with 60 ms after each make at least 1.2 seconds. At the requested 4 million
    // bits per second that comes to roughly 600 kB.
    for (let picture = 0; picture < 20; picture++) {
      // Random squares compress badly, which keeps the film from shrinking to almost nothing: the
      // upload has to last long enough to be interrupted.
      for (let at = 0; at < 400; at++) {
        pen.fillStyle = `hsl(${Math.random() * 360} 80% 50%)`;
        pen.fillRect(Math.random() * 1024, Math.random() * 512, 60, 60);
      }
      await new Promise((resolve) => setTimeout(resolve, 60));
    }
    camera.stop();
    await filmed;
    // A script can't construct a FileList itself, but a DataTransfer has one to give. Assigning it
    // to the field fires no event, hence the `change` that is dispatched by hand.
    const files = new DataTransfer();
    files.items.add(new File(parts, 'quintal.MP4', { type: 'video/mp4' }));
    const field = document.querySelector<HTMLInputElement>('#background2dMultipleUploader')!;
    field.files = files.files;
    field.dispatchEvent(new Event('change', { bubbles: true }));
  });
}

test('pictures become a place, others look into it, and a double click is one like', async () => {
  const page = await startMaking('beatriz');
  // Two real pictures and a text that only claims to be a PNG: the page should count two corners
  // and complain about `id-3.png` by name. The first two names mention each other's number, and
  // that is expected to count as one path, not two.
  await page.locator('#background2dMultipleUploader').setInputFiles([
    { name: 'id-1-t-2.jpg', mimeType: 'image/jpeg', buffer: around },
    { name: 'id-2-t-1.jpg', mimeType: 'image/jpeg', buffer: around },
    { name: 'id-3.png', mimeType: 'image/png', buffer: Buffer.from('Isto é um texto.') },
  ]);
  await page.getByText('2 cantos, um caminho').waitFor();
  await page.getByText('id-3.png: Por favor, selecione apenas').waitFor();
  const name = `Canto ${Date.now()}`;
  await make(page, name);
  const maker = await Visitor.follow(page);
  await expect.poll(() => maker.world().evaluate(() => worldClient.room?.roomName), wait).toBe(name);
  await page.getByRole('button', { name: 'Voltar aos lugares' }).click();

  // Somebody without an account has got the link to the maker's places.
  const other = await visit(site, '/social?uid=beatriz', { width: 390, height: 844 });
  await other.getByRole('button', { name, exact: true }).click();
  await other.getByRole('button', { name: /^Curtir/ }).dblclick();
  const cards = await site.documents.list('social-rooms');
  // Takes the key of the first entry with this name. If there is no such card, the destructuring
  // throws and the test ends here.
  const [id] = [...cards].find(([, card]) => card.name === name)!;
  const card = () => site.documents.get(`social-rooms/${id}`);
  // Two clicks could add up to two likes or cancel each other out; exactly one is wanted. The
  // numbers are polled because they are stored some time after the click.
  await expect.poll(card, wait).toMatchObject({ views: 2, likes: 1 });
});

test('a film goes on after the connection broke, and nothing is to be seen before it has arrived', async () => {
  const page = await startMaking('caio');
  await dropFilm(page);
  await page.getByText('Um canto, nenhum caminho').waitFor();
  const name = `Quintal ${Date.now()}`;
  // Registered before `make` presses the button, since a request that leaves earlier than the wait
  // begins would be missed. The address is decoded because its parts may be percent-encoded.
  const sending = page.waitForRequest((request) =>
    decodeURIComponent(request.url()).includes('backgroundPhoto'),
  );
  await make(page, name);
  await sending;
  // Cut only after the upload's request has gone out, so the break falls into the sending and not
  // before it.
  await page.context().setOffline(true);
  // Gives a card that is stored too early four seconds to show itself. The documents are read from
  // the test and not through the page, so that works while the page is offline.
  await page.waitForTimeout(4000);
  const cards = async () =>
    [...(await site.documents.list('social-rooms')).values()].map((card) => card.name);
  expect(await cards()).not.toContain(name);
  await page.context().setOffline(false);
  const maker = await Visitor.follow(page);
  await expect.poll(() => maker.world().evaluate(() => worldClient.room?.roomName), wait).toBe(name);
  expect(await cards()).toContain(name);
  const film = await maker.world().evaluate(() => worldClient.room?.backgroundPhoto?.[0]?.video);
  // Fetches the stored film by its address: it has to be there and be served as a film, although
  // the file's name ended in capital letters.
  const answer = await page.request.get(film!);
  expect([answer.status(), answer.headers()['content-type']]).toEqual([200, 'video/mp4']);
});

test('a model is stood up by its owner, becomes a place, and others peek into it', async () => {
  const page = await startMaking('beatriz');
  // With an empty type, the page has only the name and the bytes to recognise a model by.
  await page
    .locator('#background2dMultipleUploader')
    .setInputFiles({ name: 'lanterna.glb', mimeType: '', buffer: asset('items/lantern.glb') });
  await page.getByText('0,4 × 2 m, 0,4 m de altura').waitFor();
  // Turning swaps depth and height: 0.4 × 2 m and 0.4 m high becomes 0.4 × 0.4 m and 2 m high.
  await page.getByRole('button', { name: 'Está deitado? Virar' }).click();
  await page.getByText('0,4 × 0,4 m, 2 m de altura').waitFor();
  const name = `Lanterna ${Date.now()}`;
  await make(page, name);
  const maker = await Visitor.follow(page);
  await expect.poll(() => maker.world().evaluate(() => worldClient.room?.roomName), wait).toBe(name);
  // The browser's own way back leads out of the place, and no further.
  await page.goBack();
  // The card can only be pressed if the step back ended on the list of places.
  await page.getByRole('button', { name, exact: true }).click();
  await page.getByRole('button', { name: 'Espiar' }).click();
  await expect.poll(() => maker.world().evaluate(() => worldClient.room?.roomName), wait).toBe(name);
  await page.getByRole('dialog', { name }).waitFor();
});

test('the way out of a linked page doesn’t lead through what one saw there', async () => {
  const page = await visit(site, '/social?uid=beatriz', { width: 720, height: 560 });
  await page.getByRole('button', { name: 'Visitar: Desenhei a praça inteira' }).click();
  const frame = await (await page.waitForSelector('#iframeOfGameOut')).contentFrame();
  // Each of these visits inside the frame adds a step to the browser's history. A way out that
  // merely went one step back would end on one of these pages instead of the list.
  for (const path of ['/meet.html', '/roleta.html']) {
    await frame!.waitForLoadState();
    await frame!.evaluate((address) => location.assign(address), path);
    await frame!.waitForURL(`**${path}*`);
  }
  await page.getByRole('button', { name: 'Voltar aos lugares' }).click();
  await page.waitForURL('**/social?uid=beatriz');
});

test('whoever looks at a card has done nothing that its picture names', async () => {
  const [card] = (await site.documents.list('social-rooms')).values();
  const id = String(Date.now());
  const purse = () => site.documents.get('wallets/user_noah');
  const before = await purse();
  const spend = '/functions/wallet/sendLamports?uid=noah&quantity=7000000000';
  // The spread comes first, so `id` and `photo` replace those of the copied card. Whoever is shown
  // this card has a browser that asks for the payment address as if it were a picture.
  await site.documents.set(`social-rooms/${id}`, { ...card, id, photo: spend });
  // She runs the platform, and may give its money away.
  const page = await visit(site, '/');
  await logIn(page, 'helena');
  // Has to wait before the page is opened, because the card's picture may be requested while it
  // loads.
  const asked = page.waitForResponse((answer) => answer.url().includes(spend));
  await page.goto('/social');
  await page.getByRole('tab', { name: 'Lugares' }).click();
  expect((await asked).status()).toBe(403);
  expect(await purse()).toEqual(before);
  // Taken away before the second half, so that the `fetch` below is what changes the purse.
  await site.documents.remove(`social-rooms/${id}`);
  // What she asks for herself happens.
  const given = await page.evaluate(
    async (address) => (await fetch(address, { headers: { Accept: 'application/json' } })).status,
    spend,
  );
  expect(given).toBe(200);
  expect(await purse()).not.toEqual(before);
});
