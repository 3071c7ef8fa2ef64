import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { figure, guestFigure } from './figures';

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

test('guests differ, and each always looks the same', () => {
  const looks = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9].map((n) => guestFigure(`-179816379357${n}`).model);
  expect(new Set(looks).size).toBe(10);
});
