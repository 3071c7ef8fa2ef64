import { numberFrom } from '../../typed-number';

/** A stored number within its range: text that reads as a number counts, with a comma too, anything else gives the default. */
export function inRange(value: unknown, missing: number, min = -Infinity, max = Infinity): number {
  const number = typeof value === 'string' ? numberFrom(value) : value;
  if (typeof number !== 'number' || Number.isNaN(number)) return missing;
  return Math.min(max, Math.max(min, number));
}

export function text(value: unknown, missing = ''): string {
  return typeof value === 'string' ? value : missing;
}

export function oneOf<T extends string>(value: unknown, choices: readonly T[], missing: T): T {
  return choices.find((choice) => choice === value) ?? missing;
}

/** "#" with three or six hex digits. */
export function colour(value: unknown, missing: string): string {
  const written = text(value).trim();
  return /^#([0-9a-f]{3}|[0-9a-f]{6})$/i.test(written) ? written : missing;
}

/** Object ids of a room's items. */
export function objectIds(value: unknown): string[] {
  return Array.isArray(value) ? value.map(String) : [];
}
