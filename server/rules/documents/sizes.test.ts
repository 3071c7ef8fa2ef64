import { expect, test } from 'vitest';
import { queryOf } from '../../documents/question';
import { Reading } from '../../documents/scan';
import { largest as largestOfAll } from '../../documents/size';
import { fromFields } from '../../documents/value';
import { Version } from '../../documents/version';
import { MOST_READ } from '../../fairness/budget';
import { documentRules } from '.';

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
