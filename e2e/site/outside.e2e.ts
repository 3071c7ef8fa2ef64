/*
 * Lets two people from separate homes use the site together through a single outside address: they
 * see each other, speak, buy and upload, and meet again after an update. `watch` collects the
 * origins that their pages turn to, so the test can show that nothing but this one address was
 * needed. `enter` logs a person in at their home and brings them into the same room.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import { openOutside, type Outside } from '../support/outside';
import type { Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';

let outside: Outside;
beforeAll(async () => void (outside = await openOutside()));
afterAll(() => outside.close());

/** Notes where a page, its frames and workers ask for anything, sockets included. */
function watch(page: Page, asked: Set<string>): void {
  // Keeps the origin without the path, and skips addresses such as `blob:` and `data:`, which
  // reach no server.
  const note = (address: string) => {
    if (/^(https?|wss?):/.test(address)) asked.add(new URL(address).origin);
  };
  // Sockets aren't reported as requests, so they need a listener of their own.
  page.context().on('request', (request) => note(request.url()));
  page.on('websocket', (socket) => note(socket.url()));
}

test('people at home meet, talk, trade and upload through one port, and are together again after an update', async () => {
  const asked = new Set<string>();
  const enter = async (site: Site, person: string) => {
    const page = await visit(site, '/', { width: 900, height: 600 });
    watch(page, asked);
    await logIn(page, person);
    return Visitor.enter(site, ROOM, page);
  };
  const [home, other] = outside.homes;
  const [bia, caio] = await Promise.all([enter(home, 'beatriz'), enter(other, 'caio')]);
  await expect.poll(() => bia.sees(caio), wait).toBeDefined();

  // No way leads from one home to the other but by the relay.
  await caio.page.getByRole('button', { name: 'Microfone', exact: true }).click();
  // Looks in Bia's window for a tile that speaks and isn't her own: Caio's voice has to have
  // arrived, not just his name.
  await bia.page.frameLocator('#gameFrame').locator('.talkTile.speaks:not(.own)').waitFor(wait);

  await bia
    .world()
    .evaluate(() =>
      parent.postMessage({ kind: 'vendorTalk', param: { npcId: 'feirinha' }, distance: 0 }, origin),
    );
  const stall = bia.page.getByRole('dialog', { name: 'Feirinha do Mateo' });
  await stall.getByRole('button', { name: 'Girassol' }).click();
  await stall.getByRole('button', { name: /^Comprar por/ }).click();
  await bia.page.getByText('Já está na sua bolsa.').waitFor();

  await caio.page.getByRole('button', { name: /^Celular/ }).click();
  await caio.page
    .locator('#cellphone')
    .getByRole('button', { name: /Ver meu perfil/ })
    .click();
  const photo = caio.page.locator('.photo');
  const shown = () => photo.locator('img').getAttribute('src');
  const before = await shown();
  await photo.locator('input').setInputFiles('docs/plaza.jpg');
  await expect.poll(shown, wait).not.toBe(before);

  const { host, origin } = new URL(outside.address);
  // One host and port under two schemes, one for requests and one for sockets. The expected list
  // is in sorted order, too.
  expect([...asked].sort()).toEqual([origin, `wss://${host}`]);

  await outside.update();
  // Bia moves after the update while both pages stay open, so Caio can only know her new place
  // through a renewed connection. A precision of 1 allows a difference of less than 0.05.
  await bia.walk(1);
  const { x, y } = await bia.place();
  await expect
    .poll(() => caio.sees(bia), wait)
    .toMatchObject({ x: expect.closeTo(x, 1), y: expect.closeTo(y, 1) });
});
