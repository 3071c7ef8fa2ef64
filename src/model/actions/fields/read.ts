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

/** Colours that earlier editors called by their names. */
const NAMED: Record<string, string> = {
  ...{ black: '#000000', white: '#ffffff', gray: '#808080', grey: '#808080', silver: '#c0c0c0' },
  ...{ red: '#ff0000', green: '#008000', blue: '#0000ff', yellow: '#ffff00', orange: '#ffa500' },
  ...{ purple: '#800080', pink: '#ffc0cb', brown: '#a52a2a', cyan: '#00ffff', magenta: '#ff00ff' },
};

/** "#" with three or six hex digits. What was stored as a number or by its name is written so. */
export function colour(value: unknown, missing: string): string {
  if (typeof value === 'number' && value >= 0 && value <= 0xffffff)
    return `#${Math.floor(value).toString(16).padStart(6, '0')}`;
  const name = text(value).trim();
  const written = NAMED[name.toLowerCase()] ?? name;
  return /^#([0-9a-f]{3}|[0-9a-f]{6})$/i.test(written) ? written : missing;
}

/** Object ids of a room's items. */
export function objectIds(value: unknown): string[] {
  return Array.isArray(value) ? value.map(String) : [];
}
