import type { EventDocument, SkillDefinition } from '../../model/event';
import { inLanguage } from '../../model/npc-dialog';
import { pageLanguage } from '../host/quests/tell';

/** A skill in its reader's words, for what is only shown: recipes know it by the name that is stored. */
export function saidSkill<S extends Pick<SkillDefinition, 'name'>>(
  skill: S,
  world: Pick<EventDocument, 'skills'> | null,
): S {
  const { wording } = world?.skills?.find(({ name }) => name === skill.name) ?? {};
  return inLanguage({ ...skill, wording }, pageLanguage());
}
