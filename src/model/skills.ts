import type { SkillDefinition } from './event';

/** A user's standing in one of a world's skills. */
export interface UserSkill extends Omit<SkillDefinition, 'tokenId'> {
  value: number;
  /** Combat: multiplies the damage. */
  mod?: number;
}

/** The document `userSkills/{event}/users/{uid}`, by skill id. */
export type UserSkills = Record<string, UserSkill>;

/** The record may hold more than skills: what its words are in other languages, for one. */
export const skillList = (skills: UserSkills | null | undefined): UserSkill[] =>
  Object.values(skills ?? {}).filter((skill: Partial<UserSkill> | null) => skill?.id !== undefined);

/** What practice has taught, as the wallet's tokens say: 10 times the base-2 logarithm of their amount. */
export function skillValue(tokens: number): number {
  return 10 * Math.log2(tokens);
}

/**
 * The user's skills in a world: one entry for each skill it defines, after those it no longer lists. Values from the
 * wallet win over stored ones.
 */
export function completeSkills(
  stored: UserSkills | null | undefined,
  definitions: readonly SkillDefinition[],
  wallet: readonly UserSkill[] = [],
): UserSkills {
  const skills: UserSkills = { ...stored };
  for (const { tokenId: _, ...definition } of definitions) {
    const id = String(definition.id);
    skills[id] = { ...definition, value: 0, ...skills[id] };
  }
  for (const { id, value } of wallet) {
    const skill = skills[String(id)];
    if (skill) skills[String(id)] = { ...skill, value };
  }
  return skills;
}
