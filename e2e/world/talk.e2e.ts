import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSite, type Site } from '../support/site';
import { wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

test(
  'two people who stand together hear and see each other, once they want to',
  { timeout: 400_000 },
  async () => {
    const [ana, ben] = await Promise.all([Visitor.enter(site, ROOM), Visitor.enter(site, ROOM)]);
    const world = ({ page }: Visitor) => page.frameLocator('#gameFrame');
    const others = (visitor: Visitor) => world(visitor).locator('.talkTile:not(.own)');
    const press = ({ page }: Visitor, name: string) =>
      page.getByRole('button', { name, exact: true }).click();
    await expect.poll(() => ana.sees(ben), wait).toBeDefined();
    expect(await others(ana).count()).toBe(0);

    await press(ben, 'Microfone');
    // The test browser's microphone beeps once a second.
    await others(ana).and(world(ana).locator('.speaks')).waitFor(wait);
    expect(await others(ben).count()).toBe(0);

    await press(ben, 'Câmera');
    await press(ana, 'Câmera');
    for (const visitor of [ana, ben]) {
      const picture = others(visitor).locator('video');
      await expect
        .poll(() => picture.evaluate((video: HTMLVideoElement) => video.videoWidth), wait)
        .toBeGreaterThan(0);
    }

    await press(ana, 'Câmera');
    await others(ben).waitFor({ state: 'detached', ...wait });
    await ben.page.close();
    await others(ana).waitFor({ state: 'detached', ...wait });
  },
);
