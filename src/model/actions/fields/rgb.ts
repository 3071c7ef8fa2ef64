/*
 * Reads a colour stored as parts from 0 to 1, and turns such records into hex text and back. A
 * missing or unreadable part falls back by itself, without touching the other two.
 */
import { isRecord, type Caption, type Field } from './field';
import { inRange } from './read';

/** Each from 0 to 1. */
export interface Rgb {
  r: number;
  g: number;
  b: number;
}

export function rgb(caption: Caption, missing: Rgb): Field<Rgb> {
  return {
    caption,
    control: { as: 'colour', parts: true },
    read(value) {
      const { r, g, b } = isRecord(value) ? value : ({} as Record<string, unknown>);
      return {
        r: inRange(r, missing.r, 0, 1),
        g: inRange(g, missing.g, 0, 1),
        b: inRange(b, missing.b, 0, 1),
      };
    },
  };
}

/**
 * A part that can't be read counts as 1, so anything but a record gives "#ffffff".
 */
export function toHex(colour: unknown): string {
  const { r, g, b } = isRecord(colour) ? colour : ({} as Record<string, unknown>);
  const digits = (part: unknown) =>
    Math.round(inRange(part, 1, 0, 1) * 255)
      .toString(16)
      .padStart(2, '0');
  return `#${digits(r)}${digits(g)}${digits(b)}`;
}

/** White for anything but three or six hex digits. */
export function fromHex(text: string): Rgb {
  const digits = text.replace('#', '').trim();
  const long = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  if (!/^[0-9a-f]{6}$/i.test(long)) return { r: 1, g: 1, b: 1 };
  // Three decimals are enough to get the same digits back: "88" is 136 / 255, kept as 0.533, and
  // toHex rounds 135.9 to 136.
  const part = (at: number) => Math.round((parseInt(long.slice(at, at + 2), 16) / 255) * 1000) / 1000;
  return { r: part(0), g: part(2), b: part(4) };
}
