/*
 * Checks that a page which watches a place recovers when the store fails it, once at the first
 * reading and once when its live queries end. The faults are made by patching the server's classes
 * from the test, which works because both run in one process. What the page knows is kept in a set
 * on its window and polled from outside.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { LiveSets } from '../../server/documents/live';
import { DocumentTable } from '../../server/documents/table';
import { openSite, type Site } from '../support/site';
import { openDesk } from './open-desk';
import type { Desk } from './page';

declare const desk: Desk;

let site: Site;
let helena: Page;

beforeAll(async () => {
  site = await openSite({ untouched: true });
  helena = await openDesk(site, 'helena');
});
afterAll(() => site?.close());

/** Ends all live queries of a place, as a fault of the store would. */
async function breakSets(place: string): Promise<void> {
  // The spy is there to get hold of the running LiveSets: a write to an unrelated place makes the
  // store call apply, and the call's `this` is the object wanted.
  const apply = vi.spyOn(LiveSets.prototype, 'apply');
  await site.documents.set('elsewhere/1', {});
  const { byPlace } = apply.mock.contexts[0] as unknown as {
    byPlace: Map<string, Set<{ fail(error: Error): void }>>;
  };
  apply.mockRestore();
  // Loops over a copy, because the set may change while its queries fail, and one added meanwhile
  // would be failed too.
  for (const live of [...byPlace.get(place)!]) live.fail(new Error('This is a test.'));
}

test('what the store fails to tell for a moment a page asks for again, and sees what went meanwhile', async () => {
  const place = 'roomObjects/61/itens';
  const put = (objectId: string) => site.documents.set(`${place}/${objectId}`, { objectId, name: objectId });
  await Promise.all([put('cup'), put('jar')]);
  // The first reading fails.
  vi.spyOn(DocumentTable.prototype, 'candidates').mockImplementationOnce(() => {
    throw new Error('This is a test.');
  });
  await helena.evaluate(() => {
    const shown = new Set<string>();
    Object.assign(window, { shown });
    desk.items.watch(desk.documents.roomItems('61'), (changes) => {
      for (const { type, item } of changes) shown[type === 'removed' ? 'delete' : 'add'](item.objectId!);
    });
  });
  const shown = () => helena.evaluate<string[]>('[...shown].sort()');
  await expect.poll(shown).toEqual(['cup', 'jar']);
  await breakSets(place);
  // Both changes come after the live queries were ended, so the page learns of them only by asking
  // again. That includes the cup, which it has to report as removed.
  await Promise.all([site.documents.remove(`${place}/cup`), put('pot')]);
  await expect.poll(shown).toEqual(['jar', 'pot']);
});
