/*
 * Checks that what one person does, or what changes in the documents, arrives with whoever is in
 * the room. Words and requests go from one guest's page to the other's, and the answer travels
 * back. Things are written straight into the site's documents and then looked up in the running
 * world, once while it is open and once while it is still loading.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Opens the dialog about the other person and asks them something. Guests go by the end of their id. */
async function ask({ page }: Visitor, { uid }: Visitor, request: string): Promise<void> {
  await page.getByRole('button', { name: 'Pessoas' }).click();
  await page.locator('people-panel button.person', { hasText: uid.slice(-4) }).click();
  await page.getByRole('button', { name: request }).click();
  // The request goes out only after this confirmation.
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
}

test('people write to each other; requests reach the other person, and the answers come back', async () => {
  const [ana, ben] = await Promise.all([Visitor.enter(site, ROOM), Visitor.enter(site, ROOM)]);
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();

  await ana.page.getByRole('button', { name: 'Escreva para quem está perto' }).click();
  await ana.page.keyboard.type('Oi, tudo bem?');
  // Nobody hears who does not stand anywhere yet: then the words stay in the field.
  const send = async () => {
    await ana.page.keyboard.press('Enter');
    // An emptied field is the sign that the words went out. Each poll presses Enter again, and it
    // stops at the first empty field, so they are sent once.
    return ana.page.locator('#chatMessageInput').inputValue();
  };
  await expect.poll(send, wait).toBe('');
  await ben.page.getByRole('log').getByText('Oi, tudo bem?').waitFor();

  await ask(ana, ben, 'Chamar para perto');
  await ben.page
    .getByRole('dialog', { name: 'Pedido de teleporte' })
    .getByRole('button', { name: 'RECUSAR' })
    .click();
  // Ben's refusal has to come back to Ana as a dialog of its own.
  await ana.page.getByRole('dialog', { name: 'Pedido de teleporte recusado' }).waitFor();
});

test('a thing that is put into the room, renamed and taken away is so for whoever is there', async () => {
  const ana = await Visitor.enter(site, ROOM);
  const vase = `roomObjects/${ROOM}/itens/vase`;
  await site.documents.set(vase, { objectId: 'vase', name: 'Vaso', position: { x: 1, y: 1, z: 0 } });
  // `finds` is polled for the thing's name, and for undefined once it has been taken away.
  await expect.poll(() => ana.finds('vase'), wait).toBe('Vaso');
  await site.documents.update(vase, { name: 'Vaso azul' });
  await expect.poll(() => ana.finds('vase'), wait).toBe('Vaso azul');
  await site.documents.remove(vase);
  await expect.poll(() => ana.finds('vase'), wait).toBeUndefined();
});

test('what changes in a room while its page is still loading is there when it opens', async () => {
  const vase = `roomObjects/${ROOM}/itens/late`;
  await site.documents.set(vase, { objectId: 'late', name: 'Vaso', position: { x: 1, y: 1, z: 0 } });
  // The plain page lets the route be set before the world's own page is asked for.
  const page = await visit(site, '/config.json');
  let held = false;
  // Holds the world's page back for about four seconds. The new name is written after three,
  // between the shell's reading and the page's opening, so a list read early would still say
  // 'Vaso'.
  await page.route('**/gamephoto.html*', async (route) => {
    // The shell reads the room's things meanwhile.
    await pause(3000);
    await site.documents.update(vase, { name: 'Vaso azul' });
    await pause(1000);
    await route.continue();
    held = true;
  });
  const ana = await Visitor.enter(site, ROOM, page);
  // Proves that the route caught the page; otherwise the test could pass without any delay.
  expect(held).toBe(true);
  await expect.poll(() => ana.finds('late'), wait).toBe('Vaso azul');
});
