/*
 * Checks that `isSame` finds two values in stored form alike only when kinds, names and lengths
 * agree at every depth.
 */
import { expect, test } from 'vitest';
import { isSame, type Value } from './value';

const map = (fields: Record<string, Value>): Value => ({ mapValue: { fields } });
const list = (...values: Value[]): Value => ({ arrayValue: { values } });
const [one, two, text]: Value[] = [{ integerValue: '1' }, { integerValue: '2' }, { stringValue: '1' }];

// In the last row the second map has no field `constructor`, yet reading it gives the function
// that objects inherit. That must not pass for the field's value. The rows with a field more or
// less need the count of names in both directions.
test.each<[string, Value | undefined, Value | undefined, boolean]>([
  ['equal maps', map({ a: one!, b: list(two!) }), map({ a: one!, b: list(two!) }), true],
  ['a deep difference', map({ a: map({ b: one! }) }), map({ a: map({ b: two! }) }), false],
  ['a field more', map({ a: one! }), map({ a: one!, b: two! }), false],
  ['a field less', map({ a: one!, b: two! }), map({ a: one! }), false],
  ['another name', map({ a: one! }), map({ b: one! }), false],
  ['a longer list', list(one!), list(one!, one!), false],
  ['another kind', one, text, false],
  ['a field that is new', undefined, { nullValue: null }, false],
  ['a name that every object knows', map({ constructor: one! }), map({ other: one! }), false],
])('a change of a document is noticed: %s', (_what, before, after, same) => {
  expect(isSame(before, after)).toBe(same);
});
