/*
 * Goes through doors in the three-dimensional world as a visitor does, and fills a room to its
 * limit. Things are clicked by computing where they appear in the picture, and their state is read
 * from the client inside the world's frame. The first test leads through a password into a cellar
 * where a pushed box reveals a medal to two people. The second writes attendance and positions
 * straight into the database, so that a small hall is full without further browsers.
 */
import type { Frame, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../src/model/platform';
import { cellAt, type RoomRecord } from '../../src/model/room';
import { pointOf } from '../../src/model/spacial';
import type { Client } from '../../src/world/client/client';
import { Hand } from '../support/hand';
import { openSite, PASSWORD, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/**
 * Lives in the world's frame, so it can be used inside evaluate callbacks and not in the test's
 * own process.
 */
declare const worldClient: Client;

const CELLAR = '1644803653177';
const HALL = '1644803653891';

let site: Site;
// A room stays as people have left it, and other journeys push the cellar's box as well.
beforeAll(async () => void (site = await openSite({ untouched: true })));
afterAll(() => site?.close());

/**
 * Looked up anew on each call, so that no caller holds on to a frame that a change of room has
 * replaced.
 */
const world = (page: Page): Frame => page.frames().find((one) => one.url().includes('/gamephoto.html'))!;

/** Stands before a thing, with the own figure beside it in the picture, and clicks it. */
async function clickThing(page: Page, name: string, before: { x: number; y: number }): Promise<void> {
  const hand = new Hand(await Visitor.follow(page));
  const at = await hand.where(name);
  // Angle 0 looks towards smaller y: from 0, 2 to a thing at 2, 0 it is atan2(2, 2), an eighth of
  // a turn. The added 0.4 turns the view a little past the thing, or the own figure would cover
  // it.
  await hand.stand(before.x, before.y, Math.atan2(at.x - before.x, before.y - at.y) + 0.4);
  const point = await world(page).evaluate((called) => {
    const { things, vp1 } = worldClient;
    const thing = [...things.all].find((one) => one.name === called)!;
    const middle = thing.model()!.position.clone();
    // Aims above the thing's position by 0.45 of its height: 0.9 for a thing 2 high.
    middle.z += thing.dbObject.dimension!.z! * 0.45;
    middle.project(vp1.camera.model() as never);
    // Projecting gives -1 to 1 with y upwards, the mouse needs shares from the top left: 0, 0
    // becomes 0.5, 0.5.
    return { x: (middle.x + 1) / 2, y: (1 - middle.y) / 2 };
  }, name);
  const { width, height } = page.viewportSize()!;
  // Shares of the frame are taken as shares of the viewport, which holds while the world fills the
  // page.
  await page.mouse.click(point.x * width, point.y * height);
}

/** Everybody reads a thing's name in their own language. */
const BOX = 'Caixa pesada / Caja pesada';
const MEDAL = 'Medalha de quem procura / Medalla de quien busca';

/** Where a thing is, and whether it can be seen. */
const finds = (page: Page, names: string) =>
  world(page).evaluate((called) => {
    const thing = [...worldClient.things.all].find((one) => called.split(' / ').includes(one.name));
    // Rounded to tenths, so that a poll can compare the place exactly. A thing that isn't there
    // gives undefined.
    return thing && { x: Math.round(thing.translation.x * 10) / 10, seen: !thing.hidden };
  }, names);

test('a door asks for its password in the world, and what happens behind it happens for everybody', async () => {
  const page = await visit(site, '/login/feitoamao', { width: 400, height: 260 });
  await page.getByLabel('Li e aceito').check();
  await page.getByLabel('E-mail', { exact: true }).fill('kenji@mundareu.example');
  await page.getByLabel('Senha', { exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
  await page.waitForURL('**/welcome?*');
  await Visitor.enter(site, DEFAULT_ROOM, page);
  // Kenji reads Spanish, things' names too. The question covers half of so small a screen.
  await page.getByRole('button', { name: 'Solo escuchar' }).click();

  await clickThing(page, 'Bodega', { x: 6.1, y: 14.5 });
  const panel = world(page).getByRole('status');
  await panel.getByText('Esta puerta pide una contraseña').waitFor({ state: 'attached' });
  // Without the focus in the frame, the digits typed next wouldn't reach the world.
  await page.locator('#gameFrame').focus();
  await page.keyboard.type('1888');
  await page.keyboard.press('Enter');
  await panel.getByText('Contraseña incorrecta').waitFor({ state: 'attached' });
  await page.keyboard.type('1887');
  await page.keyboard.press('Enter');
  await page.waitForURL(`**room=${CELLAR}`, { timeout: PATIENCE });
  // He looks into the cellar, and not the way he looked at its door.
  await expect.poll(() => world(page).evaluate(() => worldClient.view.cameraAngleX), wait).toBe(0);

  // Both must be inside before the box is pushed, since each is to see it move.
  const [{ page: other }] = await Promise.all([
    Visitor.enter(site, CELLAR),
    Visitor.enter(site, CELLAR, page),
  ]);
  // A failing evaluate counts as not found, and the poll asks again.
  await expect.poll(() => finds(page, MEDAL).catch(() => undefined), wait).toMatchObject({ seen: false });
  await clickThing(page, 'Caja pesada', { x: -0.4, y: -1.8 });
  for (const each of [page, other]) {
    await expect.poll(() => finds(each, BOX), wait).toEqual({ x: 1.4, seen: true });
    await expect.poll(() => finds(each, MEDAL), wait).toMatchObject({ seen: true });
  }

  // Who is given a model that is no figure keeps their own body.
  const bodies = await world(page).evaluate(async () => {
    const { people, uid } = worldClient;
    const figure = people.self!.figure!;
    const own = figure.avatar?.address;
    people.meet({ uid, avatarUrl: '/assets/items/duck.glb' });
    // Waits for one picture before looking at the flag, so that dressing has had a chance to
    // begin.
    do await new Promise(requestAnimationFrame);
    while (figure.dressing);
    return [own, figure.avatar?.address];
  });
  // With no address at the start, two undefined values would pass as equal; the text makes that
  // case fail.
  expect(bodies[1]).toBe(bodies[0] ?? 'their own');
});

test('a full room says so at its sign and by link, and keeps out neither who reloads nor who comes later', async () => {
  const { documents, realtime } = site;
  const hall = (await documents.get(`rooms/${HALL}`)) as unknown as RoomRecord;
  // One column and one row: the hall has a single cell to fill.
  const spaceSpec = { columns: 1, rows: 1, x: 10, y: 2 };
  await documents.set(`rooms/${HALL}`, { ...hall, spaceSpec, defaultPlaceVec: [] } as never);
  const inside = await Visitor.enter(site, HALL);
  await inside.walk(0.5);
  const sp = cellAt(spaceSpec, pointOf(hall.defaultPlace));
  for (const uid of ['eva', 'leo']) {
    // Eva and Leo have no browsers. Attendance and a position in the same cell make them present.
    await realtime.set(`attendance/${HALL}/${uid}/tab`, true);
    await documents.set(`userPosition/${HALL}/position/${uid}`, { uid, sp, x: 0, y: 0 } as never);
  }
  // The room is full by now, and whoever was inside must still get back in.
  await inside.reload();

  const { page } = await Visitor.enter(site, DEFAULT_ROOM);
  await world(page).evaluate(
    (room) => worldClient.postMessage('reload', { param: { room, name: 'Salão' } } as never),
    HALL,
  );
  await page.getByRole('dialog').getByText('A sala está cheia').waitFor();
  await page.goto(`/gameevent/${DEFAULT_WORLD}?room=${HALL}`);
  await page.getByRole('heading', { name: 'A sala está cheia' }).waitFor();
  expect(await documents.get(`userPosition/${HALL}/position/${inside.uid}`)).toBeDefined();

  // Just the attendance is removed. The stored positions stay, and must not keep the place taken.
  for (const uid of ['eva', 'leo']) await realtime.set(`attendance/${HALL}/${uid}`, null);
  await page.getByRole('button', { name: 'Tentar de novo' }).click();
  await Visitor.follow(page);
});
