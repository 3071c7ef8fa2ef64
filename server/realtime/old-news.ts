import { inTurn } from '../fairness/turns';
import type { Database } from './database';
import { compareNames } from './names';

/** Feeds that tell something once. Conversations are not among them: people read back in those. */
const FEEDS = ['user_notifications', 'room_notifications', 'event_notifications', 'event_emojis'] as const;
/** Pages look back to so many of the newest, however old they are. */
const NEWEST = 50;
const MONTH = 30 * 86_400_000;

type News = Partial<Record<'time' | 'date' | 'timestamp', number>> & { read?: boolean };

/**
 * Every message between two people leaves a notice behind, which nobody needs once it has been told. All of them lie in
 * memory, count for who wrote them, and are read by their reader's page at every visit: so they go after a month.
 */
export function forgetOldNews(database: Pick<Database, 'read' | 'write'>, now = Date.now()): void {
  for (const feed of FEEDS)
    for (const whose of Object.keys(database.read([feed]) ?? {}))
      inTurn(forgetOldNews, () => {
        const way = [feed, whose];
        const all = (database.read(way) ?? {}) as Record<string, News>;
        const isOver = (key: string) => {
          const { time, date, timestamp, read } = all[key]!;
          const isTold = feed !== 'user_notifications' || read === true;
          return isTold && Number(time ?? date ?? timestamp) < now - MONTH;
        };
        const over = Object.keys(all).sort(compareNames).slice(0, -NEWEST).filter(isOver);
        if (over.length)
          database.write(
            way,
            over.map((key) => [[key], null]),
          );
        return true;
      });
}
