import { hasCompleteProfile, type UserRecord } from '../../src/model/user';
import type { Platform } from '../contracts';

const BONUS = 100;

/**
 * A complete profile is worth points for as long as it is one. Whether they were given is noted where no page can write, so
 * that emptying and filling a field earns nothing.
 */
export function countPoints({ documents }: Platform, uid: string): Promise<number> {
  const [record, note] = [`users/${uid}`, `profilePoints/${uid}`];
  return documents.step(async (step) => {
    const user = (await step.get(record)) as UserRecord | undefined;
    if (!user) return 0;
    const complete = hasCompleteProfile(user);
    const points = Number(user.vippoints) || 0;
    if (complete === Boolean((await step.get(note))?.given)) return points;
    const vippoints = points + (complete ? BONUS : -BONUS);
    step.set(note, { given: complete });
    step.update(record, { vippoints });
    return vippoints;
  });
}
