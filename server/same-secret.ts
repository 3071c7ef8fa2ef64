import { timingSafeEqual } from 'node:crypto';

/** Compares a secret without telling by the time it takes how much of it was right. */
export function isSameSecret(given: string, right: string): boolean {
  // Bytes, not letters: as many letters may be more bytes.
  const [a, b] = [Buffer.from(given), Buffer.from(right)];
  return a.length === b.length && timingSafeEqual(a, b);
}
