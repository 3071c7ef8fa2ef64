import { call } from '../../../backend/call';
import { untilReached } from '../../../backend/until-reached';
import type { QuestNews } from '../../../model/quests/news';

let before: Promise<unknown> = Promise.resolve();

/**
 * Stores the ticks of one job, and leaves what else has happened in the quest as it is. `done` hands them in. While the line
 * is away they wait, one after the other.
 */
export function saveTicks(
  quest: string,
  job: number,
  ticks: readonly boolean[],
  done = false,
): Promise<QuestNews> {
  const saved = before.then(() =>
    untilReached(() => call('questTicks', { quest, job, ticks: [...ticks], done }), Infinity),
  );
  before = saved.catch(() => undefined);
  return saved;
}
