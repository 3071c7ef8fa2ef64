import { GeoPoint as Point, Timestamp, type DocumentData } from 'firebase-admin/firestore';
import { GeoPoint, type Fields, type FieldValue } from '../contracts';

/** What the hosted store's library gives, in the values that our own code knows; names come in order. */
export const fromHosted = (data: DocumentData): Fields =>
  Object.fromEntries(
    Object.keys(data)
      .sort()
      .map((name) => [name, valueFrom(data[name])]),
  );

function valueFrom(value: unknown): FieldValue {
  if (typeof value !== 'object' || value === null) return value as FieldValue;
  if (value instanceof Timestamp) return value.toDate();
  if (value instanceof Point) return new GeoPoint(value.latitude, value.longitude);
  if (value instanceof Uint8Array) return new Uint8Array(value);
  return Array.isArray(value) ? value.map(valueFrom) : fromHosted(value);
}

/** The other way; fields without a value are left out. */
export const toHosted = (fields: Fields): DocumentData =>
  Object.fromEntries(
    Object.entries(fields)
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => [name, valueTo(value)]),
  );

export function valueTo(value: FieldValue): unknown {
  if (typeof value !== 'object' || value === null || value instanceof Date) return value;
  if (value instanceof GeoPoint) return new Point(value.latitude, value.longitude);
  if (value instanceof Uint8Array) return Buffer.from(value);
  return Array.isArray(value) ? value.map(valueTo) : toHosted(value);
}
