import { changedPresence, dailyPresence, inParts, roomReports } from '../../model/reports';
import { realtimePaths } from '../../catalogue';
import { changeValue, readValue, setValue } from '../values';
import type { Context } from './context';

/** Reports made from the log that the backend keeps of every room. */
export function usageOperations({ backend }: Context) {
  const logOf = async (room: string) => (await readValue(backend, realtimePaths.roomLog(room))) ?? {};

  async function roomReport(room: string): Promise<void> {
    await setValue(backend, realtimePaths.roomReport(room), roomReports(await logOf(room)));
  }

  return {
    roomReport,
    async roomUserDailyPresence(room: string): Promise<void> {
      const place = realtimePaths.dailyPresence(room);
      const [log, stored] = await Promise.all([logOf(room), readValue(backend, place)]);
      const changed = changedPresence(stored ?? {}, dailyPresence(log));
      for (const some of inParts(changed)) await changeValue(backend, place, some);
    },
  };
}
