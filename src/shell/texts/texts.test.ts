import { readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { dictionary } from './dictionary';

test('no key is written in two subjects, and each has its text in every language', async () => {
  const subjects = readdirSync(import.meta.dirname).filter((name) => name.endsWith('.texts.ts'));
  // A key that is there already throws.
  for (const name of subjects) await import(`./${name}`);
  const { pt, ...others } = dictionary;
  expect(Object.keys(pt).length).toBeGreaterThan(250);
  for (const texts of [pt, ...Object.values(others)])
    expect(Object.keys(pt).filter((key) => !texts[key])).toEqual([]);
});
