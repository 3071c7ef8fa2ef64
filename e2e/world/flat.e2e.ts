/*
 * Tries rooms drawn from flat tiles, with one page acting and, in three of the four tests, a
 * guest's page showing what others get. Figures, walls, pictures and tints are read from the
 * client in the world's frame, while some changes are written straight to the room's record. Most
 * checks poll, because a change passes through the server before it reaches another page. The
 * tests cover walking and hiding, painting walls by keyboard, changing a thing's picture, and
 * colouring a beach.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { logIn } from '../support/accounts';
import type { TextureMap } from '../../src/engine/core';
import type { Client } from '../../src/world/client/client';
import type { CharacterContainer2D } from '../../src/world/flat/people/container-2d';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const BOARD = '1644803653161';
/** Its things stand in the room's own record, as in the first years. */
const ARCHIVE = '1644803653163';
const BEACH = '1644803653197';

declare const worldClient: Client;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('two people meet in a room of tiles, one walks, and both see the same place until one leaves', async () => {
  const [ana, ben] = await Promise.all([Visitor.enter(site, BOARD), Visitor.enter(site, BOARD)]);
  await expect.poll(() => ana.seesFigure(ben), wait).toBeDefined();
  await expect.poll(() => ben.seesFigure(ana), wait).toBeDefined();
  const from = await ben.place();
  // Whoever leaps on a busy computer is put back, and walks on.
  const walked = async () => {
    // Each poll walks once more but measures from the same start, so an attempt that was put back
    // is made up for by the next.
    await ben.walk(1);
    await expect.poll(() => ben.walks(), wait).toBe(false);
    const { x, y } = await ben.place();
    return Math.hypot(x - from.x, y - from.y);
  };
  await expect.poll(walked, wait).toBeGreaterThan(1);
  // His own page is a little ahead until the server has said where he stopped.
  const apart = async () => {
    const [own, seen] = await Promise.all([ben.place(), ana.seesFigure(ben)]);
    // Not being seen counts as endlessly far, so the poll goes on instead of failing.
    return seen ? Math.hypot(seen.x - own.x, seen.y - own.y) : Infinity;
  };
  await expect.poll(apart, wait).toBeLessThan(0.004);
  const { x, y } = await ben.place();
  // Two digits allow a difference below 0.005, which is why the pages had to agree to within 0.004
  // first.
  const there = { x: expect.closeTo(x, 2), y: expect.closeTo(y, 2) };
  await expect.poll(() => ana.seesFigure(ben), wait).toEqual(there);
  // Presence, which leads people to each other, says the same.
  await expect.poll(() => ana.sees(ben), wait).toMatchObject(there);
  // An area drawn around him hides him, until it is taken away.
  const [x0, y0] = [Math.floor(x), Math.floor(y)];
  // Hands over the whole list of areas, so an empty one takes the drawn area away.
  const areas = (spaces: object[]) => site.documents.update(`rooms/${BOARD}`, { spaces: spaces as never });
  // Covers one tile: for somebody at 4.7, 2.3 both corners are 4, 2.
  await areas([{ idx: 1, spa: [1], x0, y0, x1: x0, y1: y0 }]);
  await expect.poll(() => ana.seesFigure(ben), wait).toBeUndefined();
  await areas([]);
  await expect.poll(() => ana.seesFigure(ben), wait).toEqual(there);
  await expect.poll(() => ana.sees(ben), wait).toMatchObject(there);
  // Closing the context ends Ben's whole browser session, as leaving for good does.
  await ben.page.context().close();
  await expect.poll(() => ana.seesFigure(ben), wait).toBeUndefined();
});

test('who cannot point paints a wall with the keyboard, and everybody has it', async () => {
  const page = await visit(site, '/', { width: 900, height: 560 });
  await logIn(page, 'helena');
  const helena = await Visitor.enter(site, ARCHIVE, page);
  const guest = await Visitor.enter(site, ARCHIVE);
  await page.getByRole('button', { name: /^Celular/ }).click();
  await page.getByRole('button', { name: 'Editar a sala' }).click();
  await page.getByRole('button', { name: /^Chão e conversas/ }).click();
  await page.getByRole('button', { name: 'Onde não se anda' }).click();
  await page.getByRole('radio', { name: 'Retângulo' }).click();
  await page.getByRole('button', { name: 'Pintar com o teclado' }).click();
  // Who came to the same spot as somebody else has stepped aside by now, and may stand beneath a wall.
  const { x, y } = await helena.place();
  // Spells out rectangles as single tiles, read on the guest's page: one at 3, 5 that is 2 wide
  // and 2 high gives 3, 5 and 4, 5 and 3, 6 and 4, 6.
  const walls = () =>
    guest
      .world()
      .evaluate(() =>
        (worldClient.room.collisions ?? []).flatMap(({ x, y, w, h }) =>
          Array.from({ length: w * h }, (_, at) => `${x + (at % w)}, ${y + Math.floor(at / w)}`),
        ),
      );
  const before = await walls();
  // The first press shows where one is.
  for (const key of ['ArrowUp', 'ArrowUp', 'Space', 'ArrowUp', 'ArrowLeft', 'Space'])
    await page.keyboard.press(key);
  await page.getByRole('button', { name: 'Pronto' }).click();
  const [column, row] = [Math.floor(x), Math.floor(y)];
  // From column 5, row 8: the second press up leads to row 7, where Space sets a corner. Up and
  // left lead to 4, 6 for the other corner, so columns 4 and 5 of rows 6 and 7 are painted.
  const painted = [row - 2, row - 1].flatMap((row) => [`${column - 1}, ${row}`, `${column}, ${row}`]);
  // If all four tiles were walls already, the painting would prove nothing.
  expect(before).not.toEqual(expect.arrayContaining(painted));
  // Compared as sets, since neither the order of the tiles nor overlapping rectangles matter.
  // Walls from before must remain.
  await expect.poll(async () => new Set(await walls()), wait).toEqual(new Set([...before, ...painted]));
});

test('a thing of an older room gets another picture, which others see at once and which stays', async () => {
  const page = await visit(site, '/', { width: 900, height: 560 });
  await logIn(page, 'helena');
  const helena = await Visitor.enter(site, ARCHIVE, page);
  const guest = await Visitor.enter(site, ARCHIVE);
  const editor = page.locator('#itemManipulationModal');
  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  await editor.getByRole('button', { name: 'Jornal do bairro' }).click();
  // What one chooses from the list is seen in the room, with its name over it.
  const sign = helena.world().locator('.thingName', { hasText: 'Jornal do bairro' });
  const isInSight = async () => {
    const box = await sign.boundingBox();
    // Without a box the sign isn't visible. Otherwise its corner must lie in the first 500 pixels
    // each way, on a page of 900 by 560.
    return box !== null && box.x > 0 && box.y > 0 && box.x < 500 && box.y < 500;
  };
  await expect.poll(isInSight, wait).toBe(true);
  await editor.getByRole('tab', { name: 'Aparência' }).click();
  await editor.getByRole('button', { name: 'porta', exact: true }).click();
  const picture = (visitor: Visitor) =>
    visitor.world().evaluate(() => worldClient.things.find('1583020800000')?.dbObject.texture);
  await expect.poll(() => picture(guest), wait).toBe('porta');
  await helena.reload();
  // Asked once, without polling: after the reload the choice must already be part of the room.
  expect(await picture(helena)).toBe('porta');
});

test('whoever is on the beach sees its layers, and themselves, change colour as the hour does', async () => {
  const ana = await Visitor.enter(site, BEACH);
  const sandAndSelf = () =>
    ana.world().evaluate(() => {
      // The sand is taken to be the first map at depth 2 that has textures. Whatever is missing so
      // far gives undefined, which the poll outlasts.
      const maps = [...worldClient.flat!.scene.children] as unknown as Partial<TextureMap>[];
      const sand = maps.find(({ textures, depth }) => textures && depth === 2)?.textures?.[0];
      const self = worldClient.engine.find(worldClient.uid) as CharacterContainer2D;
      return [sand, self.character.picture.texture].map((texture) => texture?.overlay?.colour);
    });
  const at = async (color: string) => {
    // The other colours are read first and passed along, so that just the sand and those standing
    // on it change.
    const { colors } = (await site.documents.get(`rooms/${BEACH}`)) as { colors: Record<string, object> };
    const light = { color, transparency: 0.5 };
    const changed = { ...colors, areia: light, standing: light };
    await site.documents.update(`rooms/${BEACH}`, { colors: changed as never });
  };
  await at('#ff8a4a');
  // The hex pairs as numbers: ff is 255, 8a is 138 and 4a is 74, expected once for the sand and
  // once for the own figure.
  await expect.poll(sandAndSelf, wait).toEqual(Array(2).fill([255, 138, 74]));
  await at('#1c2c80');
  // A second colour shows that the tint follows later changes and isn't just set once.
  await expect.poll(sandAndSelf, wait).toEqual(Array(2).fill([28, 44, 128]));
});
