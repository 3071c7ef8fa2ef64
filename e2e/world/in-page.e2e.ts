/*
 * Follows one visitor through a page that holds a world inside it, while a second visitor waits in
 * the room that the first will move to. The page's address and title are read at the start and
 * compared at the end, so the change of room has to happen without the page itself going anywhere.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const WORKSHOP = '1644803653160';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test('a world inside a page keeps to its place, and goes to another room with its people and things', async () => {
  const page = await visit(site, '/kit/world', { width: 900, height: 700 });
  const [address, title] = [page.url(), await page.title()];
  const [visitor, other] = await Promise.all([Visitor.follow(page), Visitor.enter(site, WORKSHOP)]);
  await page.getByRole('button', { name: 'Celular' }).click();
  await page.locator('#cellphone').waitFor();
  // Finds the panels that stick out of the world's element at the top or bottom; overflow to the
  // sides is not measured. Boxes without height are skipped, as hidden ones have none. The cut
  // markup shows in a failure which panel it was.
  const outside = () =>
    page.evaluate(() => {
      const world = document.querySelector('world-screen')!.getBoundingClientRect();
      return [...document.querySelectorAll('world-screen :is(section, .panel):not([popover])')]
        .filter((one) => {
          const { top, bottom, height } = one.getBoundingClientRect();
          return height > 0 && (top < world.top || bottom > world.bottom);
        })
        .map(({ outerHTML }) => outerHTML.slice(0, 100));
    });
  await expect.poll(outside, wait).toEqual([]);
  await page.keyboard.press('Escape');

  // Keys of the page walk nobody about.
  const go = page.getByRole('button', { name: 'Feito à mão' });
  await go.focus();
  await page.keyboard.press('ArrowUp');
  expect(await go.evaluate((button) => button === document.activeElement)).toBe(true);

  await go.click();
  await expect.poll(() => other.sees(visitor), wait).toBeDefined();
  await expect.poll(() => visitor.sees(other), wait).toBeDefined();
  const position = { x: 1, y: 1, z: 0 };
  const thing = { objectId: '27', name: 'Bilhete', position, space: 0, thumbnail: '', quantity: 1 };
  // Written straight to the store once both see each other, so it has to appear in a room that is
  // already open.
  await site.documents.set(`roomObjects/${WORKSHOP}/itens/27`, thing);
  await expect.poll(() => visitor.finds('27'), wait).toBe('Bilhete');
  expect([page.url(), await page.title()]).toEqual([address, title]);
});
