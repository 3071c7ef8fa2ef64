import { readFileSync } from 'node:fs';
import { DocumentFault, invalid } from './errors';
import type { Filter } from './filter';
import type { StructuredQuery } from './query';
import type { Value, ValueMap } from './value';

interface IndexField {
  fieldPath: string;
  order?: string;
  arrayConfig?: string;
}
/** As the hosted store's own tool reads it. */
export interface Indexes {
  indexes: { collectionGroup: string; queryScope: string; fields: IndexField[] }[];
  /** Fields that no query asks for: they have no entries. */
  fieldOverrides: { collectionGroup: string; fieldPath: string; indexes: object[] }[];
}

/** What the hosted store takes of one document. */
const mostEntries = 40_000;

/**
 * The hosted store answers some queries only with an index made for them, and keeps so many entries of a document. Its
 * emulator tells of neither. Tests name the file of indexes in `HOSTED_INDEXES`, and hear of it from us.
 */
const file = process.env.HOSTED_INDEXES;
const present = file ? (JSON.parse(readFileSync(file, 'utf8')) as Indexes) : undefined;

export function checkIndex(query: StructuredQuery, known = present): void {
  const needed = known && indexFor(query);
  if (!needed) return;
  const { collectionId } = query.from![0]!;
  const fits = known.indexes.some(
    ({ collectionGroup, fields }) => collectionGroup === collectionId && answers(fields, needed),
  );
  if (fits) return;
  const fields = JSON.stringify([...needed.found, ...needed.sorted]);
  throw new DocumentFault('FAILED_PRECONDITION', `The query needs an index of ${collectionId}: ${fields}`);
}

interface Needed {
  /** By single values, in whatever order. */
  found: IndexField[];
  sorted: IndexField[];
}

/** The index that a query needs beyond those that every field has. */
function indexFor({ where, orderBy = [] }: StructuredQuery): Needed | undefined {
  const asked = comparisonsIn(where).filter(({ fieldPath }) => fieldPath !== '__name__');
  const of = (kinds: RegExp) => asked.filter(({ op }) => kinds.test(op)).map(({ fieldPath }) => fieldPath);
  const equal = of(/^(EQUAL|IN|IS_NULL|IS_NAN)$/);
  const lists = of(/^ARRAY_/);
  const ranges = of(/^(LESS|GREATER|NOT_|IS_NOT_)/);
  const sorted = orderBy
    .map(({ field, direction }) => ({ fieldPath: field.fieldPath, order: direction ?? 'ASCENDING' }))
    .filter(({ fieldPath }) => fieldPath !== '__name__' && !equal.includes(fieldPath));
  for (const fieldPath of new Set(ranges))
    if (!sorted.some((one) => one.fieldPath === fieldPath)) sorted.push({ fieldPath, order: 'ASCENDING' });
  const found = [
    ...[...new Set(equal)].map((fieldPath) => ({ fieldPath, order: 'ASCENDING' })),
    ...lists.map((fieldPath) => ({ fieldPath, arrayConfig: 'CONTAINS' })),
  ];
  // Single values of several fields are found in the fields' own indexes.
  const isSimple = found.length + sorted.length < 2 || !(lists.length + sorted.length);
  return isSimple ? undefined : { found, sorted };
}

function comparisonsIn(filter: Filter | undefined): { fieldPath: string; op: string }[] {
  const single = filter?.fieldFilter ?? filter?.unaryFilter;
  if (single) return [{ fieldPath: single.field.fieldPath, op: single.op }];
  return (filter?.compositeFilter?.filters ?? []).flatMap(comparisonsIn);
}

function answers(index: readonly IndexField[], { found, sorted }: Needed): boolean {
  const first = index.slice(0, found.length);
  const rest = index.slice(found.length);
  const turned = rest.map(({ order }, i) => order !== sorted[i]?.order);
  return (
    found.every((one) =>
      first.some((field) => field.fieldPath === one.fieldPath && field.arrayConfig === one.arrayConfig),
    ) &&
    rest.length === sorted.length &&
    rest.every(({ fieldPath }, i) => fieldPath === sorted[i]!.fieldPath) &&
    // An index is read from either end.
    new Set(turned).size < 2
  );
}

export function checkEntries(path: string, fields: ValueMap, known = present): void {
  if (!known) return;
  const collection = path.split('/').at(-2);
  const spared = known.fieldOverrides
    .filter(({ collectionGroup, indexes }) => collectionGroup === collection && !indexes.length)
    .map(({ fieldPath }) => fieldPath);
  const kept = Object.entries(fields).filter(([name]) => !spared.includes(name));
  const entries = kept.reduce((sum, [, value]) => sum + entriesOf(value), 0);
  if (entries > mostEntries)
    throw invalid(`The document ${path} has ${entries} index entries; ${mostEntries} are the most.`);
}

/** Each value rising and falling, what lists hold, and what lies in maps as if it were a field. */
function entriesOf({ arrayValue, mapValue }: Value): number {
  const inner = Object.values(mapValue?.fields ?? {}).reduce((sum, value) => sum + entriesOf(value), 0);
  return 2 + (arrayValue?.values?.length ?? 0) + inner;
}
