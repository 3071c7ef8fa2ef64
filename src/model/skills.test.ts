/*
 * Checks that an entry without an id survives completeSkills, which copies the stored record
 * whole, but is left out by skillList.
 */
import { expect, test } from 'vitest';
import { completeSkills, skillList, type UserSkills } from './skills';

test('what a record of skills holds beside them is no skill', () => {
  const stored = {
    2: { id: 2, name: 'Marcenaria', value: 64 },
    wording: [{ pt: 'Marcenaria', en: 'Woodwork' }],
  };
  const skills = completeSkills(stored as unknown as UserSkills, []);
  expect(skillList(skills).map(({ name }) => name)).toEqual(['Marcenaria']);
});
