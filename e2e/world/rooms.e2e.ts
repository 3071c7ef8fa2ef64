import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { Visitor } from '../support/world';

declare const worldClient: Client;

const ROOMS = ['1644803653158', '1644803653159', '1644803653160'];
const ROUNDS = 7;

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Goes to another room inside the page, where the shell tells of one thing that stands there. */
function change(page: Page, room: string): Promise<void> {
  return page.evaluate(
    (id) =>
      new Promise<void>((resolve) => {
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
          window.setTimeout(resolve, 700);
        });
        worldClient.inbox.processEvent(worldClient, { kind: 'restartRoom', param: { room: id } });
      }),
    room,
  );
}

test('twenty changes of room leave nothing behind', { timeout: 600_000 }, async () => {
  const page = await site.visitor(`/gamephoto.html?room=${ROOMS[0]}`, { width: 320, height: 200 });
  const browser = await page.context().newCDPSession(page);
  await browser.send('Performance.enable');
  await page.locator('#loader-overlay.done').waitFor({ state: 'attached', timeout: 90_000 });
  const measure = async () => {
    await browser.send('HeapProfiler.collectGarbage');
    const { metrics } = await browser.send('Performance.getMetrics');
    const metric = (name: string) => metrics.find((one) => one.name === name)!.value;
    const drawn = await page.evaluate(() => ({
      things: worldClient.mainScene.model()!.children.length,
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

  const rounds = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    for (const room of ROOMS) await change(page, room);
    rounds.push(await measure());
  }
  // The first rounds fetch what all later ones share; people's clothes come when they come.
  const [, , early, ...later] = rounds;
  for (const round of later) {
    expect(round.things).toBe(early!.things);
    expect(round.entities).toBe(early!.entities);
    expect(round.listeners).toBeLessThanOrEqual(early!.listeners + 5);
    expect(round.nodes).toBeLessThanOrEqual(early!.nodes + 10);
    expect(round.heap).toBeLessThan(early!.heap + 3e6);
  }
});

test('from a room without 3D scenery one gets back, to the entrance of the other', async () => {
  const visitor = await Visitor.enter(site, '1644803653162');
  const world = visitor.page.frameLocator('#gameFrame');
  await world.locator('#unseenRoom button').press('Enter');
  await world.locator('#unseenRoom').waitFor({ state: 'detached' });
  const plaza = (await site.documents.get(`rooms/${ROOMS[0]}`)) as { defaultPlace: { x: number; y: number } };
  const { x, y } = plaza.defaultPlace;
  await expect.poll(() => visitor.place(), { timeout: 30_000 }).toEqual({ x, y });
}, 120_000);
