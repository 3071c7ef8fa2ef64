import type { Refused } from '../../model/refusals';

/** A question that other programs may have sent is not what it should be. The words go back to the caller. */
export class WrongQuestion extends Error {
  constructor(
    message: string,
    readonly reason?: Refused,
  ) {
    super(message);
  }
}

/** Reads one value of a question, or says what is wrong with it. `name` is the value's place in the question. */
export type Reader<T> = (value: unknown, name: string) => T;

const LONGEST_TEXT = 20_000;
const LONGEST_LIST = 500;
const LONGEST_WRITTEN = 100_000;
/** In bytes: the store's paths hold two of them. */
const LONGEST_ID = 500;
/** Records within records. The store takes no more than 20. */
const DEEPEST = 18;

function wrong(name: string, wanted: string): never {
  throw new WrongQuestion(`"${name}" must be ${wanted}.`);
}

/** Whoever leaves out what the question has by now knows an earlier form of it. */
function missing<T>(reader: Reader<T>, name: string): T {
  try {
    return reader(undefined, name);
  } catch (error) {
    throw error instanceof WrongQuestion ? new WrongQuestion(error.message, 'outdated') : error;
  }
}

/** Any text, the empty one too. Numbers count: ids, phones and codes are sent as either. */
export const text: Reader<string> = (value, name) => {
  const read = typeof value === 'number' ? String(value) : value;
  return typeof read === 'string' && read.length <= LONGEST_TEXT ? read : wrong(name, 'a text');
};

/** A text with something in it. */
export const words: Reader<string> = (value, name) => text(value, name) || wrong(name, 'a text');

/** Names one record: no path to somewhere else, and none of the names that the store keeps for itself. */
export const isId = (text: string): boolean =>
  text !== '' && bytesOf(text) <= LONGEST_ID && !/^\.{1,2}$|^__.*__$|\/|\p{Surrogate}/su.test(text);

const bytesOf = (text: string) => new TextEncoder().encode(text).length;

export const id: Reader<string> = (value, name) => {
  const read = text(value, name);
  return isId(read) ? read : wrong(name, 'an id');
};

export const email: Reader<string> = (value, name) => {
  const read = text(value, name).trim().toLowerCase();
  return read.length <= 254 && /^[^\s@/]+@[^\s@/]+\.[^\s@/]+$/.test(read) ? read : wrong(name, 'an e-mail');
};

/** A finite number. Addresses carry it as text. */
export const number: Reader<number> = (value, name) => {
  const read = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof read === 'number' && Number.isFinite(read) ? read : wrong(name, 'a number');
};

/** How many: a whole number from 1 on. */
export const count: Reader<number> = (value, name) => {
  const read = number(value, name);
  return Number.isSafeInteger(read) && read > 0 ? read : wrong(name, 'a whole number above 0');
};

export const flag: Reader<boolean> = (value, name) => {
  if (typeof value === 'boolean') return value;
  return value === 'true' || (value !== 'false' && wrong(name, 'true or false'));
};

export const oneOf =
  <const T extends string>(...known: readonly T[]): Reader<T> =>
  (value, name) =>
    known.find((each) => each === value) ?? wrong(name, `one of ${known.join(', ')}`);

export const optional =
  <T>(reader: Reader<T>): Reader<T | undefined> =>
  (value, name) =>
    value === undefined || value === null ? undefined : reader(value, name);

/** For fields that are always there, with null for nothing. */
export const orNull =
  <T>(reader: Reader<T>): Reader<T | null> =>
  (value, name) =>
    value === undefined || value === null ? null : reader(value, name);

export const list =
  <T>(reader: Reader<T>, longest = LONGEST_LIST): Reader<T[]> =>
  (value, name) => {
    const read = parsed(value);
    if (!Array.isArray(read) || read.length > longest) return wrong(name, `a list of up to ${longest}`);
    return read.map((each, at) => reader(each, `${name}.${at}`));
  };

/** What a record holds, by field. */
export interface Shape {
  readonly [field: string]: Reader<unknown>;
}

type Held<R> = R extends Reader<infer T> ? T : never;
type Missing<S> = { [K in keyof S]: undefined extends Held<S[K]> ? K : never }[keyof S];
type Plain<T> = { [K in keyof T]: T[K] };
export type RecordOf<S extends Shape> = Plain<
  { [K in Exclude<keyof S, Missing<S>>]: Held<S[K]> } & { [K in Missing<S>]?: Held<S[K]> }
>;

/** A record of known fields. Others are left out, absent ones stay absent. */
export const record =
  <S extends Shape>(shape: S): Reader<RecordOf<S>> =>
  (value, name) => {
    const read = parsed(value);
    if (typeof read !== 'object' || read === null || Array.isArray(read)) return wrong(name, 'a record');
    const found: { [field: string]: unknown } = {};
    for (const [field, reader] of Object.entries(shape)) {
      const place = name ? `${name}.${field}` : field;
      const held = Object.hasOwn(read, field)
        ? reader((read as typeof found)[field], place)
        : missing(reader, place);
      if (held !== undefined) found[field] = held;
    }
    return found as RecordOf<S>;
  };

/** A record whose fields nobody has looked at, such as an item that is being sent along. Believe nothing in it. */
export const anyRecord: Reader<object> = (value, name) => {
  const read = parsed(value);
  const isRecord = typeof read === 'object' && read !== null && !Array.isArray(read);
  return isRecord && isFlatter(read, DEEPEST) ? read : wrong(name, 'a record');
};

const isFlatter = (value: unknown, levels: number): boolean =>
  typeof value !== 'object' ||
  value === null ||
  (levels > 0 && Object.values(value).every((inner) => isFlatter(inner, levels - 1)));

/** A file in a form. */
export const file: Reader<Blob> = (value, name) => (value instanceof Blob ? value : wrong(name, 'a file'));

/** Addresses and forms carry lists and records as JSON text, which is never long. */
function parsed(value: unknown): unknown {
  if (typeof value !== 'string' || value.length > LONGEST_WRITTEN) return value;
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
}
