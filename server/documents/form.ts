/** What clients send, by its form: other programs may send anything. */

type Check = (value: unknown, depth: number) => boolean;

/** Records within records: more than any document or filter holds. */
const deepest = 100;

/**
 * Lists are ruled out by hand: `typeof` calls them objects too, and an empty one would pass as a
 * record that needs no names.
 */
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const any: Check = () => true;
const text: Check = (value) => typeof value === 'string';
const number: Check = (value) => typeof value === 'number';
const flag: Check = (value) => typeof value === 'boolean';
/** Numbers travel as such or as text. */
const digits: Check = (value) => text(value, 0) || number(value, 0);

/** Only some fields must be there, and others do no harm. */
function record(fields: () => Record<string, Check>, ...needed: string[]): Check {
  let known: Map<string, Check> | undefined;
  return (value, depth) => {
    // Ends the recursion on deep input before the stack does. Each map within a map takes three
    // steps: for a value at depth 4, `mapValue` is at 5, `fields` at 6 and the values inside at 7.
    if (depth >= deepest || !isRecord(value)) return false;
    // Forms hold each other: they are read when all of them are there, and once.
    known ??= new Map(Object.entries(fields()));
    for (const name of needed) if (!Object.hasOwn(value, name)) return false;
    // A name without a check gives undefined, not false, and so passes with whatever it holds.
    for (const name in value) if (known.get(name)?.(value[name], depth + 1) === false) return false;
    return true;
  };
}

/**
 * Here the names are the client's own, so every value has to pass, whereas a record lets unknown
 * names through.
 */
const map =
  (check: Check): Check =>
  (value, depth) => {
    if (!isRecord(value)) return false;
    for (const name in value) if (!check(value[name], depth + 1)) return false;
    return true;
  };

const list =
  (check: Check): Check =>
  (value, depth) =>
    Array.isArray(value) && value.every((one) => check(one, depth + 1));

const orNull =
  (check: Check): Check =>
  (value, depth) =>
    value === null || check(value, depth);

const value: Check = record(() => ({
  ...{ stringValue: text, bytesValue: text, referenceValue: text, timestampValue: text },
  ...{ integerValue: digits, doubleValue: digits, booleanValue: flag, nullValue: any },
  geoPointValue: record(() => ({ latitude: number, longitude: number })),
  arrayValue: values,
  mapValue: record(() => ({ fields: map(value) })),
}));
const values: Check = record(() => ({ values: list(value) }));

const field = record(() => ({ fieldPath: text }), 'fieldPath');
/**
 * Needed are the parts that `compileFilter` and `countConditions` read without asking, such as
 * `filters` and `value`. `op` may be missing here: a composite without one is then taken as AND,
 * and a single comparison is refused with a message of its own.
 */
const filter: Check = record(() => ({
  compositeFilter: record(() => ({ op: text, filters: list(filter) }), 'filters'),
  fieldFilter: record(() => ({ field, op: text, value }), 'field', 'value'),
  unaryFilter: record(() => ({ field, op: text }), 'field'),
}));
const cursor = record(() => ({ values: list(value), before: flag }));

/**
 * No part is needed, so an empty record passes. A limit may come as 10, as `{ value: 10 }` or as
 * null.
 */
const query = record(() => ({
  from: list(record(() => ({ collectionId: text, allDescendants: flag }))),
  where: filter,
  orderBy: list(record(() => ({ field, direction: text }), 'field')),
  startAt: cursor,
  endAt: cursor,
  limit: orNull((limit, depth) => number(limit, depth) || record(() => ({ value: number }))(limit, depth)),
}));

const write = record(() => ({
  update: record(() => ({ name: text, fields: map(value) })),
  ...{ delete: text, verify: text },
  updateMask: record(() => ({ fieldPaths: list(text) })),
  updateTransforms: list(
    record(() => ({
      ...{ fieldPath: text, setToServerValue: text, increment: value },
      ...{ appendMissingElements: values, removeAllFromArray: values },
    })),
  ),
  currentDocument: record(() => ({ exists: flag, updateTime: text })),
}));

/**
 * Whatever isn't a list fails, undefined included, but an empty list passes.
 */
export const areWrites = (sent: unknown): boolean => list(write)(sent, 0);
export const isQuery = (sent: unknown): boolean => query(sent, 0);
export const areTexts = (sent: unknown): sent is string[] => list(text)(sent, 0);
