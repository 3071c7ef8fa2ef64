import type { Wording } from '../../src/model/texts/wording';
import type { FieldValue, Fields, Json } from '../contracts';
import { wordingOf } from './glossary';
import type { Seed, SeedAccount } from './types';

/** Collects the records of the demo world. Writing the same place twice is a mistake and throws. */
export class Book implements Seed {
  readonly accounts: SeedAccount[] = [];
  readonly documents = new Map<string, Fields>();
  readonly realtime = new Map<string, Json>();
  private pushed = 0;
  private made = 1709300000000;

  constructor(
    /** The moment at which the world begins: what happens in it is dated around this. */
    readonly now: number,
  ) {}

  /** Ids rise with the calls, so that the same world has the same ids everywhere. */
  nextId(): string {
    return String(++this.made);
  }

  document(path: string, record: object): void {
    if (this.documents.has(path)) throw new Error(`${path} is written twice.`);
    const fields = fieldsOf(record);
    const own = (fields['wording'] ?? []) as Wording[];
    const said = new Set(own.flatMap((one) => Object.values(one)));
    const wording = [...wordingOf(fields).filter(({ pt = '' }) => !said.has(pt)), ...own];
    this.documents.set(path, { ...fields, ...(wording.length && { wording: wording as Fields[] }) });
  }

  value(path: string, value: object): void {
    if (this.realtime.has(path)) throw new Error(`${path} is written twice.`);
    this.realtime.set(path, fieldsOf(value) as Json);
  }

  /** Appends to a list of the realtime store. Keys rise in the order of the calls. */
  push(path: string, value: object): void {
    const key = `-Aseed${String(this.pushed++).padStart(14, '0')}`;
    this.value(`${path}/${key}`, value);
  }

  /** So many minutes before the beginning. */
  minutesAgo(minutes: number): number {
    return this.now - minutes * 60_000;
  }

  daysAhead(days: number, hour = 19): number {
    const day = new Date(this.now);
    return new Date(day.getFullYear(), day.getMonth(), day.getDate() + days, hour).getTime();
  }
}

/** A record as the store takes it: plain values, without fields that are undefined. */
function fieldsOf(record: object): Fields {
  const present = Object.entries(record).filter(([, value]) => value !== undefined);
  return Object.fromEntries(present.map(([key, value]) => [key, valueOf(value)]));
}

function valueOf(value: unknown): FieldValue {
  if (Array.isArray(value)) return value.map(valueOf);
  const plain =
    typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;
  return plain ? fieldsOf(value) : (value as FieldValue);
}
