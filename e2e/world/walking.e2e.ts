/*
 * Walks about by key and checks where that leads: to the same place in everybody's page, into the
 * café, not past the edge of the square, and through rooms whose models are late or never come.
 * Some tests go through the whole shell with visitors, others open the bare page of the world and
 * read its client directly. Whatever should be late or fail is held back by a route, which must be
 * set before the page that asks for it is opened; those pages therefore start at another address.
 * Conditions are polled and not timed, as the computer may be slow.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

/**
 * The client as a global of the world's page, declared here for code that runs there.
 */
declare const worldClient: Client;

const PLAZA = '1644803653158';
const WORKSHOP = '1644803653160';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Waits until the room stands and the user in it. */
async function arrive(page: Page): Promise<void> {
  // Attached is asked for, because an overlay that is done need not be visible.
  await page.locator('#loader-overlay.done').waitFor({ state: 'attached', timeout: PATIENCE });
  await page.waitForFunction(() => worldClient.people.self);
}

async function walkAhead(page: Page): Promise<void> {
  // Ahead means that y gets smaller. The key stays down until more than one unit is behind, say
  // from 3 to below 2, so a slow page only takes longer.
  const from = await page.evaluate(() => worldClient.pose.at.y);
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.pose.at.y), wait).toBeLessThan(from - 1);
  await page.keyboard.up('ArrowUp');
}

/** Somebody who stands in the room while the backend's client is still on its way, until `signIn`. */
async function enterAhead(room: string): Promise<{ visitor: Visitor; signIn: () => void }> {
  const page = await visit(site, '/outbox', { width: 400, height: 260 });
  // A promise runs its function at once, so by the time this is returned it holds the way to let
  // the script through, not the empty one.
  let signIn = () => {};
  const allowed = new Promise<void>((resolve) => (signIn = resolve));
  await page.route('**/built/sdk-*.js', (route) => allowed.then(() => route.continue()));
  await page.goto(`/gameevent/${DEFAULT_WORLD}?room=${room}`);
  await page.frameLocator('#gameFrame').locator('#loader-overlay.done').waitFor({ state: 'attached' });
  await page.locator('world-cover').waitFor({ state: 'detached' });
  return { visitor: new Visitor(page), signIn };
}

test('who has walked straight ahead, even before being signed in, stands in the same place for everybody', async () => {
  const [ana, { visitor: ben, signIn }] = await Promise.all([
    Visitor.enter(site, WORKSHOP),
    enterAhead(WORKSHOP),
  ]);
  const walk = async (by = ben) => {
    await by.walk(1);
    // A busy computer takes the key late.
    await expect.poll(() => by.walks(), wait).toBe(false);
    const { x, y } = await by.place();
    // Two digits allow a difference of less than 0.005, so others must see the place where he
    // stopped, not one a little before it.
    return { x: expect.closeTo(x, 2), y: expect.closeTo(y, 2) };
  };
  const first = await walk();
  // The visitor is known by this id before being signed in, and has to keep it afterwards, or
  // others would see two people.
  const expected = await ben.world().evaluate(() => worldClient.uid);
  signIn();
  await ben.arrive();
  expect(ben.uid).toBe(expected);
  await expect.poll(() => ana.sees(ben), wait).toMatchObject(first);
  const second = await walk();
  await expect.poll(() => ana.sees(ben), wait).toMatchObject(second);

  // He goes on in another window. The first one says now and then that he is here, and means where he walked last.
  const window = await Visitor.enter(site, WORKSHOP, await ben.page.context().newPage());
  const third = await walk(window);
  // The first window, too, must show him where the second one has taken him.
  for (const page of [ana, ben]) await expect.poll(() => page.sees(ben), wait).toMatchObject(third);
  // Makes the first window report a stop although nobody walked there. Were it to send its own old
  // place, everybody would see him jump back.
  await ben.world().evaluate(() => worldClient.pose.emit('stopped'));
  // That something does not happen can't be polled for, so a wrong place gets time to arrive.
  await window.page.waitForTimeout(1500);
  expect(await ana.sees(ben)).toMatchObject(third);
});

test('the floor leads into the café and ends at the edge of the square', async () => {
  const page = await visit(site, `/gamephoto.html?room=${PLAZA}`, { width: 320, height: 200 });
  await arrive(page);
  await page.evaluate(() => {
    // With the camera turned by half a turn, ahead means growing y. From 19 the walk has to pass
    // 19.5, which shows that it moves at all, and still end before 20.1.
    worldClient.pose.jump(0, 19, 0);
    worldClient.view.cameraAngleX = Math.PI;
  });
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.pose.at.y), wait).toBeGreaterThan(19.5);
  // Long enough to walk far past the edge.
  const steps = await page.evaluate(() => worldClient.engine.steps);
  // Counted in steps of the engine and not in seconds, so that a slow computer walks as far as a
  // quick one.
  await page.waitForFunction((before) => worldClient.engine.steps > before + 60, steps);
  await page.keyboard.up('ArrowUp');
  expect(await page.evaluate(() => worldClient.pose.at.y)).toBeLessThan(20.1);

  await page.evaluate(() => {
    // The camera looks the first way again, so the walk from -18.5 goes toward smaller y until the
    // visit names space 1.
    worldClient.pose.jump(7.5, -18.5, 0);
    worldClient.view.cameraAngleX = 0;
  });
  await page.keyboard.down('ArrowUp');
  await expect.poll(() => page.evaluate(() => worldClient.visit.mySpace), wait).toBe(1);
  await page.keyboard.up('ArrowUp');
});

test('a room without its model can be walked in', async () => {
  const page = await visit(site, '/outbox', { width: 320, height: 200 });
  // Every model whose name begins with room is refused, not just the main one.
  await page.route('**/room*.glb', (route) => route.fulfill({ status: 404 }));
  await page.goto(`/gamephoto.html?room=${WORKSHOP}`);
  await arrive(page);
  await walkAhead(page);
});

test('who walks while most of the room is still on its way stays where they are when it comes', async () => {
  const page = await visit(site, '/outbox', { width: 320, height: 200 });
  let send = () => {};
  const sent = new Promise<void>((resolve) => (send = resolve));
  // Only this one file waits; other models of the room come as usual, and give enough floor to
  // walk on.
  await page.route('**/room.glb', (route) => sent.then(() => route.continue()));
  await page.goto(`/gamephoto.html?room=${WORKSHOP}`);
  await arrive(page);
  await walkAhead(page);
  // The place is compared below, so the walk has to have run out first.
  await expect.poll(() => page.evaluate(() => worldClient.pose.walking), wait).toBe(false);

  /** Where they stand and could step, and how far away the camera may be. */
  const around = () =>
    page.evaluate(() => {
      const { ground, pose } = worldClient;
      const { x, y, z } = pose.at;
      // Asks for the floor at 20 by 20 points, one unit apart, around the feet. The first lies at
      // x - 10, y - 10; number 45 at x - 5, y - 8; the last at x + 9, y + 9.
      const steps = Array.from({ length: 400 }, (_, i) =>
        ground.floor!(x + (i % 20) - 10, y + Math.floor(i / 20) - 10, z),
      );
      return {
        at: { x, y, z },
        steps,
        behind: ground.clear({ x, y, z: z + 1.5 }, { x: 0, y: 1, z: 0 }, 20, true),
      };
    });
  // The room counts as whole when one of its parts has children and all of them are visible.
  // Without the first condition an empty part would pass, as every holds for an empty list.
  const isWhole = () =>
    page.evaluate(() => {
      const room = worldClient.mainScene.model()!.getObjectByName('background-0')!;
      return room.children.some(
        ({ children }) => children.length > 0 && children.every(({ visible }) => visible),
      );
    });
  // The camera learns of the walls when there is time.
  await expect.poll(async () => (await around()).behind, wait).toBeLessThan(10);
  const before = await around();
  // Shows that what was measured before really comes from the time when the file was still held
  // back.
  expect(await isWhole()).toBe(false);
  send();
  await expect.poll(isWhole, wait).toBe(true);
  expect(await around()).toEqual(before);
});
