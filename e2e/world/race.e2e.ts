/*
 * Drives a race by holding one key and checks what interrupts it and what ends it. The room is a
 * copy of the track with two triggers of its own, one for the quest and a later one for the pit
 * stop, so the dialogs come in a known order. The second test opens a race room that has no
 * pictures.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';

const TRACK = '1644803653201';
const PIT = '1644803653202';
const QUEST = 'equipe-de-boxes';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

const roomAddress = (room: string) => `/gameevent/${DEFAULT_WORLD}?room=${room}`;

test('on the way a quest asks, and what it earns counts; the finish leads to the pit stop', async () => {
  const record = (await site.documents.get(`rooms/${TRACK}`))!;
  const association = { group: QUEST, id: '0', idx: 0 };
  await site.documents.set('rooms/986', {
    ...record,
    id: '986',
    triggers: [
      { position: 800, lap: 0, writAssociation: association },
      { position: 2500, lap: 0, kind: 'popup', room: PIT },
    ],
  });
  const page = await visit(site, roomAddress('986'));
  const race = page.frameLocator('#gameFrame');
  const shown = (id: string) => race.locator(`#${id}_value`).textContent();
  await page.locator('world-bar').waitFor();
  // The quest is given to whoever has arrived.
  await page.locator('quest-tracker').getByText('O que vai no carro?').waitFor();
  // The field `fast_lap_time` is 21 at the start; the right answer must bring it to 19.
  expect(await shown('fast_lap_time')).toBe('21');

  await page.keyboard.down('ArrowUp');
  const dialog = page.getByRole('dialog');
  await dialog.getByText('Pista seca, pneu certo').waitFor();
  await dialog.getByRole('button').last().click();
  // The key is let go after the dialog and pressed anew below, which shows that the race listens
  // again.
  await page.keyboard.up('ArrowUp');
  // Two cars have fallen behind, and the keys reach the race again.
  await expect.poll(() => shown('fast_lap_time'), wait).toBe('19');

  await page.keyboard.down('ArrowUp');
  await dialog.getByText('Fim de Corrida!!').waitFor();
  await dialog.getByText(/Você finalizou na \d+ colocação/).waitFor();
  await dialog.getByRole('button', { name: 'OK' }).click();
  // The pattern wants the address to end with the pit's id.
  await page.waitForURL(`**room=${PIT}`);
});

test('a race without its pictures says so', async () => {
  await site.documents.set('rooms/987', { id: '987', view: 'RACE', event: DEFAULT_WORLD });
  const page = await visit(site, roomAddress('987'));
  await page.frameLocator('#gameFrame').getByText('Esta corrida ainda não tem pista').waitFor();
});
