/*
 * Follows one recipe through skills below, within and above its range.
 */
import { expect, test } from 'vitest';
import { chanceOf, lessonOf, yieldOf } from './crafting';

test.each([
  { skill: 5, chance: 0, made: 1, lesson: 20 },
  { skill: 10, chance: 0.8, made: 1, lesson: 50 },
  { skill: 30, chance: 0.6, made: 2, lesson: 50 },
  { skill: 41, chance: 1, made: 3, lesson: 20 },
  { skill: 120, chance: 1, made: 6, lesson: 0 },
])('with a skill of $skill', ({ skill, chance, made, lesson }) => {
  const recipe = { minSkill: 10, maxSkill: 40, baseQuantity: 5 };
  expect(chanceOf(recipe, skill)).toBeCloseTo(chance);
  expect(yieldOf(recipe, skill)).toBe(made);
  // Any chance above 0 counts as a success here, so skill 10 teaches 50 percent, but 41, past
  // `maxSkill`, only 20.
  expect(lessonOf(recipe, skill, chance > 0)).toBe(lesson);
});
