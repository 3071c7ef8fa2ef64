/*
 * Checks which picture a space shows and which one a marker leads to, when ids are texts, numbers
 * or absent.
 */
import { expect, test } from 'vitest';
import { pictureBehind, pictureIn } from './pictures';

const backgroundPhoto = [{ id: '7', name: 'a' }, { name: 'b' }, { id: 0, name: 'c' }];

test.each([
  ['7', 'a'],
  [7, 'a'],
  [1, 'b'],
  [0, 'c'],
  [2, 'c'],
  // Nobody stands in the dark.
  ['gone', 'a'],
  [undefined, 'c'],
])('in space %s one sees %s', (space, name) => {
  expect(pictureIn({ backgroundPhoto }, space)?.picture.name).toBe(name);
});

// Without a version 0 is the first place, a; with one it is the id of c.
test.each([
  [2, undefined, 'c'],
  [0, undefined, 'a'],
  [0, 1, 'c'],
  ['7', undefined, 'a'],
  ['gone', 1, undefined],
])('marker %s in a room of version %s leads to %s', (idx, version, name) => {
  expect(pictureBehind({ backgroundPhoto, version }, idx)?.picture.name).toBe(name);
});
