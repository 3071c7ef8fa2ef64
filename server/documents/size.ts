/*
 * Works out how many bytes a document counts for, from its path, field names and values, and
 * refuses those that are too large. One check holds a single document to the fixed limit, the
 * other holds a group of changes to limits that depend on the path.
 */
import type { Change } from './drafts';
import { invalid } from './errors';
import type { Value, ValueMap } from './value';

/** What the hosted store takes, in bytes as it counts them. */
export const largest = 1_048_576;

export function checkSize(path: string, fields: ValueMap): void {
  const size = sizeOf(path, fields);
  if (size > largest) throw tooLarge(path, size, largest);
}

/** What somebody changes stays as small as its rule wants it. Older and larger documents change as long as they don't grow. */
export function checkGrowth(changes: readonly Change[], largestAt: (path: string) => number): void {
  for (const { path, before, after } of changes) {
    const limit = largestAt(path);
    // A removal counts as 0 and so passes.
    const size = after ? sizeOf(path, after.fields) : 0;
    // With a limit of 1000, a document of 1500 bytes may become 1400 or stay at 1500, but not
    // 1600.
    if (size > limit && size > (before ? sizeOf(path, before.fields) : 0)) throw tooLarge(path, size, limit);
  }
}

const tooLarge = (path: string, size: number, limit: number) =>
  invalid(`The document ${path} has ${size} bytes; ${limit} are the most.`);

/**
 * `rooms/a` without fields has 16 + 6 + 2 for its name and 32 more: 56 bytes.
 */
const sizeOf = (path: string, fields: ValueMap) => nameSize(path) + mapSize(fields) + 32;
const textSize = (text: string) => Buffer.byteLength(text) + 1;
const nameSize = (path: string) => path.split('/').reduce((sum, segment) => sum + textSize(segment), 16);

function mapSize(fields: ValueMap): number {
  let size = 0;
  for (const name in fields) size += textSize(name) + valueSize(fields[name]!);
  return size;
}

function valueSize(value: Value): number {
  if (value.stringValue !== undefined) return textSize(value.stringValue);
  if (value.mapValue) return mapSize(value.mapValue.fields ?? {});
  if (value.arrayValue) return (value.arrayValue.values ?? []).reduce((sum, one) => sum + valueSize(one), 0);
  if (value.bytesValue !== undefined) return Buffer.byteLength(value.bytesValue, 'base64');
  // Counted like a path, without what comes before the documents.
  if (value.referenceValue !== undefined)
    return nameSize(value.referenceValue.replace(/^.*?\/documents\//, ''));
  if (value.geoPointValue) return 16;
  return value.booleanValue !== undefined || 'nullValue' in value ? 1 : 8;
}
