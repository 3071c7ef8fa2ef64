import { call } from '../../../backend/call';
import type { QuestNews } from '../../../model/quests/news';

/** Stores the ticks of one job, and leaves what else has happened in the quest as it is. `done` hands them in. */
export const saveTicks = (
  quest: string,
  job: number,
  ticks: readonly boolean[],
  done = false,
): Promise<QuestNews> => call('questTicks', { quest, job, ticks: [...ticks], done });
