import { hasCompleteProfile, type UserRecord } from '../../src/model/user';
import type { Platform } from '../contracts';

const BONUS = 100;

/**
 * A complete profile is worth points for as long as it is one. Whether they were given is noted where no page can write, so
 * that emptying and filling a field earns nothing.
 */
export async function countPoints({ documents }: Platform, uid: string): Promise<number> {
  const user = (await documents.get(`users/${uid}`)) as UserRecord | undefined;
  if (!user) return 0;
  const complete = hasCompleteProfile(user);
  let change = 0;
  await documents.transact(`profilePoints/${uid}`, (before) => {
    change = complete === Boolean(before?.given) ? 0 : complete ? BONUS : -BONUS;
    return { given: complete };
  });
  let points = 0;
  await documents.transact(`users/${uid}`, (fields) => {
    points = (Number(fields?.vippoints) || 0) + change;
    return fields && (change ? { ...fields, vippoints: points } : fields);
  });
  return points;
}
