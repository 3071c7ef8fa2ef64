import { timeNow } from '../../model/time-now';
import type { Language } from '../../model/user';

/** A date says its year unless that is the present one. */
export const yearOf = (time: number, now = timeNow()): Intl.DateTimeFormatOptions =>
  new Date(time).getFullYear() === new Date(now).getFullYear() ? {} : { year: 'numeric' };

/** When something was, or will be, for those who want to know exactly. */
export const momentText = (time: number, language: Language): string =>
  new Date(time).toLocaleString(language, { dateStyle: 'medium', timeStyle: 'short' });

const two = (value: number) => String(value).padStart(2, '0');

/** A day as the back office's forms write it: 5/03/2024. */
export function dayText(time: number): string {
  const day = new Date(time);
  return `${day.getDate()}/${two(day.getMonth() + 1)}/${day.getFullYear()}`;
}

/** The same with the time: 5/03/2024 09:07. */
export function longToDate(time: number): string {
  const day = new Date(time);
  return `${dayText(time)} ${two(day.getHours())}:${two(day.getMinutes())}`;
}

/** What the user's clock shows at a moment, as the browser's date fields have it; they take the beginning. */
export function localText(time: number): string {
  return new Date(time - new Date(time).getTimezoneOffset() * 60_000).toISOString();
}

/** The midnight with which a day begins, in local time; NaN for a text that names none. */
export const readDay = (text: string): number => stringToMilis(`${text.trim()} 00:00`);

/** The moment that a text names, in local time; NaN for one that names none. */
export function stringToMilis(text: string): number {
  const parts = /^(\d{1,2})\/(\d{1,2})\/(\d{4}) +(\d{1,2}):(\d{2})$/.exec(text.trim());
  if (!parts) return NaN;
  const [day, month, year, hours, minutes] = parts.slice(1).map(Number) as [
    number,
    number,
    number,
    number,
    number,
  ];
  const date = new Date(year, month - 1, day, hours, minutes);
  const isReal = date.getDate() === day && date.getMonth() === month - 1 && hours < 24 && minutes < 60;
  return isReal ? date.getTime() : NaN;
}
