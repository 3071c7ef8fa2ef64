/*
 * Holds four lists against each other, so that none grows without the rest: the paths that pages
 * know, the rules, the cases, and the hosted rules. Each test gathers what is left over and
 * expects nothing, so a failure names the paths or patterns at fault.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { documents, realtimePaths, restOf } from '../../src/catalogue';
import { callerOf, documentsThere, hidden, reads, writes } from './cases';
import { documentRules } from './documents';
import { everyone, nobody } from './documents/family';
import { shownToStrangers } from './documents/strangers';
import { hasRule } from './realtime';

type Place = (...ids: string[]) => { path: string; at?: (id: string) => { path: string } };

/** Each place of the catalogue, filled with made-up ids; of a collection, one document. */
const pathsOf = (places: object) =>
  (Object.values(places) as Place[]).map((place) => {
    const found = place('a', 'b', 'c', 'd');
    // A place without `at` is a document already: the whole chain gives undefined, and its own
    // path counts.
    return found.at?.('x').path ?? found.path;
  });

test('every collection and path that pages know has a rule', () => {
  expect(pathsOf(documents).filter((path) => !documentRules.familyOf(path))).toEqual([]);
  expect(pathsOf(realtimePaths).filter((path) => !hasRule(path))).toEqual([]);
});

test('every rule of documents has a case of somebody who may, and one of somebody who may not', () => {
  type Case = readonly [path: string, may: string[], mayNot: string[]];
  const writing = writes.map(([, path, , may, mayNot]): Case => [path, may, mayNot]);
  const reading = [...reads, ...hidden.map(([path, , sees, seesNot]): Case => [path, sees, seesNot])];
  const lacks = (family: unknown, cases: readonly Case[]) => {
    const own = cases.filter(([path]) => documentRules.familyOf(path) === family);
    // The two may come from different cases, but a family without any case lacks both.
    return !own.some(([, may]) => may.length) || !own.some(([, , mayNot]) => mayNot.length);
  };
  const families = Object.entries(documentRules.families);
  // Where everyone may read, nobody could be refused, so no case is asked for; likewise below,
  // where nobody may write.
  const unread = families.filter(([, family]) => family.read !== everyone && lacks(family, reading));
  const unwritten = families.filter(([, family]) => family.write !== nobody && lacks(family, writing));
  expect([...unread, ...unwritten].map(([pattern]) => pattern)).toEqual([]);
});

test('pages and the hosted rules know of a rest wherever our rules show some a part and others all', () => {
  const plain = (pattern: string) => pattern.replaceAll(/\{\w+\}/g, '1');
  const paths = Object.keys(documentRules.families).map(plain);
  const overAll = {
    caller: callerOf('helena'),
    lookUp: (path: string) => documentsThere[path],
    find: () => [],
    read: () => null,
  };
  // `mayRead` may also answer with a function that shows a part, so only a plain true counts as
  // all.
  const divided = paths.filter(
    (path) => shownToStrangers(path) && documentRules.mayRead({ ...overAll, path }) === true,
  );
  expect(paths.filter((path) => restOf(path))).toEqual(divided);
  const rests = readFileSync('hosted/firestore.rules', 'utf8').match(/(?<=match \/)\S+-rest\/\S+/g) ?? [];
  // Sorted, because the hosted file may list its matches in another order.
  expect(rests.map(plain).sort()).toEqual(divided.map(restOf).sort());
});
