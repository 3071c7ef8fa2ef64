/*
 * Puts one field at a time into the same small document and compares the outcome, including the
 * order of names and that the original stays as it was.
 */
import { expect, test } from 'vitest';
import { Editing } from './editing';
import { fromFields, toFields } from './value';

test.each<[what: string, path: string[], value: number | undefined, after: object]>([
  ['a new field takes its place in the order', ['b'], 5, { a: { x: 1 }, b: 5, c: 3 }],
  ['one within a map leaves the others', ['a', 'w'], 5, { a: { w: 5, x: 1 }, c: 3 }],
  ['maps on the way are made', ['d', 'e', 'f'], 5, { a: { x: 1 }, c: 3, d: { e: { f: 5 } } }],
  ['also where something else was', ['c', 'e'], 5, { a: { x: 1 }, c: { e: 5 } }],
  ['what goes from nowhere leaves nothing', ['d', 'e'], undefined, { a: { x: 1 }, c: 3 }],
  ['the last one leaves an empty map', ['a', 'x'], undefined, { a: {}, c: 3 }],
])('%s', (_, path, value, after) => {
  const before = fromFields({ a: { x: 1 }, c: 3 });
  const editing = new Editing(before);
  editing.put(path, value === undefined ? undefined : fromFields({ value })['value']);
  // Compared as text because `toEqual` ignores the order of names, which `done` has to restore
  // after `b` was added behind `c`.
  expect(JSON.stringify(toFields(editing.done()))).toBe(JSON.stringify(after));
  expect(toFields(before)).toEqual({ a: { x: 1 }, c: 3 });
});
