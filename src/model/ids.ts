let last = 0;

/**
 * A new record's id: the time in milliseconds, as decimal text. Rises strictly, so two records made within one
 * millisecond never share an id.
 */
export function newId(): string {
  last = Math.max(last + 1, Date.now());
  return String(last);
}

/** An id out of a record, which older ones keep as a number; empty where there is none. */
export const idText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

/** Guests have no account: their `uid` is a negative number as text. */
export function isGuest(uid: string | number | undefined): boolean {
  return uid !== undefined && String(uid).trim() !== '' && !Number.isNaN(Number(uid));
}
