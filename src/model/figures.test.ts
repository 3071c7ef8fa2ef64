import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { figure, isFigureSheet } from './figures';

interface Person {
  sex: 'M' | 'F';
  file: string;
}

const storage = new URL('../../assets/storage/', import.meta.url);
const people = JSON.parse(readFileSync(new URL('avatars/people/people.json', storage), 'utf8')) as Person[];

test('a sheet and its model show the same person', () => {
  for (const sex of ['M', 'F'] as const) {
    const files = people.filter((person) => person.sex === sex).map(({ file }) => file);
    expect(files.map((_, index) => figure(sex, index).model)).toEqual(files);
  }
});

test.each([
  ['the platform’s own', 'http://x/o/avatars%2Fm3.png?alt=media', true],
  ['one that somebody made', '/v0/b/x/o/userprofile%2Fana%2Favatar%2Favatar2s.png?alt=media&token=1', true],
  ['a photo', '/v0/b/x/o/userprofile%2Fana%2Fcat.png?alt=media', false],
])('%s: a sheet of poses, or not', (_, address, sheet) => {
  expect(isFigureSheet(address)).toBe(sheet);
});
