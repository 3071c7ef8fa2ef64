import { compareValues, equalValues, rankOf } from './compare';
import { invalid } from './errors';
import { fieldPath, getField, splitName } from './paths';
import { normalValue, type Value } from './value';
import type { Version } from './version';

export interface FieldFilter {
  field: { fieldPath: string };
  op: string;
  value: Value;
}
export interface Filter {
  fieldFilter?: FieldFilter;
  unaryFilter?: { op: string; field: { fieldPath: string } };
  compositeFilter?: { op: 'AND' | 'OR'; filters: Filter[] };
}
export type Test = (version: Version) => boolean;

type Comparison = (found: Value, wanted: Value) => boolean;
const listOf = (value: Value) => value.arrayValue?.values ?? [];
const isNull = (value: Value) => rankOf(value) === 0;
const isNaN = (value: Value) => value.doubleValue === 'NaN';
/** Lists find neither nothing nor NaN, even when they name them. */
const listed = (found: Value, wanted: Value) => !isNull(found) && !isNaN(found) && equalValues(found, wanted);
const within = (found: Value, wanted: Value) => listOf(wanted).some((one) => listed(found, one));
/** Ranges reach only values of their own kind: "more than 5" never finds a text, and "less" no NaN. */
const ranged =
  (holds: (order: number) => boolean): Comparison =>
  (found, wanted) =>
    rankOf(found) === rankOf(wanted) && isNaN(found) === isNaN(wanted) && holds(compareValues(found, wanted));

const comparisons: Record<string, Comparison> = {
  EQUAL: equalValues,
  NOT_EQUAL: (found, wanted) => !isNull(found) && !equalValues(found, wanted),
  LESS_THAN: ranged((order) => order < 0),
  LESS_THAN_OR_EQUAL: ranged((order) => order <= 0),
  GREATER_THAN: ranged((order) => order > 0),
  GREATER_THAN_OR_EQUAL: ranged((order) => order >= 0),
  IN: within,
  NOT_IN: (found, wanted) =>
    !isNull(found) && !listOf(wanted).some((one) => isNull(one) || equalValues(found, one)),
  ARRAY_CONTAINS: (found, wanted) => listOf(found).some((one) => listed(one, wanted)),
  ARRAY_CONTAINS_ANY: (found, wanted) => listOf(found).some((one) => within(one, wanted)),
};
const unary: Record<string, (value: Value) => boolean> = {
  IS_NULL: isNull,
  IS_NOT_NULL: (value) => !isNull(value),
  IS_NAN: isNaN,
  IS_NOT_NAN: (value) => !isNull(value) && !isNaN(value),
};

/** Reads a field for filters and ordering; `__name__` is the document itself. */
export function reader(path: string): (version: Version) => Value | undefined {
  if (path === '__name__') return (version) => ({ referenceValue: version.path });
  const names = fieldPath(path);
  return (version) => getField(version.fields, names);
}

/** Documents compare by their paths inside the project. */
export function comparable(path: string, value: Value): Value {
  if (path !== '__name__') return value;
  if (value.arrayValue) return { arrayValue: { values: listOf(value).map((one) => comparable(path, one)) } };
  return { referenceValue: splitName(value.referenceValue).path };
}

export function compileFilter(filter: Filter): Test {
  if (filter.compositeFilter) return compileComposite(filter.compositeFilter);
  const { op, field } = filter.fieldFilter ?? filter.unaryFilter ?? {};
  if (!op || !field) throw invalid('The query has an empty filter.');
  const read = reader(field.fieldPath);
  if (!Object.hasOwn(filter.fieldFilter ? comparisons : unary, op))
    throw invalid(`The query's comparison ${op} is unknown.`);
  const test = filter.fieldFilter ? fieldTest(filter.fieldFilter) : unary[op]!;
  return (version) => {
    const found = read(version);
    return found !== undefined && test(found);
  };
}

function fieldTest({ op, field, value }: FieldFilter): (found: Value) => boolean {
  const compare = comparisons[op]!;
  const wanted = comparable(field.fieldPath, lists.has(op) ? wantedList(value) : normalValue(value));
  return (found) => compare(found, wanted);
}

const lists = new Set(['IN', 'NOT_IN', 'ARRAY_CONTAINS_ANY']);
/** More alternatives than these the hosted store refuses. */
const mostAlternatives = 30;

/** Alternatives may be lists themselves, which values in lists may not. */
function wantedList(value: Value): Value {
  const values = value?.arrayValue?.values;
  if (!Array.isArray(values) || !values.length || values.length > mostAlternatives)
    throw invalid(`A query names one to ${mostAlternatives} alternatives.`);
  return { arrayValue: { values: values.map((one) => normalValue(one)) } };
}

function compileComposite({ op, filters }: NonNullable<Filter['compositeFilter']>): Test {
  const tests = filters.map(compileFilter);
  if (op === 'OR') return (version) => tests.some((test) => test(version));
  return (version) => tests.every((test) => test(version));
}

/** The comparisons that every result must pass, for those who look for a shorter way to them. */
export function requiredComparisons(filter: Filter | undefined): FieldFilter[] {
  if (filter?.fieldFilter) return [filter.fieldFilter];
  if (filter?.compositeFilter?.op === 'AND')
    return filter.compositeFilter.filters.flatMap(requiredComparisons);
  return [];
}

/** What a document is compared with at most, alternatives one by one. */
export function countConditions({ fieldFilter, compositeFilter }: Filter = {}): number {
  if (compositeFilter) return compositeFilter.filters.reduce((sum, one) => sum + countConditions(one), 0);
  return Math.max(1, fieldFilter?.value.arrayValue?.values?.length ?? 1);
}

/** Every field that a filter looks at. */
export function fieldsIn(filter: Filter | undefined): string[] {
  const field = filter?.fieldFilter?.field ?? filter?.unaryFilter?.field;
  return field ? [field.fieldPath] : (filter?.compositeFilter?.filters ?? []).flatMap(fieldsIn);
}
