import type { Language } from '../../model/user';

const DAY = 24 * 60 * 60_000;

/** Whole days between two midnights; the clocks' change makes one an hour longer. */
const daysAgo = (time: number, now: number) =>
  Math.round((new Date(now).setHours(0, 0, 0, 0) - new Date(time).setHours(0, 0, 0, 0)) / DAY);

/** When something happened, as short as it can be told today. */
export function when(time: number, language: Language, now = Date.now()): string {
  const day = new Date(time);
  const format = (options: Intl.DateTimeFormatOptions) => day.toLocaleString(language, options);
  const days = daysAgo(time, now);
  if (days === 0) return format({ timeStyle: 'short' });
  if (days > 0 && days < 7) return format({ weekday: 'short' });
  const sameYear = day.getFullYear() === new Date(now).getFullYear();
  return format({ day: 'numeric', month: 'short', ...(!sameYear && { year: 'numeric' }) });
}

/** The heading above what was said on one day. */
export function dayOf(time: number, language: Language, now = Date.now()): string {
  const days = daysAgo(time, now);
  if (days < 2) return new Intl.RelativeTimeFormat(language, { numeric: 'auto' }).format(-days, 'day');
  return new Date(time).toLocaleDateString(language, { weekday: 'long', day: 'numeric', month: 'long' });
}

/** Minutes and seconds, as on a clock. */
export const clock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
