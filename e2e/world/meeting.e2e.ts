/*
 * Takes two visitors through a whole stay in one room, from coming in together to one of them
 * leaving, and compares what one sees of the other with the other's own world and the stored
 * position. News takes time to travel, so most checks are polled. The steps build on each other:
 * the spot where the second visitor stops is the one expected after the reload, and the muted
 * microphone is what has to survive the edits of the records.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { PRESENCE, type PositionDocument } from '../../src/model/position';
import { openSite, type Site } from '../support/site';
import { wait } from '../support/visit';
import { Visitor } from '../support/world';

const ROOM = '1644803653160';

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/**
 * Reads the store directly, past both pages. It gives undefined once the document is gone, which
 * the last line of the test waits for.
 */
const stored = async ({ uid }: Visitor) =>
  (await site.documents.get(`userPosition/${ROOM}/position/${uid}`)) as PositionDocument | undefined;

test('two people meet, one walks and reacts, loses the network, reloads the page and closes it', async () => {
  const [ana, ben] = await Promise.all([Visitor.enter(site, ROOM), Visitor.enter(site, ROOM)]);
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();
  await expect.poll(() => ben.sees(ana), wait).toBeDefined();

  // They came in together, and neither stands inside the other.
  const apart = async () => {
    // The straight distance between the two: (1, 1) and (1.6, 1.5) are about 0.78 apart, which is
    // enough.
    const [one, other] = [await ana.place(), await ben.place()];
    return Math.hypot(one.x - other.x, one.y - other.y);
  };
  await expect.poll(apart, wait).toBeGreaterThan(0.7);

  await ben.walk(1);
  // Read while still walking, the place would already be out of date when the other one is asked.
  await expect.poll(() => ben.walks(), wait).toBe(false);
  const { x, y } = await ben.place();
  await expect
    .poll(() => ana.sees(ben), wait)
    .toMatchObject({ x: expect.closeTo(x, 1), y: expect.closeTo(y, 1) });

  await ben.page.getByRole('button', { name: 'Reagir' }).click();
  await ben.page.getByRole('button', { name: 'Palmas' }).click();
  // The same field shows the reaction here and the muted microphone below, so the one is seen
  // before the other replaces it.
  await expect.poll(() => ana.sees(ben), wait).toMatchObject({ a: 11 });

  const microphone = ben.page.getByRole('button', { name: 'Microfone', exact: true });
  await microphone.click();
  // The second click has to meet a microphone that is on, or it would not be the one that mutes.
  await expect.poll(() => microphone.getAttribute('aria-pressed'), wait).toBe('true');
  await microphone.click();
  await expect.poll(() => ana.sees(ben), wait).toMatchObject({ a: PRESENCE.muted });

  // Whoever edits the event's record sends nobody back to the entrance.
  const roomName = `Oficina ${Date.now()}`;
  await site.documents.update(`events/${DEFAULT_WORLD}`, { description: 'Hoje tem música.' });
  await site.documents.update(`rooms/${ROOM}`, { roomName });
  await site.documents.update(`events/${DEFAULT_WORLD}`, { description: 'Hoje tem dança.' });
  // The time in the name makes it new, so finding it shows that the edit of the room has reached
  // the page. Only then does an unchanged presence say anything.
  await ben.page.getByTitle(roomName).waitFor({ state: 'attached' });
  expect(await stored(ben)).toMatchObject({ a: PRESENCE.muted });

  await ben.page.context().setOffline(true);
  await expect.poll(() => ana.sees(ben), wait).toBeUndefined();
  await ben.page.context().setOffline(false);
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();

  const before = ben.uid;
  const place = await ben.place();
  await ben.reload();
  expect(ben.uid).toBe(before);
  await expect
    .poll(() => ben.place(), wait)
    .toEqual({ x: expect.closeTo(place.x, 1), y: expect.closeTo(place.y, 1) });
  await expect.poll(() => ana.sees(ben), wait).toBeDefined();

  await ben.page.close();
  await expect.poll(() => ana.sees(ben), wait).toBeUndefined();
  await expect.poll(() => stored(ben), wait).toBeUndefined();
});
