import {
  limit,
  orderBy,
  query,
  startAfter,
  where,
  type CollectionReference,
  type Query,
  type WhereFilterOp,
} from 'firebase/firestore';
import { formsOfId } from '../../model/past';

/** A field, or one inside it: `user.uid`. */
export type FieldOf<T> = (keyof T & string) | `${keyof T & string}.${string}`;

/** Which records of a collection, and in which order. Without anything: all of them. */
export interface Selection<T> {
  where?: [field: FieldOf<T>, is: WhereFilterOp, value: unknown][];
  order?: [field: keyof T & string, direction?: 'asc' | 'desc'];
  /** Only what stands behind this value of the field by which they are ordered: a long list is read page by page. */
  after?: unknown;
  limit?: number;
}

export function select<T>(records: CollectionReference<T>, selection: Selection<T> = {}): Query<T> {
  const { where: conditions = [], order, after, limit: most } = selection;
  return query(
    records,
    ...conditions.map(([field, is, value]) => {
      const forms = is === '==' && formsOfId(value);
      return forms ? where(field, 'in', forms) : where(field, is, value);
    }),
    ...(order ? [orderBy(...order)] : []),
    ...(after === undefined ? [] : [startAfter(after)]),
    ...(most ? [limit(most)] : []),
  );
}
