import { FEEDS } from '../../src/catalogue';
import { inTurn } from '../fairness/turns';
import type { Database } from './database';
import { compareNames } from './names';

/** Pages look back to so many of the newest, however old they are. */
const NEWEST = 50;
const MONTH = 30 * 86_400_000;

type News = Partial<Record<'time' | 'date', number>> & { read?: boolean };

/**
 * Every message between two people leaves a notice behind, which nobody needs once it has been told. All of them lie in
 * memory, count for who wrote them, and are read by their reader's page at every visit: so they go after a month.
 * Conversations stay: people read back in those.
 */
export function forgetOldNews(database: Pick<Database, 'read' | 'write'>, now = Date.now()): void {
  for (const feed of FEEDS)
    for (const whose of Object.keys(database.read([feed]) ?? {}))
      inTurn(forgetOldNews, () => {
        const way = [feed, whose];
        const all = (database.read(way) ?? {}) as Record<string, News>;
        const isOver = (key: string) => {
          const { time, date, read } = all[key]!;
          const isTold = feed !== 'user_notifications' || read === true;
          return isTold && Number(time ?? date) < now - MONTH;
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
