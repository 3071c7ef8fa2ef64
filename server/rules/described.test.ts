import { expect, test } from 'vitest';
import { documents, realtimePaths } from '../../src/catalogue';
import { documentRules } from './documents';
import { hasRule } from './realtime';

type Place = (...ids: string[]) => { path: string; at?: (id: string) => { path: string } };

/** Each place of the catalogue, filled with made-up ids; of a collection, one document. */
const pathsOf = (places: object) =>
  (Object.values(places) as Place[]).map((place) => {
    const found = place('a', 'b', 'c', 'd');
    return found.at?.('x').path ?? found.path;
  });

test('every collection and path that pages know has a rule', () => {
  expect(pathsOf(documents).filter((path) => !documentRules.describe(path))).toEqual([]);
  expect(pathsOf(realtimePaths).filter((path) => !hasRule(path))).toEqual([]);
});
