import type { FieldFilter } from './filter';
import { collectionOf, idOf } from './paths';
import type { Value } from './value';
import type { Stored } from './version';

/**
 * Collections that grow with the number of people or rooms, and the fields by which single documents are
 * looked up in them. Everything else lies in a small collection of its own and is read through.
 */
const indexed: Record<string, readonly string[]> = {
  users: ['full_name', 'username', 'email', 'code', 'cpf', 'fbId', 'id'],
  events: ['code', 'dateStart', 'promoter'],
  rooms: ['event', 'key'],
  'social-rooms': ['owner'],
  'loveOnEvent/*/users': ['externalTicket', 'full_name'],
};

/** Sorts before every sign of a value, so that a text comes before those that it begins. */
export const beforeId = '\t';

/** Tells an index that was made otherwise. */
export const indexDesign = JSON.stringify([beforeId, indexed]);

const families = new Map<string, readonly string[]>();
function fieldsOf(collection: string): readonly string[] {
  let fields = families.get(collection);
  if (!fields) {
    const family = collection.split('/').map((segment, i) => (i % 2 ? '*' : segment));
    fields = indexed[family.join('/')] ?? [];
    if (families.size > 10_000) families.clear();
    families.set(collection, fields);
  }
  return fields;
}

/** The index entries of a document, each ending in its id. */
export function indexKeys(path: string, stored: Stored | undefined): string[] {
  const collection = collectionOf(path);
  const fields = stored ? fieldsOf(collection) : [];
  return fields.flatMap((field) => {
    const value = sortable(stored!.fields[field]);
    return value === undefined ? [] : [`${collection}//${field}//${value}${beforeId}${idOf(path)}`];
  });
}

export interface KeyRange {
  start: string;
  end: string;
}

/** Where in the index the results of some comparisons lie, if one of them has an indexed field. */
export function indexRange(collection: string, required: readonly FieldFilter[]): KeyRange | undefined {
  const fields = fieldsOf(collection);
  const useful = required.filter(
    ({ field, value }) => fields.includes(field.fieldPath) && sortable(value) !== undefined,
  );
  const filter = useful.find(({ op }) => op === 'EQUAL') ?? useful.find(({ op }) => op in ranges);
  if (!filter) return undefined;
  const prefix = `${collection}//${filter.field.fieldPath}//`;
  const value = sortable(filter.value)!;
  // Values of one kind only: texts and numbers begin with a letter of their own.
  const kind = value[0]!;
  const all = { start: prefix + kind, end: prefix + String.fromCharCode(kind.charCodeAt(0) + 1) };
  const from = prefix + value;
  const to = `${prefix}${value}${last}`;
  return filter.op === 'EQUAL' ? { start: from, end: to } : ranges[filter.op]!(all, from, to);
}

const last = '\u{10ffff}';
const above = (all: KeyRange, from: string) => ({ start: from, end: all.end });
const below = (all: KeyRange, _from: string, to: string) => ({ start: all.start, end: to });
const ranges: Record<string, (all: KeyRange, from: string, to: string) => KeyRange> = {
  GREATER_THAN: above,
  GREATER_THAN_OR_EQUAL: above,
  LESS_THAN: below,
  LESS_THAN_OR_EQUAL: below,
};

/** A text in the value's order. It may be coarser than the value: results are tested again. */
function sortable(value: Value | undefined): string | undefined {
  if (value?.stringValue !== undefined)
    return `t${value.stringValue.slice(0, 100).replace(/[^ -\u{10ffff}]/gu, ' ')}`;
  const number = Number(value?.integerValue ?? value?.doubleValue);
  if (Number.isNaN(number)) return undefined;
  const bits = Buffer.alloc(8);
  bits.writeDoubleBE(number + 0);
  // Turning the sign (and all of a negative number) makes the bytes rise with the number.
  const flip = bits[0]! & 0x80 ? 0xff : 0;
  return `n${Buffer.from(bits.map((byte, i) => byte ^ (flip || (i ? 0 : 0x80)))).toString('hex')}`;
}
