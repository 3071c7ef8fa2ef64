/*
 * Lets two visitors in one room switch microphones and cameras on and off, and follows what each
 * sees of the other through the tiles in the world's frame. In between, the signalling line of one
 * is cut without that page being told, and has to be built up again. At the end the room is
 * locked, a third visitor rings to be let in, is heard, and moves to another room, where the
 * microphone must be off.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { SIGNALLING_PATH } from '../../src/game/signalling';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';
const PLAZA = '1644803653158';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** Gives the way to end the page's lines to a path that are open, of which the page hears nothing. */
async function cuttable(page: Page, path: string): Promise<() => void> {
  const ends: (() => void)[] = [];
  await page.routeWebSocket(new RegExp(`${path}$`), (line) => {
    const server = line.connectToServer();
    // After the cut nothing passes in either direction, and the closing of the server's side isn't
    // handed on. The page therefore goes on taking its line for open.
    let isCut = false;
    line.onMessage((message) => isCut || server.send(message));
    server.onClose((code, reason) => isCut || void line.close({ code, reason }));
    ends.push(() => {
      isCut = true;
      void server.close();
    });
  });
  // Empties the list while ending the lines, so that a second call would only reach lines opened
  // since.
  return () => ends.splice(0).forEach((end) => end());
}

test(
  'two people who stand together hear and see each other, once they want to',
  { timeout: 400_000 },
  async () => {
    const page = await visit(site, '/config.json');
    // Only lines opened after this are routed, which is why the page starts at a plain address and
    // enters the room afterwards.
    const cut = await cuttable(page, SIGNALLING_PATH);
    const [ana, ben] = await Promise.all([Visitor.enter(site, ROOM), Visitor.enter(site, ROOM, page)]);
    const world = ({ page }: Visitor) => page.frameLocator('#gameFrame');
    const others = (visitor: Visitor) => world(visitor).locator('.talkTile:not(.own)');
    const press = ({ page }: Visitor, name: string) =>
      page.getByRole('button', { name, exact: true }).click();
    await expect.poll(() => ana.sees(ben), wait).toBeDefined();
    expect(await others(ana).count()).toBe(0);

    await press(ben, 'Microfone');
    // The test browser's microphone beeps once a second.
    await others(ana).and(world(ana).locator('.speaks')).waitFor(wait);
    // Ana has switched nothing on, so the one who speaks gets no tile of her.
    expect(await others(ben).count()).toBe(0);

    // Ben's network was gone for a while, and his page can't know it before it is back.
    cut();
    await others(ana).waitFor({ state: 'detached', ...wait });
    // Stands for the browser's own notice that the network is back, which is what makes the page
    // look after its line.
    await page.evaluate(() => dispatchEvent(new Event('online')));
    await others(ana).waitFor(wait);

    await press(ben, 'Câmera');
    await press(ana, 'Câmera');
    for (const visitor of [ana, ben]) {
      const picture = others(visitor).locator('video');
      // The width is 0 until something of the picture has arrived, so a tile with an empty video
      // isn't enough.
      await expect
        .poll(() => picture.evaluate((video: HTMLVideoElement) => video.videoWidth), wait)
        .toBeGreaterThan(0);
    }

    await press(ana, 'Câmera');
    await others(ben).waitFor({ state: 'detached', ...wait });
    await ben.page.close();
    await others(ana).waitFor({ state: 'detached', ...wait });

    // Whoever is let into a locked room is heard there, and not in the next one.
    await site.documents.update(`rooms/${ROOM}`, { locked: true });
    // The room belongs to the whole site, so it is unlocked again even if a check below fails.
    onTestFinished(() => site.documents.update(`rooms/${ROOM}`, { locked: false }));
    const eva = await Visitor.enter(site, ROOM);
    const isHeard = () => eva.page.locator('#audioBtn').getAttribute('aria-pressed');
    await press(eva, 'Tocar a campainha');
    await ana.page.getByRole('dialog').locator('.button.main').click();
    await expect.poll(isHeard, wait).toBe('true');
    await eva.page.evaluate((room) => {
      const detail = { kind: 'reloadRoom', room };
      window.dispatchEvent(new CustomEvent('angularMessage', { detail }));
    }, PLAZA);
    await expect.poll(() => eva.page.title(), wait).toContain('Praça');
    await eva.arrive();
    expect(await isHeard()).toBe('false');
  },
);
