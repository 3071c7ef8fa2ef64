/*
 * Follows the ways between rooms and pages in the shell: to a meeting room with its own screen,
 * out of rooms that won't open or are removed, and from a new account through an event to logging
 * out. Rooms that a test breaks or removes are written by that test under ids of their own, so the
 * seeded ones stay whole. Each step waits for an address, a text or the bar of the world before it
 * goes on.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { signUp } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';

const WORKSHOP = '1644803653160';
const MEETING = '1644803653164';
const EMPTY_HALL = '1644803653891';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

const roomAddress = (room: string) => `/gameevent/${DEFAULT_WORLD}?room=${room}`;
/**
 * The bar stands for having got into a room. It gets twice the usual patience, because a whole
 * room has to load first.
 */
const inRoom = (page: Page) => page.locator('world-bar').waitFor({ timeout: 2 * PATIENCE });
/**
 * The name is exact because "Sair" is also the beginning of "Sair da conta": leaving a room must
 * not press the button for logging out.
 */
const click = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

test('a meeting room opens in its own screen, and a room whose page isn’t there leads on', async () => {
  const page = await visit(site, roomAddress(MEETING));
  await page.waitForURL(`**/meeting/${DEFAULT_WORLD}?room=${MEETING}`);
  await inRoom(page);
  await page.getByRole('heading', { name: 'Moradores da praça' }).waitFor();

  // The view sends this room to a page of its own, and the route below lets that page be missing.
  await site.documents.set('rooms/985', { id: '985', roomName: 'Pista', view: 'RACE', event: DEFAULT_WORLD });
  await page.route('**/gamerace.html*', (route) => route.fulfill({ status: 404 }));
  await page.goto(roomAddress('985'));
  await page.getByText('Esta sala não está abrindo').waitFor();
  await page.getByRole('link', { name: 'Ir para a praça' }).click();
  await page.waitForURL(`**room=${DEFAULT_ROOM}`);
});

test('whoever is in a room that is removed is told, and led on', async () => {
  const hall = await site.documents.get(`rooms/${EMPTY_HALL}`);
  // A copy under another id can be removed without taking the hall itself away.
  await site.documents.set('rooms/986', { ...hall, id: '986' });
  const page = await visit(site, roomAddress('986'));
  // The visitor has to be inside before the room goes, or this would only show what happens on
  // entering a room that isn't there.
  await inRoom(page);
  await site.documents.remove('rooms/986');
  await page.getByText('Esta sala não existe mais').waitFor();
  await page.getByRole('link', { name: 'Ir para a praça' }).click();
  await page.waitForURL(`**room=${DEFAULT_ROOM}`);
});

test('a new account takes part in the event, leaves a room without logging out, and logs out when sure', async () => {
  const page = await visit(site);
  await signUp(page);
  await page.waitForURL('**/game');
  // The page keeps the account in its local storage; the id from there leads to the document that
  // shows the account taking part.
  const uid = await page.evaluate(
    () => (JSON.parse(localStorage.getItem('instagramUser')!) as { uid: string }).uid,
  );
  await expect
    .poll(() => site.documents.get(`loveOnEvent/${DEFAULT_WORLD}/users/${uid}`), wait)
    .toMatchObject({ full_name: 'Rosa' });

  await page.goto(roomAddress(WORKSHOP));
  await inRoom(page);
  await click(page, 'Sair');
  await page.waitForURL(`**room=${DEFAULT_ROOM}`);
  // The bar is there again in the default room, so leaving has led to a room and not out of the
  // account.
  await inRoom(page);
  await page.getByRole('button', { name: 'Pessoas' }).click();
  await click(page, 'Sair da conta');
  await page.getByRole('dialog').getByRole('button', { name: 'Cancelar' }).click();
  // After cancelling, the account must still be logged in, so the same way is gone a second time.
  await page.getByRole('button', { name: 'Pessoas' }).click();
  await click(page, 'Sair da conta');
  // The question's button has the same name as the one that opened it, so it is looked for in the
  // dialog alone.
  await page.getByRole('dialog').getByRole('button', { name: 'Sair da conta' }).click();
  await page.waitForURL(`${site.address}/`);
  await page.getByRole('button', { name: 'Entrar ou criar conta' }).waitFor();
});
