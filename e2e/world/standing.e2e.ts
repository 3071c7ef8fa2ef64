/*
 * Takes away the stored position of a visitor who stands still, five times over, and waits after
 * each time for it to be there again.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { wait } from '../support/visit';
import { Visitor } from '../support/world';

let site: Site;
beforeAll(async () => void (site = await openSite()));
// If opening failed there is no site, and nothing to close.
afterAll(() => site?.close());

test('nobody makes somebody who stands still invisible', async () => {
  const { uid } = await Visitor.enter(site, DEFAULT_ROOM);
  const place = `userPosition/${DEFAULT_ROOM}/position/${uid}`;
  const stands = () => site.documents.get(place).then(Boolean);
  for (let time = 0; time < 5; time++) {
    // Waits first, so that each round removes a position that has been written again.
    await expect.poll(stands, wait).toBe(true);
    // Asked whether somebody is there, and taken away before the answer.
    await site.documents.update(place, { a: -1 });
    await site.documents.remove(place);
  }
  await expect.poll(stands).toBe(true);
});
