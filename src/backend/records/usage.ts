import { realtimePaths } from '../../catalogue';
import { changedPresence, dailyPresence, inParts, roomReports } from '../../model/reports';
import type { Stores } from '../stores';

type Feeds = Pick<Stores, 'feeds'>;

const logOf = async ({ feeds }: Feeds, room: string) => (await feeds.read(realtimePaths.roomLog(room))) ?? {};

/** Makes a room's report anew, from the log that the backend keeps of it. */
export const renewReport = async (backend: Feeds, room: string): Promise<void> =>
  backend.feeds.put(realtimePaths.roomReport(room), roomReports(await logOf(backend, room)));

/** The same for who was there on which day. */
export async function renewDailyPresence(backend: Feeds, room: string): Promise<void> {
  const { feeds } = backend;
  const place = realtimePaths.dailyPresence(room);
  const [log, stored] = await Promise.all([logOf(backend, room), feeds.read(place)]);
  const changed = changedPresence(stored ?? {}, dailyPresence(log));
  for (const some of inParts(changed)) await feeds.change<object>(place, some);
}
