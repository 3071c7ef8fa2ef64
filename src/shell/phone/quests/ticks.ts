import { call } from '../../../backend/call';

/** Stores the ticks of one job, and leaves what else has happened in the quest as it is. */
export async function saveTicks(quest: string, job: number, ticks: readonly boolean[]): Promise<void> {
  await call('questTicks', { quest, job, ticks: [...ticks] });
}
