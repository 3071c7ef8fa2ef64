/*
 * Follows a newcomer from a refused file through the figure creator and the sign-up into a room,
 * where a friend's page must show the new model. The friend enters beforehand, so there is a
 * witness when the newcomer arrives. The stored record links the checks: its model address is
 * compared with what the friend sees, and its sheet address leads to the drawn images.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { signUp } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('a newcomer makes a figure, signs up, and somebody in the room sees it', async () => {
  const [friend, page] = await Promise.all([
    Visitor.enter(site, ROOM),
    visit(site, `/avatar?room=${ROOM}`, { width: 390, height: 780 }),
  ]);

  // Name and type both claim a GLB while the bytes begin like a GIF, so the refusal has to come
  // from the content.
  await page.locator('#userGLBUpdate').setInputFiles({
    name: 'eu.glb',
    mimeType: 'model/gltf-binary',
    buffer: Buffer.from('GIF89a'),
  });
  await page.getByText('O arquivo não é um GLB').waitFor();
  await page.getByRole('button', { name: 'OK' }).click();

  const creator = page.frameLocator('#frame');
  await creator.locator('body[data-ready]').waitFor();
  await creator.getByRole('button', { name: 'Cabelo', exact: true }).click();
  await creator.getByRole('button', { name: 'Cabelo 4' }).click();
  await creator.getByRole('button', { name: 'Pronto, sou eu' }).click();

  await signUp(page);
  await page.waitForURL('**/gameevent/**');
  const newcomer = await Visitor.follow(page);
  const record = await site.documents.get(`users/${newcomer.uid}`);
  // The address holds the file's path with its slashes encoded, as in userprofile%2Fabc%2Favatar.
  expect(record?.avatarUrl).toContain(`userprofile%2F${newcomer.uid}%2Favatar`);
  await expect.poll(() => friend.seesModel(newcomer), wait).toBe(record?.avatarUrl);
  // Rooms of tiles show the sheet that was drawn of it.
  expect(record?.avatar).toContain('avatar2s.png');

  const sheets = await page.evaluate(async (address) => {
    const read = async (name: string) => {
      const sheet = await createImageBitmap(await (await fetch(address.replace('avatar2s', name))).blob());
      // Eight cells lie side by side, so a sheet 2048 wide has cells of 256 and one 256 wide has
      // cells of 32.
      const cell = sheet.width / 8;
      const context = new OffscreenCanvas(sheet.width, sheet.height).getContext('2d')!;
      context.drawImage(sheet, 0, 0);
      // The lowest line of the cell in which the figure sits.
      const { data } = context.getImageData(6 * cell, cell - 1, cell, 1);
      // Each pixel has four values and the fourth is its opacity. One above 128 in the bottom row
      // means that the figure runs out of its cell.
      return { width: sheet.width, isCut: data.some((value, at) => at % 4 === 3 && value > 128) };
    };
    return Promise.all(['avatar', 'avatar2s', 'avatar4s', 'avatar8s'].map(read));
  }, String(record?.avatar));
  expect(sheets).toEqual([2048, 1024, 512, 256].map((width) => ({ width, isCut: false })));
});
