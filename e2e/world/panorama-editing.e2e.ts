/*
 * Gives a copied tour room its first way between two pictures and sends a guest along it and back.
 * The copy starts with no ways at all; lucia then draws one through the editor, exchanges the
 * picture beneath it, and the guest walks last, over what those steps left in the room's record.
 * Results are read both from the stored record and from the world inside the page, so saving and
 * showing are tried together.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { RoomRecord } from '../../src/model/room';
import type { Client } from '../../src/world/client/client';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/**
 * Declared for the type checker alone: the value lives in the world's page, so it may be used just
 * inside functions that `evaluate` runs there.
 */
declare const worldClient: Client;

const TOUR = '1644803653162';
const ROOM = '986';

let site: Site;
beforeAll(async () => {
  site = await openSite();
  // A tour of its own, in which nobody gets anywhere yet.
  const tour = (await site.documents.get(`rooms/${TOUR}`)) as unknown as RoomRecord;
  // The pictures stay but lose their ways, so the single one counted later must be the one made
  // here.
  const backgroundPhoto = tour.backgroundPhoto!.map((picture) => ({ ...picture, transitions: [] }));
  await site.documents.set(`rooms/${ROOM}`, { ...tour, id: ROOM, backgroundPhoto } as never);
});
afterAll(() => site.close());

test('who runs a tour makes a way to another picture, and a visitor takes it', async () => {
  const page = await visit(site);
  await logIn(page, 'lucia');
  const [lucia, guest] = await Promise.all([Visitor.enter(site, ROOM, page), Visitor.enter(site, ROOM)]);

  // She reads Spanish.
  await page.getByRole('button', { name: /^Celular/ }).click();
  await page.getByRole('button', { name: 'Editar la sala' }).click();
  const panel = page.locator('#editRoomModal');
  await panel.getByRole('button', { name: /^Áreas y fondos/ }).click();
  await panel.getByRole('button', { name: 'Camino nuevo' }).click();
  await panel.getByRole('button', { name: 'El café' }).click();
  await panel.getByText('Ahora haz clic en el suelo').waitFor();
  // The click position counts from the canvas's own corner, hence its size is asked for first. At
  // 800 by 600 the click falls at 400, 390, below the middle, where the floor is.
  const { width, height } = await lucia.world().evaluate(() => ({
    width: worldClient.display.canvas.clientWidth,
    height: worldClient.display.canvas.clientHeight,
  }));
  await lucia
    .world()
    .locator('canvas')
    .first()
    .click({ position: { x: width / 2, y: height * 0.65 } });
  await panel.getByText('Lleva a: El café').waitFor();

  // Another picture keeps the way.
  await panel.getByRole('button', { name: 'Caminos desde aquí' }).click();
  await panel.getByRole('button', { name: 'Cambiar la imagen' }).click();
  await panel.getByText('El nombre y los caminos quedan como están.').waitFor();
  await panel.locator('input[type=file]').setInputFiles('assets/public/rooms/plaza/terrace-1024.jpg');
  // Reads the record anew at each call, because the upload ends some time after the file is
  // chosen.
  const first = async () =>
    ((await site.documents.get(`rooms/${ROOM}`)) as unknown as RoomRecord).backgroundPhoto![0]!;
  await expect.poll(async () => (await first()).psma, wait).toContain('token=');
  expect((await first()).transitions).toHaveLength(1);

  // Otherwise the question covers half of the small window.
  await guest.page.getByRole('button', { name: 'Só ouvir' }).click();
  await guest.world().getByRole('button', { name: 'O café', exact: true }).click();
  const place = () => guest.world().evaluate(() => worldClient.visit.mySpace);
  const { backgroundPhoto } = (await site.documents.get(`rooms/${ROOM}`)) as unknown as RoomRecord;
  // The stored name is Spanish while the guest's buttons are Portuguese, so places are compared by
  // id.
  const cafe = backgroundPhoto!.find(({ name }) => name === 'El café')!;
  await expect.poll(place, wait).toBe(cafe.id);
  // The way back was made along with it.
  await guest.world().getByRole('button', { name: 'O chafariz', exact: true }).click();
  await expect.poll(place, wait).toBe(backgroundPhoto![0]!.id);
});
