import { WireError } from '../../src/engine/core/network/bytes';

/** A text out of a stored record, as everybody in the room is shown it. People write anything into their records. */
export const shown = (value: unknown, longest = 2000): string =>
  typeof value === 'string' ? value.slice(0, longest) : '';

/** Reads what a page sent, field by field. Whatever isn't as it must be throws, and counts against the page. */
export class Payload {
  private readonly fields: Record<string, unknown>;

  constructor(value: unknown) {
    if (typeof value !== 'object' || value === null || Array.isArray(value))
      throw new WireError('fields are missing');
    this.fields = value as Record<string, unknown>;
  }

  has(name: string): boolean {
    return this.fields[name] !== undefined && this.fields[name] !== null;
  }

  /** A short text; ids may arrive as numbers. */
  text(name: string, longest = 200): string {
    const value = this.fields[name];
    if (typeof value === 'number' && Number.isFinite(value)) return String(value);
    if (typeof value !== 'string' || value.length > longest)
      throw new WireError(`"${name}" must be a short text`);
    return value;
  }

  number(name: string, largest = 1e6): number {
    const value = this.fields[name];
    if (typeof value !== 'number' || !(Math.abs(value) <= largest))
      throw new WireError(`"${name}" must be a number`);
    return value;
  }

  flag(name: string): boolean {
    return Boolean(this.fields[name]);
  }

  inner(name: string): Payload {
    return new Payload(this.fields[name]);
  }

  list(name: string, longest: number): Payload[] {
    const value = this.fields[name];
    if (!Array.isArray(value) || value.length > longest) throw new WireError(`"${name}" must be a list`);
    return value.map((entry) => new Payload(entry));
  }
}
