/*
 * Writes records in old forms into the store, has a signed-in page read and save them through its
 * stores, and compares what is stored afterwards. The records are put there from the server's side
 * before the page opens, and each is put back after a save, so both ways of saving start from the
 * same data. The later tests look at edits inside a list and at a bag with an old kind of world
 * id.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_WORLD } from '../../src/model/platform';
import { openSite, type Site } from '../support/site';
import { olderRecords } from './older-records';
import { openDesk } from './open-desk';
import type { Desk } from './page';

declare const desk: Desk;

let site: Site;
let helena: Page;
beforeAll(async () => {
  site = await openSite({ untouched: true });
  for (const [path, record] of olderRecords) await site.documents.set(path, record as never);
  helena = await openDesk(site, 'helena');
});
afterAll(() => site?.close());

/** Reads a record as screens do, saves it with a change in one of their ways, and tells what lies in the store then. */
const save = (path: string, change: object, way: 'all' | 'fields') =>
  helena.evaluate(
    async ([path, change, way]) => {
      // Cut at the last slash: 'roomObjects/1580000000003/itens/1' gives the collection
      // 'roomObjects/1580000000003/itens' and the id '1'.
      const [collection, id] = [path.slice(0, path.lastIndexOf('/')), path.slice(path.lastIndexOf('/') + 1)];
      const at = (id: string | number) => ({ path: `${collection}/${id}` });
      const place = { path: collection, at };
      if (collection === 'rooms') {
        const room = (await desk.rooms.load(id))!;
        if (way === 'all') await desk.rooms.save(Object.assign(room, change));
        else await desk.rooms.edit(room, () => change);
      } else if (collection.endsWith('/itens')) {
        // Some of the old records hold no objectId, so this relies on the list to supply it.
        const thing = (await desk.items.list(place)).find(({ objectId }) => objectId === id)!;
        if (way === 'all') await desk.items.save(place, Object.assign(thing, change));
        else await desk.items.change(place, thing, change);
      } else if (way === 'all') {
        const record = (await desk.records.read<object>(at(id)))!;
        await desk.records.save(at(id), Object.assign(record, change));
      } else await desk.records.change<object>(at(id), change);
      // Reads the raw document, so a value that was converted on reading and then written back
      // shows up as a difference.
      return desk.stored(at(id));
    },
    [path, change, way] as const,
  );

test.each(olderRecords)(
  'of %s a save changes what was edited and nothing else',
  async (path, record, change) => {
    for (const way of ['all', 'fields'] as const) {
      // The change replaces whole fields: a position of { x: '1', y: 2 } becomes { x: 4, y: 4, z:
      // 0 }, while a name of 42 beside it must remain a number.
      expect(await save(path, change, way), way).toEqual({ ...record, ...change });
      await site.documents.set(path, record as never);
    }
  },
);

test('an edit inside a list changes one entry, and its neighbours stay as they were written', async () => {
  const path = 'writs/holes';
  const walk = { kind: 'gotoRoom', nid: 7, check: [null, { answer: 'x' }] };
  // The null and the text are no jobs, yet they keep their places: the walk is still jobs[1] for
  // the page, and the pushed job lands at index 4.
  const jobs = [null, walk, 'lost', { kind: 'quis' }];
  await site.documents.set(path, { jobs } as never);
  const stored = await helena.evaluate(async () => {
    const place = desk.documents.quests().at('holes');
    const quest = (await desk.records.read(place))!;
    quest.jobs[1]!.name = 'Ir';
    quest.jobs.push({ id: 4, kind: 'talkTo', name: 'Falar' });
    await desk.records.save(place, quest);
    return desk.stored(place);
  });
  const added = { id: 4, kind: 'talkTo', name: 'Falar' };
  expect(stored).toEqual({ jobs: [null, { ...walk, name: 'Ir' }, 'lost', { kind: 'quis' }, added] });
});

test('a bag holds what its owner had in years when worlds were numbers', async () => {
  const names = await helena.evaluate(async () => {
    await desk.service.getUserContainer(true);
    return (desk.state as { userEventContainer?: { name?: string }[] }).userEventContainer!.map(
      ({ name }) => name,
    );
  }, DEFAULT_WORLD);
  // 'Sementes' is stored with its world as a number. Other things may be in the bag too, so the
  // list is not compared as a whole.
  expect(names).toContain('Sementes');
});
