/*
 * Checks what becomes of a call, a held thing and a journey when they are interrupted. In the
 * first test each browser opens its devices late, so that a call can end while they are still
 * being asked for; a second call then shows who reads what is written during it and after it. In
 * the second test the browser goes offline twice, and the records in the database tell whether a
 * thing is in hand or waiting for its owner.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { logIn } from '../support/accounts';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

const PLAZA = '1644803653158';
const ROOM = '1644803653160';
const SCREEN = { width: 720, height: 560 };

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

declare global {
  interface Window {
    /** What the browser has given out of microphones and cameras. */
    given?: MediaStreamTrack[];
  }
}

/** Somebody whose devices take two seconds to open. */
async function enter(): Promise<Visitor> {
  // An init script acts on pages loaded after it was added, so the visit begins at a plain file
  // and the world comes later.
  const page = await visit(site, '/config.json', SCREEN);
  await page.addInitScript(() => {
    const { mediaDevices } = navigator;
    // Bound to its object, as getUserMedia fails when called without it.
    const open = mediaDevices?.getUserMedia.bind(mediaDevices);
    // Browsers offer no mediaDevices outside secure contexts; there, nothing is replaced and no
    // list is made.
    if (!open) return;
    const given: MediaStreamTrack[] = (window.given = []);
    mediaDevices.getUserMedia = async (wanted) => {
      // The wait comes before the real request, so hanging up in these two seconds meets a stream
      // that doesn't exist yet.
      await new Promise((end) => setTimeout(end, 2000));
      const stream = await open(wanted);
      given.push(...stream.getTracks());
      return stream;
    };
  });
  return Visitor.enter(site, PLAZA, page);
}

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();

/** How many devices have ever opened, and how many are open. */
const devices = (visitor: Visitor) =>
  visitor.world().evaluate(() => ({
    opened: window.given!.length,
    open: window.given!.filter(({ enabled, readyState }) => enabled && readyState === 'live').length,
  }));

/**
 * The other is found by the last four characters of their uid, which their button must show. It
 * returns once the answer is pressed, without waiting for devices or pictures.
 */
async function call({ page }: Visitor, other: Visitor): Promise<void> {
  await page.getByRole('button', { name: 'Pessoas' }).click();
  await page.locator('people-panel button.person', { hasText: other.uid.slice(-4) }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Escrever', exact: true }).click();
  await page.getByRole('button', { name: /^Conversar em particular/ }).click();
  await press(page, 'Ligar');
  await press(other.page, 'Atender');
}

async function write({ page }: Visitor, text: string): Promise<void> {
  await page.locator('#chatMessageInput').fill(text);
  await page.keyboard.press('Enter');
}

/**
 * Gives a locator, not an answer: callers either wait for the text or count it.
 */
const reads = ({ page }: Visitor, text: string) => page.locator('#chat-content').getByText(text);

test('what two say and write in a call stays between them, also when it ends before it has begun', async () => {
  const [ana, ben, eva] = await Promise.all([enter(), enter(), enter()]);
  // Ana must see both: Ben to call him, and Eva as the third person who must notice nothing.
  for (const other of [ben, eva]) await expect.poll(() => ana.sees(other), wait).toBeDefined();
  const inWorld = ({ page }: Visitor) => page.frameLocator('#gameFrame');

  // Both browsers still ask for their devices.
  await call(ana, ben);
  // No wait for the call's pictures here, or the devices would be open before the hanging up.
  await inWorld(ana).locator('#hangupMeet').click();
  await ben.page.getByText('Desligou').waitFor();
  for (const visitor of [ana, ben]) {
    await expect.poll(async () => (await devices(visitor)).opened, wait).toBeGreaterThan(0);
    // First some device must have opened, then three seconds pass. Counting sooner could find zero
    // just because the stream hadn't come yet.
    await new Promise((end) => setTimeout(end, 3000));
    // Tracks that are stopped or disabled don't count as open, so a stream that arrived late must
    // have been dealt with.
    expect((await devices(visitor)).open).toBe(0);
    for (const button of ['Microfone', 'Câmera'])
      expect(
        await visitor.page.getByRole('button', { name: button, exact: true }).getAttribute('aria-pressed'),
      ).toBe('false');
  }
  expect(await inWorld(eva).locator('.talkTile').count()).toBe(0);

  await press(ana.page, 'Celular');
  await press(ana.page, 'Ligar');
  await press(ben.page, 'Atender');
  for (const visitor of [ana, ben])
    await inWorld(visitor).locator('.call .talkTile:not(.own) video').waitFor();
  await write(ana, 'Só para você');
  // Being attached is enough: the text has to be in the page, not in sight.
  await reads(ben, 'Só para você').waitFor({ state: 'attached' });
  await inWorld(ben).locator('#hangupMeet').click();
  // Ana's side must have ended as well before she writes again, or her next words could still
  // belong to the call.
  await inWorld(ana).locator('#hangupMeet').waitFor({ state: 'detached' });
  await write(ana, 'Para todos');
  for (const visitor of [ben, eva]) await reads(visitor, 'Para todos').waitFor({ state: 'attached' });
  // Counted after the public message has reached Eva, so a private one sent earlier would have had
  // time to show.
  expect(await reads(eva, 'Só para você').count()).toBe(0);
  expect(await reads(ana, 'Só para você').count()).toBe(0);
});

test('while the line is away, what is in hand waits for its owner, and whoever is led elsewhere gets there', async () => {
  // Caio's guitar can be held.
  const bag = 'user-container/caio/itens';
  // Takes the first thing in the bag. The last check counts on the bag holding just one.
  const [guitar] = (await site.documents.list(bag)).keys();
  const onGrab = [{ kind: 'equipable', param: { location: 'hand', grip: { size: 1 } } }];
  await site.documents.update(`${bag}/${guitar}`, { triggers: { onGrab } });
  const page = await visit(site, '/', SCREEN);
  await logIn(page, 'caio');
  const caio = await Visitor.enter(site, PLAZA, page);
  // Two records are followed: what is held in the room, and what waits for its owner under their
  // uid. Both are read from the site's database, so the browser's lost line doesn't hinder the
  // test.
  const inRoom = () => site.realtime.get(`inHand/${PLAZA}`);
  const waiting = () => site.realtime.get(`leftInHand/${PLAZA}/${caio.uid}`);
  const inBag = async () => (await site.documents.list(bag)).size;

  await press(page, 'Mais');
  await page.getByText('Bolsa', { exact: true }).last().click();
  await page.locator('#containerModal').getByRole('button', { name: 'Violão emprestado' }).click();
  await press(page, 'Segurar');
  await expect.poll(inRoom, wait).not.toBeNull();
  expect(await waiting()).toBeNull();
  // The figure has it in hand by then.
  await new Promise((end) => setTimeout(end, 3000));

  await page.context().setOffline(true);
  // The record for waiting appears while the browser is away and must go once it returns, with the
  // thing in hand again.
  await expect.poll(waiting, wait).not.toBeNull();
  await page.context().setOffline(false);
  await expect.poll(waiting, wait).toBeNull();
  await expect.poll(inRoom, wait).not.toBeNull();

  await page.context().setOffline(true);
  await expect.poll(waiting, wait).not.toBeNull();
  const elsewhere = `/gameevent/${DEFAULT_WORLD}?room=${ROOM}`;
  // Posted from the world's frame to the page around it; origin limits the receiver to the same
  // site.
  await caio.world().evaluate((link) => parent.postMessage({ kind: 'gotoLink', link }, origin), elsewhere);
  await new Promise((end) => setTimeout(end, 2000));
  // Still the old address after two seconds offline: the journey is kept, and goes on when the
  // line is back.
  expect(page.url()).toContain(PLAZA);
  await page.context().setOffline(false);
  await page.waitForURL(`**${elsewhere}`);
  // Leaving with the thing in hand neither loses nor doubles it.
  await expect.poll(inBag, wait).toBe(1);
});
