import { documents } from '../../../backend/catalogue';
import type { Host } from '../../host/core/host';

/** Stores the ticks of one job, and leaves what else has happened in the quest as it is. */
export async function saveTicks(
  { backend, state }: Pick<Host, 'backend' | 'state'>,
  quest: string,
  job: number,
  ticks: readonly boolean[],
): Promise<void> {
  await backend.records.edit(documents.userQuests(state.instagramUser!.uid).at(quest), (stored) => {
    const found = stored?.jobs[job];
    if (!found?.check) return undefined;
    const check = found.check.map((entry, at) => ({ ...entry, check: ticks[at] ?? false }));
    const changed = { ...found, check, dateStart: found.dateStart || Date.now() };
    return { ...stored!, jobs: stored!.jobs.with(job, changed) };
  });
}
