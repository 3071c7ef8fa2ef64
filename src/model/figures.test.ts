/*
 * Holds the platform's figures against the list in its storage, and tries isFigureSheet on
 * addresses with encoded slashes.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { isFigureSheet, platformPeople } from './figures';

interface Person {
  file: string;
}

const storage = new URL('../../assets/storage/', import.meta.url);
/**
 * Read while the module loads: if the file is missing or is no JSON, no test here runs.
 */
const people = JSON.parse(readFileSync(new URL('avatars/people/people.json', storage), 'utf8')) as Person[];

test('the platform’s own people are those whose models lie in its storage', () => {
  const models = platformPeople.map(({ model }) => model);
  // Both sides are sorted, so order is free, but a missing, extra or doubled model fails.
  expect(models.sort()).toEqual(people.map(({ file }) => file).sort());
});

test.each([
  ['the platform’s own', 'http://x/o/avatars%2Fm3.png?alt=media', true],
  ['one that somebody made', '/v0/b/x/o/userprofile%2Fana%2Favatar%2Favatar2s.png?alt=media&token=1', true],
  ['a guest’s, who has signed up', '/v0/b/x/o/avatars%2Fguests%2F13.png?alt=media', true],
  ['a photo', '/v0/b/x/o/userprofile%2Fana%2Fcat.png?alt=media', false],
])('%s: a sheet of poses, or not', (_, address, sheet) => {
  expect(isFigureSheet(address)).toBe(sheet);
});
