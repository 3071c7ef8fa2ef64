import { timeNow } from '../../model/time-now';
import type { Language } from '../../model/user';
import { yearOf } from '../services/date-text';

const DAY = 24 * 60 * 60_000;

/** Whole days between two midnights; the clocks' change makes one an hour longer. */
const daysAgo = (time: number, now: number) =>
  Math.round((new Date(now).setHours(0, 0, 0, 0) - new Date(time).setHours(0, 0, 0, 0)) / DAY);

/** When something happened, as short as it can be told today. */
export function when(time: number, language: Language, now = timeNow()): string {
  const day = new Date(time);
  const format = (options: Intl.DateTimeFormatOptions) => day.toLocaleString(language, options);
  const days = daysAgo(time, now);
  if (days === 0) return format({ timeStyle: 'short' });
  if (days > 0 && days < 7) return format({ weekday: 'short' });
  return format({ day: 'numeric', month: 'short', ...yearOf(time, now) });
}

/** The heading above what was said on one day. */
export function dayOf(time: number, language: Language, now = timeNow()): string {
  const days = daysAgo(time, now);
  if (days < 2) return new Intl.RelativeTimeFormat(language, { numeric: 'auto' }).format(-days, 'day');
  const day = new Date(time);
  return day.toLocaleDateString(language, {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
    ...yearOf(time, now),
  });
}

/** Minutes and seconds, as on a clock. */
export const clock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
