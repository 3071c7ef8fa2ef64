/*
 * Reads the skills of any user in one event; somebody without a record there gets a 404, not an
 * empty list.
 */
import { documents } from '../../../src/catalogue';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('getUserSkill', async ({ uid, eventId }, { read }) => {
  const skills = await read(documents.userSkills(eventId).at(uid));
  if (!skills) throw new HttpFault(404, 'This user has no skills in this event yet.');
  return skills;
});
