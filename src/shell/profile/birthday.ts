import { timeNow } from '../../model/time-now';
import { localText } from '../services/date-text';

const HOUR = 60 * 60_000;
const DAY = 24 * HOUR;

/**
 * A birthday as date fields write it, the same wherever its user is. Earlier ones are the midnight of where they were typed:
 * from Hawaii to New Zealand that lies so near that of Greenwich.
 */
export const dayOf = (birthdate: number): string =>
  new Date(Math.floor((birthdate + 13 * HOUR) / DAY) * DAY).toISOString().slice(0, 10);

/** The day that it is where the user is. */
export const today = (): string => localText(timeNow()).slice(0, 10);

/** A birthday as it is stored; 0 for none, undefined for a day on which nobody who lives was born. */
export function birthdateOf(day: string): number | undefined {
  if (!day) return 0;
  const time = Date.parse(day);
  // Somebody was born on the day from which time is counted.
  return time <= Date.parse(today()) && time >= Date.parse('1900-01-01') ? time || 1 : undefined;
}
