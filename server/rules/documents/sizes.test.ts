/*
 * Checks the size limits in `documentRules` from two sides. For each family, a reading bounded by
 * `MOST_READ` must still reach small documents that lie between very large ones; and a room layout
 * cut down by `markOverflow` must fit where it is stored.
 */
import { expect, test } from 'vitest';
import { layoutOf, markOverflow, type LayoutLine } from '../../../src/model/room';
import { queryOf } from '../../documents/question';
import { Reading } from '../../documents/scan';
import { checkGrowth, largest as largestOfAll } from '../../documents/size';
import { fromFields } from '../../documents/value';
import { Version } from '../../documents/version';
import { MOST_READ } from '../../fairness/budget';
import { documentRules } from '.';

/**
 * Drops the last segment and the braces, so that `npcs/{npc}/users/{uid}` becomes
 * `npcs/npc/users`, with the placeholder's name serving as an id.
 */
const collections = Object.entries(documentRules.families).map(([pattern, { largest }]) => ({
  collection: pattern.replace(/\/[^/]+$/, '').replace(/[{}]/g, ''),
  largest,
}));

test.each(collections)('nobody’s heavy documents shut the list of $collection', ({ collection, largest }) => {
  expect(largest).toBeGreaterThan(1000);
  expect(largest).toBeLessThanOrEqual(largestOfAll);
  const documents = (name: string, size: number, times: number) => {
    const stored = { fields: fromFields({ text: 'x'.repeat(size) }), created: 1, updated: 1 };
    return Array.from({ length: times }, (_, n) => new Version(`${collection}/${name}${n}`, stored));
  };
  // One more than it takes for their text alone to exceed `MOST_READ`, so either heavy group could
  // use up the whole reading.
  const heavy = (name: string) => documents(name, largest, Math.ceil(MOST_READ / largest) + 1);
  const candidates = () => [...heavy('a'), ...documents('light', 500, 10), ...heavy('z')];
  const reading = new Reading(
    queryOf(collection, {}),
    { get: () => undefined, candidates },
    Infinity,
    MOST_READ,
  );
  while (!reading.advance());
  expect(reading.results.filter(({ path }) => path.includes('/light'))).toHaveLength(10);
});

test('whatever a room’s importer says has space is stored, and so is a copy among somebody’s favourites', () => {
  const wall = { x: 1, y: 1, w: 1, h: 1, v: 1 };
  const lines = Array.from({ length: 12_000 }, (_, line): LayoutLine => {
    const cell = { img: `/assets/tiles/${line}.webp`, x: line, y: line };
    return { line, faults: [], cell, walls: [wall, wall] };
  });
  markOverflow({ id: '1' }, lines);
  const taken = lines.filter(({ faults }) => !faults.length);
  // Some lines must have been turned away, or the layout would not have reached the limit and the
  // check below would show little.
  expect(taken.length).toBeLessThan(lines.length);
  const fields = fromFields({ id: '1', ...layoutOf(taken) } as never);
  for (const path of ['rooms/1', 'userRoomList/ana/rooms/1']) {
    const after = new Version(path, { fields, created: 1, updated: 1 });
    // Nothing is expected of a result here: the test fails if this throws.
    checkGrowth([{ path, before: undefined, after }], documentRules.largest);
  }
});
