import { FEEDS } from '../../src/catalogue';
import { inTurn } from '../fairness/turns';
import type { Database } from './database';
import { compareNames } from './names';

type Way = readonly string[];

/** Pages look back to so many of the newest, however old they are. */
const NEWEST = 50;
const MONTH = 30 * 86_400_000;

/**
 * What is said in a room is heard there and then: whoever comes later reads the last line. All that was ever said there
 * would leave a full hall no room to say anything.
 */
export const LINES = 500;

/** So many are taken away at once. */
const AT_ONCE = 200;

type News = Partial<Record<'time' | 'date', number>> & { read?: boolean };

/**
 * Every message between two people leaves a notice behind, which nobody needs once it has been told. They count for who
 * wrote them, and are read by their reader's page at every visit: so they go after a month. What people write to each
 * other stays: they read back in that.
 */
export function forgetOldNews(database: Database, now = Date.now()): void {
  for (const way of database.memory.places)
    if (way[0] === 'talk') forget(database, way, LINES);
    else if (FEEDS.includes(way[0]!))
      forget(database, way, NEWEST, ({ time, date, read }) => {
        const isTold = way[0] !== 'user_notifications' || read === true;
        return isTold && Number(time ?? date) < now - MONTH;
      });
}

/** Takes away what is over, but for the newest. */
function forget(database: Database, way: Way, newest: number, isOver = (_: News) => true): void {
  inTurn(forgetOldNews, () => {
    const all = (database.memory.glance(way) ?? {}) as Record<string, News>;
    const over = Object.keys(all)
      .sort(compareNames)
      .slice(0, -newest)
      .filter((key) => isOver(all[key]!));
    const some = over.slice(0, AT_ONCE);
    if (some.length)
      database.write(
        way,
        some.map((key) => [[key], null]),
      );
    return some.length === over.length;
  });
}
