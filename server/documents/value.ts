/*
 * Translates field values between three forms: what a client sends, what is stored, and the plain
 * values of the server's own code. `normalFields` and `normalValue` call each other down through
 * maps and lists, and build new objects as they go. `toFields` and `fromFields` do the same
 * between stored and plain values. `isSame` compares without translating, so it relies on both
 * sides being in stored form, where equal numbers are written alike.
 */
import { GeoPoint, type Fields, type FieldValue } from '../contracts';
import { normalTime, readTime } from './clock';
import { invalid } from './errors';

/** A field's value as clients send it and as it is stored: exactly one of these is set. */
export interface Value {
  nullValue?: 'NULL_VALUE' | null;
  booleanValue?: boolean;
  /** Digits, since a client's number is too coarse for 64 bits. */
  integerValue?: string | number;
  /** A number, or "NaN", "Infinity", "-Infinity" and "-0", which JSON cannot hold. */
  doubleValue?: number | string;
  timestampValue?: string;
  stringValue?: string;
  bytesValue?: string;
  referenceValue?: string;
  geoPointValue?: { latitude?: number; longitude?: number };
  arrayValue?: { values?: Value[] };
  mapValue?: { fields?: ValueMap };
}
export type ValueMap = { [name: string]: Value };

/**
 * The document's own fields count as the first level and each map adds one, so 19 maps inside each
 * other pass and the 20th is refused. Lists add nothing.
 */
export const deepest = 20;
export const tooDeep = () => invalid(`A document's maps may lie ${deepest} deep at most.`);
/** Names of fields, documents and collections that the hosted store keeps for itself. */
export const reserved = /^__.*__$/s;

/** Brings a client's fields into the one stored form: names in order, nothing left out, wrong values refused. */
export function normalFields(fields: ValueMap | undefined, depth = 1): ValueMap {
  if (depth > deepest) throw tooDeep();
  const normal: ValueMap = {};
  // Sorted, so that {b, a} and {a, b} end up with the same order and the same JSON text.
  for (const name of Object.keys(fields ?? {}).sort()) {
    // This has to come before the assignment: `__proto__` is among the reserved names, and setting
    // it would change the object's prototype instead of adding a field.
    checkName(name);
    normal[name] = normalValue(fields![name]!, depth);
  }
  return normal;
}

export function checkName(name: string): void {
  if (name === '') throw invalid('A field needs a name.');
  // `__a__` and `____` are refused, while `__a` and `___` pass.
  if (reserved.test(name)) throw invalid(`A field cannot be called ${name}: such names are reserved.`);
}

export function normalValue(value: Value, depth = 1): Value {
  // The kinds are tried in a fixed order and the first key present wins, so {stringValue: "a",
  // integerValue: "1"} is stored as the text alone. Presence is tested with `in`, because the
  // value of `nullValue` may itself be null.
  if (typeof value !== 'object' || value === null) throw invalid('A field has no value.');
  if ('stringValue' in value) return { stringValue: String(value.stringValue) };
  if ('doubleValue' in value) return normalDouble(value.doubleValue);
  if ('integerValue' in value) return normalInteger(value.integerValue);
  // Only a real `true` counts; the text "true" becomes false.
  if ('booleanValue' in value) return { booleanValue: value.booleanValue === true };
  if ('nullValue' in value) return { nullValue: null };
  if ('mapValue' in value) return { mapValue: { fields: normalFields(value.mapValue?.fields, depth + 1) } };
  if ('arrayValue' in value) return { arrayValue: { values: normalList(value.arrayValue?.values, depth) } };
  if ('timestampValue' in value) return storedTime(value.timestampValue);
  if ('geoPointValue' in value) return normalPoint(value.geoPointValue);
  if ('bytesValue' in value) return { bytesValue: String(value.bytesValue) };
  if ('referenceValue' in value) return { referenceValue: String(value.referenceValue) };
  throw invalid('A field has a value of unknown kind.');
}

function normalList(values: Value[] | undefined, depth: number): Value[] {
  return (values ?? []).map((value) => {
    // A list may still hold a map that holds a list.
    if ('arrayValue' in value) throw invalid('A list cannot hold another list directly.');
    return normalValue(value, depth);
  });
}

function normalDouble(value: number | string | undefined): Value {
  const number = Number(value);
  // `Object.is` is needed here, since -0 === 0 holds and JSON would write a plain 0.
  if (Object.is(number, -0)) return { doubleValue: '-0' };
  // The text "1.5" becomes the number 1.5. What cannot be read as a number, also a missing value,
  // is stored as "NaN".
  return { doubleValue: Number.isFinite(number) ? number : String(number) };
}

/** Most numbers come as they are stored. */
const plainInteger = /^(?:0|-?[1-9]\d{0,17})$/;

function normalInteger(value: number | string | undefined): Value {
  const digits = String(value);
  // At most 18 digits fit into 64 bits, so the text can stand as it is. Forms such as "007" and
  // "-0" go on to `BigInt` and come back as "7" and "0"; "1.5" and "1e+21" are refused.
  if (plainInteger.test(digits)) return { integerValue: digits };
  if (!/^-?\d{1,19}$/.test(digits)) throw invalid(`"${digits}" is not a whole number.`);
  return { integerValue: BigInt.asIntN(64, BigInt(digits)).toString() };
}

function storedTime(text: string | undefined): Value {
  // A missing time turns into the text "undefined" here.
  const timestampValue = normalTime(String(text));
  if (timestampValue === undefined) throw invalid(`"${text}" is not a time.`);
  return { timestampValue };
}

function normalPoint(point: Value['geoPointValue']): Value {
  const { latitude = 0, longitude = 0 } = point ?? {};
  // Written as a negation so that NaN is refused too, as it fails both comparisons. A missing
  // coordinate counts as 0.
  if (!(Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180))
    throw invalid('A point lies outside the earth.');
  return { geoPointValue: { latitude, longitude } };
}

/** Whether two values in stored form, or two sets of fields, are alike in every part. */
export function isSame(a: unknown, b: unknown): boolean {
  // Enough for NaN and -0 too, because the stored form keeps them as text.
  if (a === b) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  const [one, other] = [a, b] as { [name: string]: unknown }[];
  // Counts up for the names of one side and down for those of the other. {a} against {a, b} passes
  // the first loop, but ends at 1 - 2 = -1.
  let more = 0;
  for (const name in one) {
    if (!isSame(one[name], other![name])) return false;
    more++;
  }
  for (const _name in other) more--;
  return more === 0;
}

/** Stored fields as the server's own code reads them. */
export function toFields(map: ValueMap): Fields {
  const fields: Fields = {};
  for (const name in map) fields[name] = toPlain(map[name]!);
  return fields;
}

export function toPlain(value: Value): FieldValue {
  // Compared with undefined, since "", 0 and false are values as well. A null matches none of
  // these tests and reaches the end.
  if (value.stringValue !== undefined) return value.stringValue;
  // Beyond 2^53 digits are lost: "9007199254740993" is read as 9007199254740992.
  if (value.integerValue !== undefined) return Number(value.integerValue);
  if (value.doubleValue !== undefined) return Number(value.doubleValue);
  if (value.booleanValue !== undefined) return value.booleanValue;
  if (value.mapValue) return toFields(value.mapValue.fields ?? {});
  if (value.arrayValue) return (value.arrayValue.values ?? []).map(toPlain);
  // Stored times count microseconds and a `Date` holds whole milliseconds, so the last three
  // digits are dropped.
  if (value.timestampValue !== undefined) return new Date(readTime(value.timestampValue) / 1000);
  if (value.bytesValue !== undefined) return new Uint8Array(Buffer.from(value.bytesValue, 'base64'));
  if (value.referenceValue !== undefined) return value.referenceValue;
  if (value.geoPointValue)
    return new GeoPoint(value.geoPointValue.latitude ?? 0, value.geoPointValue.longitude ?? 0);
  return null;
}

/** The server's own values in stored form; fields without a value are left out, as the browser's client does. */
export function fromFields(fields: Fields): ValueMap {
  const map: ValueMap = {};
  for (const [name, value] of Object.entries(fields)) {
    // Only undefined is left out; null is kept as a value of its own.
    if (value !== undefined) map[name] = fromPlain(value);
  }
  return map;
}

export function fromPlain(value: FieldValue): Value {
  if (value === null) return { nullValue: null };
  if (typeof value === 'string') return { stringValue: value };
  if (typeof value === 'boolean') return { booleanValue: value };
  if (typeof value === 'number') {
    // Whole numbers that a double holds exactly become integers. Fractions, -0, NaN and larger
    // numbers stay doubles, so 3 is stored as "3" and 0.5 as 0.5.
    return Number.isSafeInteger(value) && !Object.is(value, -0)
      ? { integerValue: String(value) }
      : { doubleValue: value };
  }
  // Fills milliseconds up to microseconds: ".123Z" becomes ".123000Z". Dates, bytes and points
  // have to be caught before the last line, which takes any other object for a map.
  if (value instanceof Date) return { timestampValue: value.toISOString().replace('Z', '000Z') };
  if (value instanceof Uint8Array) return { bytesValue: Buffer.from(value).toString('base64') };
  if (value instanceof GeoPoint)
    return { geoPointValue: { latitude: value.latitude, longitude: value.longitude } };
  if (Array.isArray(value)) return { arrayValue: { values: value.map(fromPlain) } };
  return { mapValue: { fields: fromFields(value) } };
}
