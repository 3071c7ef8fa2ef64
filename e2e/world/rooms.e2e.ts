/*
 * Moves between rooms inside a single page and looks at what remains and where one arrives. The
 * first test opens the world without its shell, plays the shell's part itself and compares two
 * measurements taken after the page has come to rest. The second goes from picture to picture and
 * then to another room, and reads the places from the site's documents and from the visitor.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { PATIENCE, visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;

const ROOMS = ['1644803653158', '1644803653159', '1644803653160'];

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Goes to another room inside the page, where the shell tells of one thing that stands there. */
function change(page: Page, room: string): Promise<void> {
  // The function runs in the page and cannot see this scope, so the room is handed over as an
  // argument.
  return page.evaluate(
    (id) =>
      new Promise<void>((resolve) => {
        // The listener is set before the change is asked for, so the arrival cannot slip by.
        // `once` removes it again; otherwise each change would add one to the listeners kept.
        worldClient.once('arrived', () => {
          const crate = {
            objectId: id,
            name: 'Caixa',
            model: '/assets/items/crate.glb',
            thumbnail: '',
            static: true,
          };
          const userItens = [{ ...crate, position: { x: 1, y: 1, z: 0 } }];
          worldClient.inbox.processEvent(worldClient, { kind: 'setRoom', room: { id, userItens } });
          // The promise resolves 700 milliseconds after the thing was sent, which leaves the room
          // some time to take it in before the next change.
          window.setTimeout(resolve, 700);
        });
        worldClient.inbox.processEvent(worldClient, { kind: 'restartRoom', param: { room: id } });
      }),
    room,
  );
}

test('twenty changes of room leave nothing behind', async () => {
  const page = await visit(site, `/gamephoto.html?room=${ROOMS[0]}`, { width: 320, height: 200 });
  const browser = await page.context().newCDPSession(page);
  await browser.send('Performance.enable');
  await page.locator('#loader-overlay.done').waitFor({ state: 'attached', timeout: PATIENCE });
  const measure = async () => {
    // Garbage is collected first, so that the heap shows what is still held and not what merely
    // waits to be freed.
    await browser.send('HeapProfiler.collectGarbage');
    const { metrics } = await browser.send('Performance.getMetrics');
    const metric = (name: string) => metrics.find((one) => one.name === name)!.value;
    const drawn = await page.evaluate(() => ({
      // Clothes that nobody wears any more are kept for a minute, unseen.
      things: worldClient.mainScene.model()!.children.filter(({ visible }) => visible).length,
      entities: worldClient.mainScene.children.length,
      ...worldClient.display.renderer.info.memory,
    }));
    return {
      ...drawn,
      listeners: metric('JSEventListeners'),
      nodes: metric('Nodes'),
      heap: metric('JSHeapUsedSize'),
    };
  };

  /** What is there once nothing more comes or goes: people and their clothes take their time. */
  const settled = async () => {
    let now = await measure();
    // Ends when two measurements three seconds apart agree in things and geometries. If `PATIENCE`
    // runs out first, the last measurement is returned as it is.
    for (const end = Date.now() + PATIENCE; Date.now() < end;) {
      const before = now;
      await page.waitForTimeout(3000);
      now = await measure();
      if (before.things === now.things && before.geometries === now.geometries) break;
    }
    return now;
  };
  const go = async (rounds: number) => {
    for (let round = 0; round < rounds; round += 1) for (const room of ROOMS) await change(page, room);
  };

  // The first rounds fetch what all later ones share.
  await go(3);
  const early = await settled();
  // Four rounds through three rooms are 12 changes between the two measurements.
  await go(4);
  const late = await settled();
  expect(late).toMatchObject({ things: early.things, entities: early.entities });
  // Small swings are allowed, but over 12 changes a single listener or node left by each would
  // exceed the 5 or the 10. For the heap, 3e6 bytes come to 250,000 for each change.
  expect(late.listeners).toBeLessThanOrEqual(early.listeners + 5);
  expect(late.nodes).toBeLessThanOrEqual(early.nodes + 10);
  expect(late.heap).toBeLessThan(early.heap + 3e6);
});

test('from a 360-degree picture one goes on to the next, and to the entrance of another room', async () => {
  const tour = '1644803653162';
  const visitor = await Visitor.enter(site, tour);
  const world = visitor.page.frameLocator('#gameFrame');
  // Enter on the button shows that the ways can be taken by keys too.
  await world.getByRole('button', { name: 'O terraço', exact: true }).press('Enter');
  await world.getByRole('button', { name: 'O café', exact: true }).waitFor();
  const place = () => site.documents.get(`userPosition/${tour}/position/${visitor.uid}`);
  await expect.poll(place, wait).toMatchObject({ sp: 'terrace' });

  const [plaza = ''] = ROOMS;
  // Evaluating on the frame's body runs the code inside the frame, where `worldClient` is; the
  // element itself is not used.
  await world
    .locator('body')
    .evaluate((_, room) => worldClient.postMessage('restartRoom', { param: { room } }), plaza);
  const record = (await site.documents.get(`rooms/${plaza}`)) as { defaultPlace: { x: number; y: number } };
  // No place was asked for, so the visitor must stand at the room's own `defaultPlace`.
  const { x, y } = record.defaultPlace;
  await expect.poll(() => visitor.place(), wait).toEqual({ x, y });
});
