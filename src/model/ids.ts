import { timeNow } from './time-now';

let last = 0;

/**
 * A new record's id: the time in milliseconds, as decimal text. Rises strictly, so two records made within one
 * millisecond never share an id.
 */
export function newId(): string {
  last = Math.max(last + 1, timeNow());
  return String(last);
}

/**
 * An id out of a record, which older ones keep as a number; empty where there is none. Nothing is called 0: that says
 * "none", too. Rules, functions and pages ask here whether a record names a room, an event, a company: where they read it in
 * two ways, a notice for a room of somebody's own would be one for everybody.
 */
export function idText(value: unknown): string {
  const id = typeof value === 'string' || (typeof value === 'number' && value) ? String(value) : '';
  return id === '0' ? '' : id;
}

/** Guests have no account: their `uid` is a negative number as text. */
export function isGuest(uid: string | number | undefined): boolean {
  return uid !== undefined && String(uid).trim() !== '' && !Number.isNaN(Number(uid));
}
