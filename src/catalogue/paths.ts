/** A place in the store, and the type of what stands there. */
export interface DocumentPath<T> {
  readonly path: string;
  /** Never set: carries the type. */
  readonly holds?: T;
}

export interface CollectionPath<T> extends DocumentPath<T> {
  /** One document of the collection. */
  at(id: string | number): DocumentPath<T>;
}

export interface RealtimePath<T> {
  readonly path: string;
  readonly holds?: T;
}

/**
 * Joins a path's parts. Ids may be numbers; a part that could reach another place in the store is refused, since
 * many of them come from addresses and messages.
 */
export function join(...parts: (string | number)[]): string {
  const names = parts.map(String);
  const wrong = names.find((name) => name === '' || name === '.' || name === '..' || name.includes('/'));
  if (wrong !== undefined) throw new Error(`"${wrong}" cannot name a record.`);
  return names.join('/');
}

export function collection<T>(...parts: (string | number)[]): CollectionPath<T> {
  const path = join(...parts);
  return { path, at: (id) => ({ path: `${path}/${join(id)}` }) };
}

export function document<T>(...parts: (string | number)[]): DocumentPath<T> {
  return { path: join(...parts) };
}

export function realtime<T>(...parts: (string | number)[]): RealtimePath<T> {
  return { path: join(...parts) };
}

/** One entry of a list. */
export const entryOf = <T>({ path }: RealtimePath<Record<string, T>>, key: string): RealtimePath<T> => ({
  path: `${path}/${join(key)}`,
});
