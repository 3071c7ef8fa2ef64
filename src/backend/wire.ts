/*
 * Turns plain values and Firestore's own types into JSON in which each value is wrapped under the
 * name of its type. Maps and lists are converted to any depth, as `wireValue` and `wireFields`
 * call each other.
 */
import { Bytes, GeoPoint, Timestamp } from 'firebase/firestore';

/** A value as the document store's plain requests write it. */
export type WireValue = Record<string, unknown>;

/**
 * A field that is undefined is left out, while null is kept and written as a value.
 */
export const wireFields = (record: object): Record<string, WireValue> =>
  Object.fromEntries(
    Object.entries(record)
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => [name, wireValue(value)]),
  );

export function wireValue(value: unknown): WireValue {
  if (value === null) return { nullValue: null };
  if (typeof value === 'string') return { stringValue: value };
  if (typeof value === 'boolean') return { booleanValue: value };
  // Integers go as strings, 3 as `{ integerValue: '3' }`; 0.5 and whole numbers beyond the safe
  // range go as doubles.
  if (typeof value === 'number')
    return Number.isSafeInteger(value) ? { integerValue: String(value) } : { doubleValue: numeral(value) };
  if (Array.isArray(value)) return { arrayValue: { values: value.map(wireValue) } };
  if (value instanceof Date) return { timestampValue: value.toISOString() };
  if (value instanceof Timestamp) return wireValue(value.toDate());
  if (value instanceof Bytes) return { bytesValue: value.toBase64() };
  if (value instanceof GeoPoint)
    return { geoPointValue: { latitude: value.latitude, longitude: value.longitude } };
  // Takes whatever is left as a map of its own fields, so classes with a form of their own must be
  // caught above.
  return { mapValue: { fields: wireFields(value as object) } };
}

/** JSON has no words for these. */
const numeral = (value: number) => (Number.isFinite(value) ? value : String(value));

/** A field's name as paths of fields have it. */
export const fieldPath = (name: string) =>
  /^[A-Za-z_]\w*$/.test(name) ? name : `\`${name.replace(/[\\`]/g, '\\$&')}\``;
