/*
 * Checks that categoryFrom turns typed names into one path part, without slashes, dots or outer
 * spaces.
 */
import { expect, test } from 'vitest';
import { categoryFrom } from './event-library';

test.each([
  ['  Doors ', 'Doors'],
  ['Doors/../../events', 'Doors events'],
  ['São João & cia.', 'São João & cia'],
  ['../', ''],
])('a category called %j is one place in the store: %j', (typed, category) => {
  expect(categoryFrom(typed)).toBe(category);
});
