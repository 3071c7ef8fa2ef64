import type { FieldFilter } from './filter';
import { collectionOf, fieldPath, getField, idOf } from './paths';
import type { Value } from './value';
import type { Stored } from './version';

/**
 * Collections that grow with the number of people or rooms, and the fields by which single documents are
 * looked up in them. Everything else lies in a small collection of its own and is read through.
 */
const indexed: Record<string, readonly string[]> = {
  users: ['full_name', 'username', 'email', 'code', 'cpf', 'fbId', 'id'],
  events: ['code', 'dateStart', 'promoter'],
  eventOnApp: ['company', 'father', 'people', 'end'],
  rooms: ['event', 'key', 'company', 'father', 'user', 'kind', 'roomName'],
  npcs: ['company'],
  'user-packs': ['uid'],
  'social-rooms': ['owner', 'user.uid'],
  'loveOnEvent/*/users': ['externalTicket', 'full_name'],
  'maps/*/locations': ['location', 'owner'],
  // By the rooms that keys are made for.
  'user-container/*/itens': ['param.room'],
  ledger: ['parties'],
  nfts: ['holder'],
  payments: ['owner'],
  trades: ['pair'],
};

/** Sorts before every sign of a value, so that a text comes before those that it begins. */
export const beforeId = '\t';

/** Tells an index that was made otherwise. */
export const indexDesign = JSON.stringify([beforeId, indexed, 4]);

const families = new Map<string, readonly string[]>();
export function fieldsOf(collection: string): readonly string[] {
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
    const value = getField(stored!.fields, fieldPath(field));
    const each = value?.arrayValue ? (value.arrayValue.values ?? []) : [value];
    return each
      .map(sortable)
      .filter((text) => text !== undefined)
      .map((text) => `${collection}//${field}//${text}${beforeId}${idOf(path)}`);
  });
}

export interface KeyRange {
  start: string;
  end: string;
}

/** Where in the index the results of some comparisons lie, if one of them has an indexed field. */
export function indexRanges(collection: string, required: readonly FieldFilter[]): KeyRange[] | undefined {
  const fields = fieldsOf(collection);
  const among = required.find(({ field, op }) => op === 'IN' && fields.includes(field.fieldPath));
  const wanted = new Set(among?.value?.arrayValue?.values?.map(sortable));
  if (wanted.size && !wanted.has(undefined)) {
    const prefix = `${collection}//${among!.field.fieldPath}//`;
    return [...wanted].map((value) => rangeOf(prefix, 'EQUAL', value!));
  }
  const useful = required.filter(
    ({ field, op, value }) =>
      fields.includes(field.fieldPath) && Object.hasOwn(ranges, op) && sortable(value) !== undefined,
  );
  const exact = useful.find(({ op }) => op === 'EQUAL' || op === 'ARRAY_CONTAINS');
  const best = exact ?? useful[0];
  if (!best) return undefined;
  // A list may hold several values that are asked for, and lies at each of them.
  const all = (exact ? [exact] : useful)
    .filter(({ field }) => field.fieldPath === best.field.fieldPath)
    .map(({ field, op, value }) => rangeOf(`${collection}//${field.fieldPath}//`, op, sortable(value)!));
  // Where comparisons contradict each other the end lies before the start, and nothing is there.
  return [
    all.reduce((a, b) => ({
      start: a.start > b.start ? a.start : b.start,
      end: a.end < b.end ? a.end : b.end,
    })),
  ];
}

function rangeOf(prefix: string, op: string, value: string): KeyRange {
  // Values of one kind only: each kind begins with a letter of its own.
  const kind = value[0]!;
  const all = { start: prefix + kind, end: prefix + String.fromCharCode(kind.charCodeAt(0) + 1) };
  return ranges[op]!(all, prefix + value, `${prefix}${value}${last}`);
}

const last = '\u{10ffff}';
type Narrow = (all: KeyRange, from: string, to: string) => KeyRange;
const above: Narrow = (all, from) => ({ start: from, end: all.end });
const below: Narrow = (all, _from, to) => ({ start: all.start, end: to });
/** Nothing that only begins like it: a list that holds both would be found twice. */
const only: Narrow = (_all, from) => ({ start: from + beforeId, end: from + beforeId + last });
const ranges: Record<string, Narrow> = {
  EQUAL: only,
  ARRAY_CONTAINS: only,
  GREATER_THAN: above,
  GREATER_THAN_OR_EQUAL: above,
  LESS_THAN: below,
  LESS_THAN_OR_EQUAL: below,
};

/** A text in the value's order. It may be coarser than the value: results are tested again. */
function sortable(value: Value | undefined): string | undefined {
  if (value?.stringValue !== undefined)
    return `t${value.stringValue.slice(0, 100).replace(/[^ -\u{10ffff}]/gu, ' ')}`;
  if (value?.geoPointValue) {
    const { latitude = 0, longitude = 0 } = value.geoPointValue;
    return `p${risingText(latitude)}${risingText(longitude)}`;
  }
  const number = Number(value?.integerValue ?? value?.doubleValue);
  return Number.isNaN(number) ? undefined : `n${risingText(number)}`;
}

/** A number as a text that sorts as numbers do. */
function risingText(number: number): string {
  const bits = Buffer.alloc(8);
  bits.writeDoubleBE(number + 0);
  // Turning the sign (and all of a negative number) makes the bytes rise with the number.
  const flip = bits[0]! & 0x80 ? 0xff : 0;
  return Buffer.from(bits.map((byte, i) => byte ^ (flip || (i ? 0 : 0x80)))).toString('hex');
}
