/** True when both hold the same stored value, whatever the order of their keys. Absent and undefined are one. */
export function sameValue(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  if (Array.isArray(a) !== Array.isArray(b)) return false;
  const [left, right] = [a as Record<string, unknown>, b as Record<string, unknown>];
  const keys = new Set([...Object.keys(left), ...Object.keys(right)]);
  return [...keys].every((key) => sameValue(left[key], right[key]));
}

/** The fields in which `after` differs from `before`. A field it no longer has is there as undefined. */
export function changedFields<T extends object>(before: Partial<T>, after: Partial<T>): Partial<T> {
  const changes: Partial<T> = {};
  for (const key of new Set([...Object.keys(before), ...Object.keys(after)]) as Set<keyof T & string>) {
    if (!sameValue(before[key], after[key])) changes[key] = after[key];
  }
  return changes;
}

/** A document with changes laid over it; undefined takes a field away. */
export function withChanges<T extends object>(document: T, changes: Partial<T>): T {
  const changed = Object.entries({ ...document, ...changes }).filter(([, value]) => value !== undefined);
  return Object.fromEntries(changed) as T;
}
