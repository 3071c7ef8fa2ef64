/*
 * Turns a collection path and a question of the server's own code into the compiled form that
 * clients' queries have. Conditions become filters joined by AND, and ids compared with `__name__`
 * are widened to full document names. A question that only walks through documents by name also
 * carries the id to begin after, next to the compiled query.
 */
import { formsOfId } from '../../src/model/past';
import type { Comparison, FieldValue, Question } from '../contracts';
import type { Filter } from './filter';
import { checkPath } from './paths';
import { compileQuery, type Query } from './query';
import { fromPlain, type Value } from './value';

/** The place of all documents, as clients name it. The server's own code goes by paths alone. */
export const root = 'projects/local/databases/(default)/documents';

const operators: Record<Comparison, string> = {
  '==': 'EQUAL',
  '!=': 'NOT_EQUAL',
  '<': 'LESS_THAN',
  '<=': 'LESS_THAN_OR_EQUAL',
  '>': 'GREATER_THAN',
  '>=': 'GREATER_THAN_OR_EQUAL',
  in: 'IN',
  'not-in': 'NOT_IN',
  'array-contains': 'ARRAY_CONTAINS',
  'array-contains-any': 'ARRAY_CONTAINS_ANY',
};

/** A question of the server's own code as a query like those of clients. */
export function queryOf(collection: string, question: Question): Query {
  const { where = [], orderBy = [], limit } = question;
  // A collection path followed by some id has the shape of a document path, so the check for
  // documents serves here too.
  checkPath(`${collection}/id`);
  // `rooms/r1/messages` is cut into the parent `rooms/r1` and the collection `messages`. `rooms`
  // has no slash: -1 + 1 keeps the whole name, and the parent is the root.
  const slash = collection.lastIndexOf('/');
  const query = compileQuery(slash > 0 ? `${root}/${collection.slice(0, slash)}` : root, {
    from: [{ collectionId: collection.slice(slash + 1) }],
    ...(where.length && {
      where: {
        compositeFilter: { op: 'AND', filters: where.map((condition) => filterOf(collection, ...condition)) },
      },
    }),
    orderBy: orderBy.map(([fieldPath, direction]) => ({
      field: { fieldPath },
      direction: direction === 'desc' ? 'DESCENDING' : 'ASCENDING',
    })),
    ...(limit !== undefined && { limit }),
  });
  const after = afterName(question);
  return after === undefined ? query : { ...query, after };
}

/** The id after which the first documents are asked for, whatever is in them. */
function afterName({ where = [], orderBy = [], limit }: Question): string | undefined {
  // Without conditions the default stands in, so a question with nothing but a limit counts as
  // plain too.
  const [[field, comparison, id] = ['__name__', '>', ''], ...more] = where;
  const isPlain = field === '__name__' && comparison === '>' && !more.length && !orderBy.length;
  // A limit of 0 gives undefined, just as a missing one does.
  return isPlain && limit ? String(id) : undefined;
}

function filterOf(collection: string, fieldPath: string, comparison: Comparison, value: FieldValue): Filter {
  const field = { fieldPath };
  if (value === null && comparison === '==') return { unaryFilter: { op: 'IS_NULL', field } };
  if (value === null && comparison === '!=') return { unaryFilter: { op: 'IS_NOT_NULL', field } };
  // Equality with a value that has several forms becomes `in` over them. The second pass has
  // another comparison, so it goes no deeper.
  const forms = comparison === '==' && fieldPath !== '__name__' && formsOfId(value);
  if (forms) return filterOf(collection, fieldPath, 'in', forms);
  const wanted = fieldPath === '__name__' ? nameOf(collection, value) : fromPlain(value);
  return { fieldFilter: { field, op: operators[comparison], value: wanted } };
}

/** Ids become the full names by which documents compare. */
function nameOf(collection: string, value: FieldValue): Value {
  // `in` and `not-in` bring a list of ids, and each of them needs its full name.
  if (Array.isArray(value)) return { arrayValue: { values: value.map((id) => nameOf(collection, id)) } };
  return { referenceValue: `${root}/${collection}/${String(value)}` };
}
