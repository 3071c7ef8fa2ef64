/*
 * Fills a site with records in old or broken shapes, with numbers kept as text, nulls inside lists
 * and fields left out, and then lets their owner log in, meet a guest, edit a thing and read the
 * phone. All of it is written before anybody logs in. Much of what the test waits for on screen
 * stands beside something broken, so it shows only if the broken part was got over.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { chatLink } from '../../src/model/chat';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1580000000012';
/**
 * Names the sign twice over: as a key of the records to write, and as the path from which its
 * actions are read back.
 */
const SIGN = `roomObjects/${ROOM}/itens/1600000012001`;

/** A room and somebody's records as the platform's first years left them. */
const olderWorld = {
  [`rooms/${ROOM}`]: {
    ...{ id: Number(ROOM), roomName: 2019, event: Number(DEFAULT_WORLD), user: 'caio', gamepath: '/' },
    ...{ background2d: [{ bg: '/assets/rooms/workshop/bg.webp', x: '0', y: '0' }], tileSize: '64' },
    ...{ defaultPlace: { x: '7', y: '10' }, collisions: [{ x: '2', y: '3', w: '2', h: '1', v: '1' }] },
    ...{ admin: null, textures: null, spaces: null, localTalks: null, menuConfig: null, triggers: null },
    roomObjects: [{ position: { x: 6, y: 12 }, name: 'Sem id', link: '/landing' }, null],
  },
  [`roomObjects/${ROOM}/itens/1600000012000`]: { name: 42, position: { x: '4', y: 9 }, colours: null },
  [SIGN]: {
    ...{ id: '1600000012001', name: 'Placa', position: { x: 9, y: 9 }, thumbnail: '/assets/items/note.webp' },
    ...{ action: 'text', param: { text: 'Bem-vindos a 2019' }, version: 3 },
  },
  'contactList/caio/contacts/helena': { uid: 'helena' },
  'userCalendar/caio/calendar/old': { name: 'Reunião antiga', start: '1600000000000' },
  'user-writs/caio/writs/old': { name: 'Sem lista' },
  'user-writs/caio/writs/holes': { name: 'Com buracos', jobs: [null, { kind: 'gotoRoom', name: 'Passear' }] },
};

let site: Site;
beforeAll(async () => {
  site = await openSite({ untouched: true });
  // The cast switches off the type check, since these shapes do not fit the types that the store
  // expects.
  for (const [path, record] of Object.entries(olderWorld)) await site.documents.set(path, record as never);
  // The login below names no room, so this record has to lead there, with both ids given as
  // numbers.
  await site.documents.update('users/caio', { room: Number(ROOM), event: Number(DEFAULT_WORLD) });
  // A line that nobody has signed, and a notice that says nothing.
  const time = Date.now();
  await site.realtime.push(`userChat/${chatLink('caio', 'helena')}`, { createdAt: time, text: 'De 2019' });
  const notice = { kind: 'text', time, read: true, senderUid: 'helena' };
  // The notice without a message goes in first, and the one that the test looks for comes after
  // it, so the empty one must not stop the list.
  for (const one of [notice, { ...notice, message: 'Voltei' }])
    await site.realtime.push('user_notifications/caio', one);
});
afterAll(() => site.close());

test('somebody comes back to a room of years ago, meets people there and goes on building', async () => {
  const page = await visit(site);
  await logIn(page, 'caio');
  const caio = await Visitor.follow(page);
  // Stored with the number 42 as its name and the text '4' as its x, the thing still has to be
  // there, under a name that is text.
  await expect.poll(() => caio.finds('1600000012000'), wait).toBe('42');
  const guest = await Visitor.enter(site, ROOM);
  await expect.poll(() => caio.sees(guest), wait).toBeDefined();
  await page.getByRole('button', { name: 'Ligar microfone' }).waitFor();

  // What the sign did it goes on doing, before what it does from now on.
  const panel = page.locator('#itemManipulationModal');
  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  await panel.getByRole('button', { name: 'Placa' }).click();
  await panel.getByRole('tab', { name: 'Faz' }).click();
  // The sign is stored with a single `action` and its `param`. Adding a step after it is what
  // makes the old action part of a list.
  await panel.getByRole('button', { name: 'E depois…' }).first().click();
  const link = panel.getByRole('button', { name: /^Abrir um link/ });
  await link.first().click();
  await panel.getByRole('textbox').first().fill('/welcome');
  await panel.getByRole('button', { name: 'Pronto' }).click();
  // The stored sign starts without `triggers`, which gives undefined here, and the poll goes on
  // until the edit is saved.
  const actions = async () => JSON.stringify((await site.documents.get(SIGN))?.['triggers']);
  // The pattern also checks the order: the old text has to come before the new link.
  await expect.poll(actions, wait).toMatch(/Bem-vindos a 2019.*\/welcome/);
  await panel.getByText('Salvo', { exact: true }).waitFor();
  await page.keyboard.press('Escape');

  await page.getByRole('button', { name: 'Celular' }).click();
  await page.getByRole('button', { name: 'Contatos' }).click();
  // The contact's record holds nothing but a uid, so the name has to be looked up elsewhere.
  await page.getByRole('listitem').getByText('Helena').first().waitFor();
  for (const [screen, told] of [
    ['Conversas', 'De 2019'],
    ['Avisos', 'Voltei'],
    ['Missões', 'Passear'],
  ] as const) {
    // Each screen is opened from the phone's home screen, and the first round still has the
    // contacts open.
    await page.getByRole('button', { name: 'Tela inicial' }).click();
    await page.getByRole('button', { name: screen }).click();
    await page.getByRole('listitem').getByText(told).first().waitFor();
  }
});
